/*
 * Turns news of the player's progress into analytics events. The constructor subscribes one
 * handler to each kind of news and a lambda to the signal of a loaded race; what they make goes to
 * AnalyticsService, which holds it until the client has started. Several handlers read the
 * player's present state from the systems, so they count on news being raised after the change,
 * and take the old value from the news where they need to compare.
 */
#include "analytics/CareerRecorder.h"

#include "analytics/AnalyticsService.h"
#include "analytics/GameEventFactory.h"
#include "core/events/EventService.h"
#include "core/kinds/LiveryId.h"
#include "core/scenes/ChangeScene.h"
#include "engine/base/EnumNames.h"
#include "player/buildings/BuildingHelper.h"
#include "player/progress/LeagueUpService.h"
#include "player/progress/RacePass.h"

namespace torvane {
namespace {

using enum Attribute;

void Record(TRVGameEvent event) { System<AnalyticsService>().RecordEvent(std::move(event)); }

} // namespace

CareerRecorder::CareerRecorder() {
    System<ChangeScene>().raceLoaded.Add(*this, [](double seconds) {
        Record(TRVGameEvent("race_loading_screen")
                   .AddParam("raceloading_time", seconds)
                   .AddParams({PlayerAttributes, UserId, DeviceName}));
    });
    // Lasting listeners stay when RemoveAll clears the others; ordinary ones would fall silent
    // from then on.
    EventService& news = System<EventService>();
    news.AddLastingListener(*this, &CareerRecorder::HearXP);
    news.AddLastingListener(*this, &CareerRecorder::HearLeaguePoints);
    news.AddLastingListener(*this, &CareerRecorder::HearCard);
    news.AddLastingListener(*this, &CareerRecorder::HearPack);
    news.AddLastingListener(*this, &CareerRecorder::HearRacePoints);
    news.AddLastingListener(*this, &CareerRecorder::HearSlot);
    news.AddLastingListener(*this, &CareerRecorder::HearLivery);
    news.AddLastingListener(*this, &CareerRecorder::HearInvalidCost);
}

void CareerRecorder::HearXP(const OnXPChanged& news) {
    const int32_t level = System<UserService>().User.Level;
    // XP can change without a new level. A gain of several levels at once, say from 3 to 6, makes
    // one event with levelup_to 6.
    if (level <= news.oldLevel) return;
    Record(TRVGameEvent("level_up")
               .AddParam("levelup_to", level)
               .AddParams({PlayerAttributes, CardsAttributes, UserId, DeviceName}));
}

void CareerRecorder::HearLeaguePoints(const OnLeaguePointsChanged& news) {
    if (!news.isNewDivision) return;
    const LeagueUpService& leagues = System<LeagueUpService>();
    // The points have already changed, so comparing them with the old ones gives the direction of
    // the move.
    const bool isUp = System<UserService>().User.LeaguePoints() > news.oldPoints;
    // divchange_to joins the league's enumerator and the division, as in LEAGUE_3_2.
    Record(TRVGameEvent("division_change")
               .AddParam("divchange_to", Format("{0}_{1}", EnumName(leagues.PlayerLeague()), leagues.Division()))
               .AddParam("divchange_up_down", isUp ? "Up" : "Down")
               .AddParams({PlayerAttributes, CardsAttributes, UserId, DeviceName}));
}

void CareerRecorder::HearCard(const OnCardEquipped& news) {
    Record(TRVGameEvent("card_equipped")
               .AddParam("cardeq_rarity", std::string(EnumName(news.item->Rarity())))
               .AddParam("cardeq_card_id", news.item->Id())
               .AddParam("cardeq_type", std::string(EnumName(news.item->ItemType())))
               .AddParams({PlayerAttributes, CardsAttributes, UserId, DeviceName}));
}

void CareerRecorder::HearPack(const OnPackOpened& news) {
    Record(TRVGameEvent("pack_opened")
               .AddParam("packopened_boostertype", news.boosterId)
               .AddParam("packopened_totalblueprintdropped", news.totalBlueprints)
               .AddParam("packopened_uniqueblueprintdropped", news.uniqueBlueprints)
               .AddParams(
                   {PlayerAttributes, PointsAttributes, CardsAttributes, BlueprintsAttributes, UserId, DeviceName}));
}

// The step after the last one that the bank takes.
void CareerRecorder::HearRacePoints(const OnRacePointsAdded& news) {
    const RacePass& pass = System<RacePass>();
    const int32_t full = pass.Ladder().length + PassLadder::kBankSteps;
    const int32_t step = pass.CurrentStep();
    // Records only the addition that crosses the limit. Were full 40, 3 steps from 38 to 41 would
    // count, but 1 more from 41 to 42 wouldn't, since 41 had already reached it.
    if (step < full || step - news.steps >= full) return;
    Record(TRVGameEvent("bonus_cash_bank_full")
               .AddParam("bonus_bank_full", true)
               .AddParams({PlayerAttributes, UserId, DeviceName}));
}

void CareerRecorder::HearSlot(const OnSlotPurchased& news) {
    // The slot counts from 0 across all departments of the building. The division picks the
    // department, the remainder the slot within it, so slot 5 of the factory is told as "Slot 2
    // ENGINE".
    const auto place = static_cast<size_t>(news.slot);
    const BuildingType department =
        BuildingHelper::GetDepartments(news.type).at(place / BuildingHelper::kSlotsPerDepartment);
    const size_t number = place % BuildingHelper::kSlotsPerDepartment + 1;
    // The price is looked up by the place in the whole building, not by the number within the
    // department.
    Record(GameEventFactory::PurchaseItem(Format("Slot {0} {1}", number, EnumName(department)),
                                          System<UserService>().BuildingSlotPrices.at(news.type).at(place)));
}

void CareerRecorder::HearLivery(const OnNewLiveryAcquired& news) {
    const auto car = System<DatabaseService>().GetItemFromInternalDB(CarOfLivery(news.liveryId));
    // Liveries count from 1: number 1 gives A, number 3 gives C.
    const char letter = static_cast<char>('A' + NumberOfLivery(news.liveryId) - 1);
    // A car that isn't found leaves its name empty, as in "_A", and the purchase is still
    // recorded.
    Record(GameEventFactory::PurchaseItem(Format("{0}_{1}", car ? car->name : "", std::string(1, letter)), news.price));
}

void CareerRecorder::HearInvalidCost(const OnInvalidCost& /*news*/) {
    // A bare name takes the overload that checks for dropped names; this one has none of their
    // prefixes.
    System<AnalyticsService>().RecordEvent("InvalidCost");
}

} // namespace torvane
