#pragma once
#include <array>

namespace torvane {

// What the player did in a race. Arrays go by his drivers.
struct RaceStatistics {
    std::array<int, 2> pushToPassUsed{};
    std::array<int, 2> pitstopUsed{};
    // His cars that were lost, by the reason.
    int outOfFuel = 0;
    int carBroken = 0;
    int autoRaceTimesUsed = 0;
    int topViewTimesUsed = 0;
};

} // namespace torvane
