/*
 * Shows blueprints offered for trade, one card for each offer, and opens the purchase popup for
 * the one that is tapped. A card is in one of three states: its category is still locked, today's
 * trade is used up, or it can be taken. No trade is made here.
 */
#include "garage/screens/BlueprintTradingController.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/base/Format.h"
#include "engine/base/ParseNumber.h"
#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "garage/screens/ShownCar.h"
#include "player/progress/LeagueMilestones.h"
#include "player/time/TimeService.h"
#include "social/rules/FriendPopups.h"
#include "ui/common/Pictures.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(BlueprintTradingController)
COMPONENT(TradeOffers)

void BlueprintTradingController::UpdateElement() {
    // Bound by position, so the order of the fields in the offer's type matters.
    const auto& [id, count, friendId, flag, name] = Data();
    const auto item = System<DatabaseService>().GetItemFromDB(ParseNumber(id).value_or(0));
    const LeagueMilestones& leagues = System<LeagueMilestones>();
    const bool isLocked = !leagues.IsCarCategoryUnlocked(item->GTcategory());
    const bool isUsed = !System<TradingService>().IsDailyTradeAvailable();
    car->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, id);
    title->SetText(NameOf(*item).model);
    profileFlag->picture = FlagPicture(flag);
    profileName->SetText(name);
    // A locked category goes before a used trade: the countdown to the next trade would promise
    // too much while the league is missing.
    blueprint->SetActive(!isLocked && !isUsed);
    unlockBlueprint->SetActive(isLocked || isUsed);
    unlockBlueprintText->Object().SetActive(isLocked);
    if (const auto league = leagues.UnlockLeagueOf(item->GTcategory()); isLocked && league) {
        // The texts count from one lower than the leagues: league 3 has the key LeagueName.2.
        const std::string key = Format("LeagueName.{0}", static_cast<int>(*league) - 1);
        unlockBlueprintText->SetKey("Trade.UnlockAt", LocalizationHelpers::Localize(key));
    }
    nextTrade->Object().SetActive(!isLocked && isUsed);
    nextTrade->SetEndDate(System<TimeService>().NextDailyReset);
    Object().Get<Button>()->SetListener(*this, [this] { Take(); });
}

void BlueprintTradingController::Take() {
    const int32_t item = ParseNumber(Data().m_itemId).value_or(0);
    // Asked again at the tap, because the card shows the state of its last update and the day's
    // trade may have gone since.
    if (System<TradingService>().CanTake(item)) System<PopupController>().Open(BuyTradeBlueprint{item});
}

void TradeOffers::Show(std::vector<BlueprintTradingInfos> offers) {
    // Asked before the list is moved away in the next line. Without offers the whole section
    // disappears, not just the cards.
    Object().Parent()->SetActive(!offers.empty());
    SetItems(std::move(offers));
}

} // namespace torvane
