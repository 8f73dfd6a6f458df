#include "ui/popups/trade/TradeSide.h"

#include "core/config/Configuration.h"
#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "player/record/UserService.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(TradeSide)

void TradeSide::Show(const Team& team, const std::shared_ptr<Item>& car) {
    teamName->SetText(team.name);
    teamName->color = team.isVip ? vipColor : nameColor;
    flag->Object().SetActive(!team.flag.empty());
    flag->picture = FlagPicture(team.flag);
    picture->picture = System<Configuration>().GetPlayerPicture(team.isVip);
    itemDisplay->SetItem(car);
    itemDisplay->ShowNew(false);
    itemDisplay->ShowProgress(false);
    itemDisplay->itemUsedImage->SetActive(false);
    // The large picture takes its place.
    itemDisplay->face->car->SetActive(false);
    carImage->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, car->Id());
}

void TradeSide::ShowPlayer(const std::shared_ptr<Item>& car) {
    const User& user = System<UserService>().User;
    Show({user.username, user.selectedFlag, user.IsVipSubscriptionActive()}, car);
}

} // namespace torvane
