/*
 * Adds the bonuses of fitted parts to a car's four racing values and holds their sum to the car's
 * ceiling. BuildCarStats reads the base values, has WithUpgrades add the parts, and where the sum
 * is too high it shares out the room left in proportion to each value's gain. SmartRound then
 * turns the shares into whole numbers without losing any of the sum.
 */
#include "cards/items/CarInventory.h"

#include "engine/base/LetterCase.h"

#include <cmath>
#include <numeric>

namespace torvane {
namespace {

using Values = std::array<int32_t, 4>;

// The order here, in kNames and in the fields of CarStats has to be the same, since values are
// matched by index alone.
constexpr std::array<CAR_STAT, 4> kStats{CAR_STAT::ACCELERATION, CAR_STAT::TOP_SPEED, CAR_STAT::RELIABILITY,
                                         CAR_STAT::HANDLING};
constexpr std::array<std::string_view, 4> kNames{"ACCELERATION", "TOP_SPEED", "RELIABILITY", "HANDLING"};

int32_t Sum(const Values& values) { return std::accumulate(values.begin(), values.end(), 0); }

Values WithUpgrades(const Values& base, const ItemList& upgrades) {
    std::array<float, 4> flat{};
    std::array<float, 4> percent{};
    for (const auto& card : upgrades) {
        for (const CharacterStats& stat : card->ItemStats) {
            const std::string name = ToUpperCase(stat.name);
            for (size_t i = 0; i < kNames.size(); ++i) {
                if (name == kNames[i]) flat[i] += stat.value;
                if (name == std::string(kNames[i]) + "_MULTIPLIER") percent[i] += stat.value;
            }
        }
    }
    Values total;
    for (size_t i = 0; i < total.size(); ++i) {
        // A base of 100 with 10 flat and 5 percent gives 110 * 1.05 = 115.5, rounded up to 116.
        // Percentages of several parts are added, not multiplied with each other.
        total[i] = RoundUpStat((flat[i] + static_cast<float>(base[i])) * (percent[i] * 0.01f + 1));
    }
    return total;
}

} // namespace

std::optional<int32_t> CarInventory::CeilingOf(const Item& car) {
    for (const CharacterStats& stat : car.ItemStats) {
        if (EqualsIgnoringCase(stat.name, "PIMAX")) return RoundUpStat(stat.value);
    }
    return std::nullopt;
}

CarInventory::CarStats CarInventory::BuildCarStats(const Item& carItem, const ItemList& upgrades) {
    Values base;
    std::ranges::transform(kStats, base.begin(), [&](CAR_STAT stat) { return carItem.GetSpecialCarStat(stat); });
    const Values total = WithUpgrades(base, upgrades);
    const std::optional<int32_t> ceiling = CeilingOf(carItem);
    const int32_t gain = Sum(total) - Sum(base);
    // The last test also keeps the division by gain below from dividing by zero, when the base
    // alone is above the ceiling and the parts add nothing.
    if (!ceiling || Sum(total) <= *ceiling || gain == 0) return {total[0], total[1], total[2], total[3]};

    const int32_t allowed = *ceiling - Sum(base);
    std::array<float, 4> shares;
    for (size_t i = 0; i < shares.size(); ++i) {
        // With a base of 100 each, totals of 130, 110, 100 and 100 and a ceiling of 420, allowed
        // is 20 and gain 40. The shares are 15, 5, 0 and 0, and the same amounts end up as excess.
        shares[i] = static_cast<float>(allowed * (total[i] - base[i])) / static_cast<float>(gain);
    }
    const Values kept = SmartRound(shares, allowed);
    const auto final = [&](size_t i) { return base[i] + kept[i]; };
    const auto excess = [&](size_t i) { return total[i] - final(i); };
    return {final(0), final(1), final(2), final(3), excess(0), excess(1), excess(2), excess(3)};
}

std::array<int32_t, 4> CarInventory::SmartRound(const std::array<float, 4>& values, int32_t sumToReach) {
    Values rounded;
    // In the usual rounding mode halves go to the even number: four values of 2.5 that should
    // reach 10 become 2 each, and the first is then raised to 4.
    std::ranges::transform(values, rounded.begin(),
                           [](float value) { return static_cast<int32_t>(std::lrint(value)); });
    // No value is off by more than one half, so that at most two steps are missing; acceleration takes them.
    rounded[0] += sumToReach - Sum(rounded);
    return rounded;
}

} // namespace torvane
