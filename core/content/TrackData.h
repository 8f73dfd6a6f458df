#pragma once
#include "engine/base/Members.h"
#include "engine/base/Quaternion.h"
#include "engine/base/Vector2.h"

#include <cstdint>
#include <vector>

namespace torvane {

// The stored shape of a circuit. Positions lie on the ground: x is the world's x, y its z.

struct WayPoint {
    int32_t ID = 0;
    Vector2 position;
    MEMBERS(ID, position)
};

// A closed line, in driving order.
struct RacingLine {
    int32_t ID = 0;
    std::vector<WayPoint> m_wayPoints;
    MEMBERS(ID, m_wayPoints)
};

// Line 0 is the racing line, line 1 the one that cars drive on, line 2 the lap through the pits.
struct RacingTrack {
    int32_t ID = 0;
    std::vector<RacingLine> m_racingLines;
    MEMBERS(ID, m_racingLines)
};

// A starting place, as the cars have it: x is the world's z, y its x.
struct GridPositions {
    Vector2 position;
    Quaternion rotation;
    MEMBERS(position, rotation)
};

struct PitStopInfos {
    // Sampling points of line 0 where the pits begin and end, and of line 2 where cars stop.
    int32_t m_pitStopEntrance = 0;
    int32_t m_pitStopExit = 0;
    int32_t m_pitStopPoint = 0;
    // Seconds that a stop takes before the crew makes it shorter.
    float m_pitStopTimer = 0;
    // What the way through the pits costs; only plans count with it.
    float m_pitStopTimerAddition = 0;
    MEMBERS(m_pitStopEntrance, m_pitStopExit, m_pitStopPoint, m_pitStopTimer, m_pitStopTimerAddition)
};

struct SpeedSector {
    // Metres along the line where each sector begins, and the speed above which drivers lift there.
    std::vector<float> position;
    std::vector<float> maxVelocity;
    MEMBERS(position, maxVelocity)
};

// One for each line.
struct SpeedSectors {
    std::vector<SpeedSector> m_sectors;
    MEMBERS(m_sectors)
};

} // namespace torvane
