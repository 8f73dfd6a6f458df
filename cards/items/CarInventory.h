#pragma once
#include "cards/items/Item.h"

#include <array>
#include <optional>

namespace torvane {

// What a car's four racing values come to with the parts that the team has fitted.
class CarInventory {
public:
    struct CarStats {
        int32_t acceleration = 0;
        int32_t topSpeed = 0;
        int32_t reliability = 0;
        int32_t handling = 0;
        // What the car's ceiling cut off.
        int32_t excess_acc = 0;
        int32_t excess_top = 0;
        int32_t excess_rel = 0;
        int32_t excess_han = 0;

        bool operator==(const CarStats&) const = default;
    };

    // "PIMax", the most that the four values may add up to; a car without one has no limit.
    static std::optional<int32_t> CeilingOf(const Item& car);
    // The parts add their flat bonuses first, then their percentages. The car's "PIMax" limits the sum; beyond it the
    // gains shrink in proportion.
    static CarStats BuildCarStats(const Item& carItem, const ItemList& upgrades);
    // Rounds the values so that they reach the sum.
    static std::array<int32_t, 4> SmartRound(const std::array<float, 4>& values, int32_t sumToReach);
};

} // namespace torvane
