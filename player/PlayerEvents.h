#pragma once
#include "cards/items/Item.h"
#include "core/content/Currency.h"
#include "core/kinds/BuildingType.h"
#include "core/kinds/LeagueType.h"

namespace torvane {

// A card that the player didn't have. `batchAcquisition`: one of many, which are saved together.
struct OnCardAcquired {
    std::shared_ptr<Item> item;
    bool batchAcquisition = false;
};
// More copies of a card that he has.
struct OnCardAdded {
    std::shared_ptr<Item> item;
    int32_t amount = 0;
};
struct OnCardUpgraded {
    std::shared_ptr<Item> item;
};
// A card has taken a slot, or has left it.
struct OnCardPlacementDone {
    std::shared_ptr<Item> item;
    int32_t slot = 0;
    bool isRemoved = false;
};
// A card has come into use or out of use without a slot of its own.
struct OnItemStateChanged {
    std::shared_ptr<Item> item;
};
// A car with all of its blueprints has become the player's.
struct OnCarObtained {
    std::shared_ptr<Item> item;
};
// A booster has been drawn, with so many blueprints of so many cars.
struct OnPackOpened {
    std::string boosterId;
    int32_t totalBlueprints = 0;
    int32_t uniqueBlueprints = 0;
};
struct OnSlotPurchased {
    BuildingType type{};
    int32_t slot = 0;
};

// The tutorial is known; `newUser` while it goes on.
struct OnTutoStateLoaded {
    bool newUser = false;
};
// The headquarters have loaded, for the first time since the start or again. What a race has left is applied first,
// then the two that follow let rewards and cards be shown.
struct OnPlayerArrived {
    bool isFirst = false;
    // A season has ended since he was last here.
    bool hasNewSeason = false;
};
struct InitiateRaceReward {};
struct InitiateInventoryPanel {};

// An amount has changed. `isShown`: with icons that fly to the top bar. `isIncome`: the player has earned or bought it;
// what only comes back to him is none.
struct OnCurrencyChanged {
    Currency::Type type{};
    int32_t oldAmount = 0;
    int32_t newAmount = 0;
    bool isShown = false;
    bool isIncome = false;
};
// Sponsorship pays no more until its next window.
struct OnCashLimitReached {};
struct OnSoftCapReset {};

struct OnXPChanged {
    // Also what the last level leaves no room for.
    int32_t gained = 0;
    int32_t oldLevel = 0;
};
struct OnLeaguePointsChanged {
    int32_t oldPoints = 0;
    bool isNewDivision = false;
};
// A division counts as claimed because the player had passed it. Its pack is on offer for so many hours, if at all.
struct OnDivisionPassed {
    LeagueType league{};
    int32_t division = 0;
    int32_t offerHours = 0;
};
// Friends have bought blueprints from the player: his rewards wait in BlueprintSales.
struct OnBlueprintsSold {};
// A job of the headquarters has reached its end.
struct OnTimedEventDone {
    std::string EventID;
    int32_t ItemID = 0;
};
// A building or department stands, whether or not anybody saw it rise.
struct OnBuildingFinished {
    BuildingType type{};
};
// The player has collected what a milestone of his level or league brings.
struct OnMilestoneClaimed {
    std::string id;
};
// Researchers have begun, have been hurried for credits, or have handed over so many cards of each rarity.
struct OnResearchStarted {};
struct OnResearchHurried {};
struct OnResearchCollected {
    int32_t commonCards = 0;
    int32_t rareCards = 0;
    int32_t epicCards = 0;
};
// What merchandise has earned on a day waits for the player, or is his.
struct OnDailyIncomeWaiting {};
struct OnDailyIncomeCollected {
    int32_t amount = 0;
};
// The race pass has gained points, and with them so many steps.
struct OnRacePointsAdded {
    int32_t points = 0;
    int32_t steps = 0;
};
// How far the player is on the race pass, what he has collected there, or whether it is active.
struct OnRacePassChanged {};
// What was paid for in the store is the player's. The whole id of the product.
struct OnProductGranted {
    std::string id;
};

} // namespace torvane
