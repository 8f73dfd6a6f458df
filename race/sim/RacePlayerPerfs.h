#pragma once
#include "race/sim/ComputeTireStrategy.h"
#include "race/sim/Race.h"

namespace torvane {

enum class RaceStatType { tireManagement, overtaking, driverPace };

// Rates the player's drivers in a race: what he makes of tyres, boosts and paces. Both cars count for the same three
// stats.
class RacePlayerPerfs {
public:
    explicit RacePlayerPerfs(std::shared_ptr<const ComputeTireStrategy> tireStrat)
        : m_tireStrat(std::move(tireStrat)) {}

    // Everything that happened, in its order.
    void Hear(const Race& race, const RaceEvent& event);
    // From 0 to 100.
    float GetResult(RaceStatType type) const;

private:
    struct RacePlayerStat {
        float totalBonus = 0;
        float totalMalus = 0;
    };
    // One of the player's cars.
    struct Car {
        int posBeforeBoost = 0;
        int posBeforePush = -1;
        int pitstopUsed = 0;
        bool hasArrived = false;
    };
    struct Hearing;

    void ApplyBonus(RaceStatType type, float factor);
    void ApplyMalus(RaceStatType type, float factor);
    // For places won or lost.
    void Rate(RaceStatType type, int before, int after);
    void RateTires(const Race& race, int car, int position);
    void Finish(const Race& race, int car, Car& state);
    RacePlayerStat& Stat(RaceStatType type) { return m_stats[static_cast<size_t>(type)]; }

    std::shared_ptr<const ComputeTireStrategy> m_tireStrat;
    std::array<RacePlayerStat, 3> m_stats{};
    std::array<Car, 2> m_cars{};
};

} // namespace torvane
