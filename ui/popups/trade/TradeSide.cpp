/*
 * Draws one party of a trade, with team name, flag, picture and car. ShowPlayer and ShowFriend
 * gather the team's data from their different sources and hand it to Show, which does all the
 * drawing.
 */
#include "ui/popups/trade/TradeSide.h"

#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "player/record/UserService.h"
#include "ui/common/Pictures.h"
#include "ui/common/TeamPicture.h"

namespace torvane {

COMPONENT(TradeSide)

void TradeSide::Show(const Team& team, const std::shared_ptr<Item>& car) {
    teamName->SetText(team.name);
    teamName->color = team.isVip ? vipColor : nameColor;
    flag->Object().SetActive(!team.flag.empty());
    flag->picture = FlagPicture(team.flag);
    ShowTeamPicture(*picture, team.isVip, team.pictureId);
    itemDisplay->SetItem(car);
    // The item display is also used for cards elsewhere; its badge, progress and used mark are
    // switched off after SetItem has filled it.
    itemDisplay->ShowNew(false);
    itemDisplay->ShowProgress(false);
    itemDisplay->itemUsedImage->SetActive(false);
    // The large picture takes its place.
    itemDisplay->face->car->SetActive(false);
    carImage->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, car->Id());
}

void TradeSide::ShowPlayer(const std::shared_ptr<Item>& car) {
    const User& user = System<UserService>().User;
    Show({user.username, user.selectedFlag, user.IsVipSubscriptionActive(), user.pictureUploadID}, car);
}

void TradeSide::ShowFriend(const FriendData* team, const std::shared_ptr<Item>& car) {
    // A missing friend becomes an empty team: no name, the flag hidden and the plain name colour.
    Show(team ? Team{team->Name, team->Flag, team->VipSubscription, team->PictureId} : Team{}, car);
}

} // namespace torvane
