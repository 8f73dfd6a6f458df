/*
 * Draws a friend's offer as a tile and opens the purchase popup when it is pressed. Whether the
 * tile is open depends on the car's class and on the day's trade, both looked up at each update.
 * The list above the tiles hides together with its parent when it has no offers.
 */
#include "garage/screens/trading/BlueprintTradingController.h"

#include "engine/base/ParseNumber.h"
#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "garage/screens/ShownCar.h"
#include "garage/screens/UnlockLeague.h"
#include "player/progress/LeagueMilestones.h"
#include "player/time/TimeService.h"
#include "social/rules/FriendPopups.h"
#include "ui/common/Pictures.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(BlueprintTradingController)
COMPONENT(TradeOffers)

void BlueprintTradingController::UpdateElement() {
    const auto& [id, count, friendId, flag, name] = Data();
    const auto item = System<DatabaseService>().GetItemFromDB(ParseNumber(id).value_or(0));
    const bool isLocked = !System<LeagueMilestones>().IsCarCategoryUnlocked(item->GTcategory());
    const bool isUsed = !System<TradingService>().IsDailyTradeAvailable();
    car->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, id);
    title->SetText(NameOf(*item).model);
    profileFlag->picture = FlagPicture(flag);
    profileName->SetText(name);
    // A locked class outweighs a used trade: with both, the tile names the league that unlocks it
    // and hides the timer. The timer shows only when the class is open and today's trade is gone.
    blueprint->SetActive(!isLocked && !isUsed);
    unlockBlueprint->SetActive(isLocked || isUsed);
    unlockBlueprintText->Object().SetActive(isLocked);
    unlockBlueprintText->SetKey("WorkshopUI.UnlockInCategory", UnlockLeagueOf(item->GTcategory()));
    nextTrade->Object().SetActive(!isLocked && isUsed);
    nextTrade->SetEndDate(System<TimeService>().NextDailyReset);
    Object().Get<Button>()->SetListener(*this, [this] { Take(); });
}

// Reads the offer at the press rather than at the update, and asks again whether it can be taken,
// as the tile may have been drawn a while ago. An id that isn't a number counts as 0.
void BlueprintTradingController::Take() {
    const int32_t item = ParseNumber(Data().m_itemId).value_or(0);
    if (System<TradingService>().CanTake(item)) System<PopupController>().Open(BuyTradeBlueprint{item});
}

void TradeOffers::Show(std::vector<BlueprintTradingInfos> offers) {
    // The parent is switched rather than the list, so whatever else lies under it comes and goes
    // with the offers.
    Object().Parent()->SetActive(!offers.empty());
    SetItems(std::move(offers));
}

} // namespace torvane
