#pragma once
#include "cards/items/Item.h"
#include "core/config/TuningValues.h"

#include <optional>

namespace torvane {

// What cards are worth on the track. `bonus` is the factor by which a league makes its opponents stronger or weaker. A
// missing card, or one of another kind, gives none and a warning.

struct TransferCarStats {
    float Torque = 0;
    float CorneringStiffness = 0;
    float AeroDrag = 0;
    // Of 100.
    float Reliability = 0;
    // Percent by which the car may exceed the speeds of corners.
    float CornerSpeedBonus = 0;

    static std::optional<TransferCarStats> GenerateCarStats(const Item* carItem, const ItemList& upgrades, float bonus,
                                                            const TuningValues& tuning);
};

struct TransferDriverStats {
    float Velocity = 0;
    float Overtaking = 0;
    float Defending = 0;
    float TireManagement = 0;

    static std::optional<TransferDriverStats> GenerateDriverStats(const Item* driver, const ItemList& upgrades,
                                                                  float bonus);
};

struct TransferCrewStats {
    float PitstopReduction = 0;
    float CarSetup = 0;
    float DataAccuracy = 0;
    float Meteorology = 0;

    explicit TransferCrewStats(const ItemList& upgrades);
};

} // namespace torvane
