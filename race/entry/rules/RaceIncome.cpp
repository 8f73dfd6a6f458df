/*
 * Reckons the cash of a race: each sponsor pays for race points and for its objective, both raised
 * by the marketing staff, and a won duel adds its reward. ComputeRaceIncome only reckons; money
 * moves in PayExtraCash alone. For a won race the shared ticket must still be that race's, as the
 * duel's reward is read by its category. GetMaxSponsorCash uses the same reckoning with the best
 * places, so forecast and pay follow one rule.
 */
#include "race/entry/rules/RaceIncome.h"

#include "cards/items/StatOf.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "player/money/EconomyService.h"
#include "player/time/ActivitiesService.h"
#include "player/time/RacePointTables.h"
#include "race/entry/rules/RaceObjectives.h"
#include "race/model/RaceTicket.h"

#include <numeric>

namespace torvane {
namespace {

constexpr size_t kSponsors = 3;

// By how much the marketing staff raises a sponsor's value.
float FactorOf(const ItemList& staff, std::string_view bonus) {
    // Percentages are added up before they apply: 10 and 5 give 1.15, not 1.155. Without staff the
    // factor is 1.
    float percent = 0;
    for (const auto& card : staff) percent += StatOf(*card, bonus);
    return 1 + percent / 100;
}

bool IsMet(int cars, int position, std::array<int, 2> places) {
    // AreAmongFirst would quietly answer false for any other number. Here it is logged, and the
    // sponsor's objective counts as missed.
    if (cars == 1 || cars == 2) return AreAmongFirst(cars, position, places);
    Log::Error(Format("Driver condition {0} doesn't exist", cars));
    return false;
}

int DuelReward() {
    const RaceTicket& race = System<RaceTicket>();
    if (!race.IsRanked()) return 0;
    const std::vector<int32_t>& rewards = System<ActivitiesService>().PayToPlayParametersOf(race.IsEndurance()).reward;
    const auto category = static_cast<size_t>(race.category);
    // A negative category has become a huge number by the cast, so this one comparison covers both
    // ends.
    return category < rewards.size() ? rewards[category] : 0;
}

} // namespace

int RaceIncome::PointsCash() const {
    return std::transform_reduce(sponsors.begin(), sponsors.end(), 0, std::plus(),
                                 [](const SponsorGain& gain) { return gain.pointsCash; });
}

int RaceIncome::ObjectiveCash() const {
    return std::transform_reduce(sponsors.begin(), sponsors.end(), 0, std::plus(),
                                 [](const SponsorGain& gain) { return gain.objectiveCash; });
}

RaceIncome ComputeRaceIncome(int racePoints, std::array<int, 2> places, bool isWon) {
    const PlayerInventory& inventory = System<UserService>().Inventory;
    ItemList staff = inventory.GetEquipedItemsByType(InventoryItem::MARKETING, Subcategory::BUSINESS_DEVELOPER);
    const ItemList relations = inventory.GetEquipedItemsByType(InventoryItem::MARKETING, Subcategory::PUBLIC_RELATION);
    staff.insert(staff.end(), relations.begin(), relations.end());
    const float pointsFactor = FactorOf(staff, "DOLLARS_PER_RACE_POINT_MULTIPLIER");
    const float objectiveFactor = FactorOf(staff, "OBJECTIVE_INCOME_MULTIPLIER");

    RaceIncome income;
    for (const auto& card : inventory.GetEquipedItemsByType(InventoryItem::MARKETING, Subcategory::SPONSOR)) {
        // A fourth sponsor in use brings nothing, neither for points nor for its objective.
        if (income.sponsors.size() == kSponsors) break;
        SponsorGain gain{
            .cardId = card->Id(),
            .cashPerPoint = static_cast<int>(pointsFactor * std::trunc(StatOf(*card, "DOLLARS_PER_RACE_POINT"))),
            .objectiveCars = static_cast<int>(StatOf(*card, "OBJECTIVE_DRIVER")),
            .objectivePosition = static_cast<int>(StatOf(*card, "OBJECTIVE_POSITION"))};
        gain.pointsCash = racePoints * gain.cashPerPoint;
        gain.isObjectiveMet = IsMet(gain.objectiveCars, gain.objectivePosition, places);
        if (gain.isObjectiveMet) {
            gain.objectiveCash = static_cast<int>(StatOf(*card, "OBJECTIVE_INCOME") * objectiveFactor);
        }
        income.sponsors.push_back(gain);
    }
    if (isWon) income.duel = DuelReward();
    return income;
}

int ExtraCash(const RaceIncome& income) {
    constexpr float kMultiplier = 1.3f;
    if (System<UserService>().User.TutoState < TutorialState::DONE_MARKETING) return 0;
    // In single precision, as it has always been reckoned.
    const int total = income.Total();
    // 1.3f lies just below 1.3, so a total of 1440 gives 1871 and an extra of 431, where double
    // precision would give 432.
    return static_cast<int>(std::floor(kMultiplier * static_cast<float>(total))) - total;
}

void PayExtraCash(RaceIncome& income) {
    // An extra above 0 says that it has been paid, so the second offer ends here.
    if (income.extra > 0) return;
    income.extra = ExtraCash(income);
    System<EconomyService>().AddCash(Currency::Cash(income.extra), false);
    System<UserService>().RequestSaveUser();
}

int GetMaxSponsorCash(bool isEndurance) {
    // No duel is counted, so the ticket isn't read and the sum can be asked for before a race is
    // entered.
    return std::max(0, ComputeRaceIncome(MostRacePoints(!isEndurance), {1, 2}, false).Total());
}

} // namespace torvane
