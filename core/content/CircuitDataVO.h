#pragma once
#include "core/content/TrackData.h"
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

// What the race knows of a circuit's ground: lines, grid, pits and speeds.
struct CircuitDataVO {
    int32_t Id = 0;
    std::string SceneName;
    torvane::RacingTrack RacingTrack;
    std::vector<torvane::GridPositions> GridPositions;
    torvane::PitStopInfos PitStopInfos;
    torvane::PitLane PitLane;
    torvane::SpeedSectors SpeedSectors;
    // How much faster than elsewhere tyres wear on it.
    float TireWear = 1;
    MEMBERS(Id, SceneName, RacingTrack, GridPositions, PitStopInfos, PitLane, SpeedSectors, TireWear)

    int32_t GetId() const { return Id; }
};

} // namespace torvane
