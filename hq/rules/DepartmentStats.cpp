/*
 * Turns the cards in a department's slots into the four numbers of its screen, computed afresh at
 * each call. Of names the bars, gathers the cards at work and applies the proposed exchange
 * without touching the player's cards. Then the factory's parts go through CarInventory together
 * with the car, while the cards of other departments are added up here by the names of their
 * stats.
 */
#include "hq/rules/DepartmentStats.h"

#include "cards/items/CarInventory.h"
#include "engine/base/LetterCase.h"
#include "hq/rules/DepartmentSlots.h"
#include "player/time/RacePointTables.h"

#include <numeric>

namespace torvane {
namespace {

using BarNames = std::array<std::string_view, 4>;

// An empty first name tells Of that the type has no bars. The factory's order must match that of
// the values in SumUpCar, which go in by index.
BarNames BarsOf(BuildingType type) {
    switch (type) {
        case BuildingType::FACTORY: return {"ACCELERATION", "RELIABILITY", "TOP_SPEED", "HANDLING"};
        case BuildingType::FIRST_DRIVER:
        case BuildingType::SECOND_DRIVER: return {"VELOCITY", "OVERTAKING", "DEFENDING", "TIRE_MANAGEMENT"};
        case BuildingType::RACING_CREW: return {"PIT_STOP_TIME", "CAR_SETUP", "DATA_ACCURACY", "WEATHER_FORECAST"};
        case BuildingType::MARKETING: return {"DOLLARS_PER_RACE_POINT", "OBJECTIVE_INCOME", "DAILY_INCOME", "CAPACITY"};
        default: return {};
    }
}

// Training works for both drivers.
ItemList CardsAtWork(BuildingType type) {
    const DepartmentSlots& slots = System<DepartmentSlots>();
    DepartmentSlots::Slots all = slots.SlotsOf(type);
    if (const DepartmentSlot* seat = slots.SeatOf(type); seat && !BuildingHelper::IsParentBuilding(type)) {
        // SlotsOf leaves out seats, so the driver's own is added by hand.
        std::ranges::copy(slots.SlotsOf(BuildingType::TRAINING), std::back_inserter(all));
        all.push_back(seat);
    }
    ItemList cards;
    for (const DepartmentSlot* slot : all) {
        if (const auto card = slots.CardIn(*slot)) cards.push_back(card);
    }
    return cards;
}

void SumUp(const ItemList& cards, DepartmentStats& stats) {
    // Amounts and percents are kept apart until the end, so a multiplier on one card raises the
    // amounts of all, in whatever order they come: 100 and 10 percent give 110.
    std::array<double, 4> sums{};
    std::array<double, 4> percents{};
    for (const auto& card : cards) {
        for (const CharacterStats& stat : card->ItemStats) {
            const std::string name = ToUpperCase(stat.name);
            // Comparing beginnings lets DAILY_INCOME_MULTIPLIER find the bar DAILY_INCOME. Stats
            // that fit no bar are skipped.
            const auto bar = std::ranges::find_if(
                stats.bars, [&](const DepartmentStats::Bar& shown) { return name.starts_with(shown.stat); });
            if (bar == stats.bars.end()) continue;
            const auto place = static_cast<size_t>(bar - stats.bars.begin());
            // The full name is compared, so a multiplier of this stat still counts as percent.
            if (name == "DOLLARS_PER_RACE_POINT") {
                // Shown for a first and a second place.
                sums[place] += static_cast<double>(stat.value) * MostRacePoints(false);
            } else {
                (name.find("MULTIPLIER") == std::string::npos ? sums : percents)[place] += stat.value;
            }
        }
    }
    for (size_t i = 0; i < sums.size(); ++i) stats.bars[i].value = RoundUpStat((1 + percents[i] / 100) * sums[i]);
}

void SumUpCar(const ItemList& parts, DepartmentStats& stats) {
    const auto car = GetFactoryCar();
    // Without a car the bars stay at 0 and no ceiling is set.
    if (!car) return;
    const CarInventory::CarStats sum = CarInventory::BuildCarStats(*car, parts);
    const std::array values{std::pair(sum.acceleration, sum.excess_acc), std::pair(sum.reliability, sum.excess_rel),
                            std::pair(sum.topSpeed, sum.excess_top), std::pair(sum.handling, sum.excess_han)};
    for (size_t i = 0; i < values.size(); ++i) std::tie(stats.bars[i].value, stats.bars[i].overflow) = values[i];
    stats.ceiling = CarInventory::CeilingOf(*car);
}

} // namespace

std::shared_ptr<Item> GetFactoryCar() {
    constexpr int32_t kFirstCar = 1014;
    const UserService& player = System<UserService>();
    // Relies on the order of the tutorial's states. The result can be null once the player has a
    // car but none is equipped.
    if (player.User.TutoState >= TutorialState::FIRST_CAR_OBTAINED) return player.Inventory.GetEquippedCar();
    return System<DatabaseService>().GetItemFromDB(kFirstCar);
}

int32_t DepartmentStats::Total() const {
    // Overflow isn't counted.
    return std::accumulate(bars.begin(), bars.end(), 0, [](int32_t sum, const Bar& bar) { return sum + bar.value; });
}

DepartmentStats DepartmentStats::Of(BuildingType type, const ItemList& removed, const ItemList& added) {
    DepartmentStats stats;
    const BarNames names = BarsOf(type);
    if (names.front().empty()) return stats;
    for (size_t i = 0; i < names.size(); ++i) stats.bars[i].stat = names[i];
    ItemList cards = CardsAtWork(type);
    // Cards are removed by id before the others are added, so one that is in both lists still
    // counts.
    std::erase_if(cards, [&](const auto& card) { return FindItem(removed, card->Id()) != nullptr; });
    cards.insert(cards.end(), added.begin(), added.end());
    type == BuildingType::FACTORY ? SumUpCar(cards, stats) : SumUp(cards, stats);
    return stats;
}

} // namespace torvane
