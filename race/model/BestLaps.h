#pragma once
#include "race/sim/RaceOrder.h"

#include <optional>
#include <string>

namespace torvane {

// A car's best lap, with all that a screen tells of it.
struct BestLapData {
    int CarIndex = 0;
    // From 1: when the lap was driven, and once the race is over the car's last one.
    int Position = 0;
    // Seconds as the player reads them.
    float Time = 0;
    // The team.
    std::string UserId;
    int DriverId = 0;
    std::string DriverShortName;
    bool IsPlayer = false;
    bool isRival = false;
};

// The best lap of each car, and the fastest of the race: a point for its team.
class BestLaps {
public:
    static constexpr int BonusPoint = 1;
    // In credits.
    static constexpr int Reward = 1;
    static constexpr int RewardEndurance = 2;

    // True for the fastest lap of the race so far. Slower ones than the car's own best change nothing.
    bool Add(BestLapData lap);
    // A car that retires loses its lap, and the next fastest takes its place.
    void Remove(int car);

    const std::optional<BestLapData>& Of(int car) const { return m_laps.at(static_cast<size_t>(car)); }
    std::optional<BestLapData>& Of(int car) { return m_laps.at(static_cast<size_t>(car)); }
    // None before the first lap.
    const BestLapData* CurrentBestLap() const { return m_fastest == -1 ? nullptr : &*Of(m_fastest); }

private:
    PerCar<std::optional<BestLapData>> m_laps;
    int m_fastest = -1;
};

} // namespace torvane
