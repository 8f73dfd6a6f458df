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
    // What plans count for the way through the pits, in a sprint and in an endurance race. They reckon that old tyres
    // cost more time than they do, so a stop must cost more as well.
    float m_pitStopTimerAddition = 0;
    float m_enduranceTimerAddition = 0;
    MEMBERS(m_pitStopEntrance, m_pitStopExit, m_pitStopPoint, m_pitStopTimer, m_pitStopTimerAddition,
            m_enduranceTimerAddition)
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

// A rectangle on the ground that notices cars: its half width lies across the heading, its half length along it.
struct PitVolume {
    Vector2 position;
    Vector2 halfSize;
    // Radians; 0 looks along the world's z.
    float angle = 0;
    MEMBERS(position, halfSize, angle)
};

// The box of one team, with the way through it.
struct PitGarage {
    std::vector<Vector2> path;
    PitVolume wait;
    PitVolume enter;
    PitVolume stopPoint;
    PitVolume exit;
    MEMBERS(path, wait, enter, stopPoint, exit)
};

// The pit lane in the order in which cars pass it: its beginning, the boxes, where cameras leave the car, its end.
struct PitLane {
    PitVolume enter;
    // By the team's index.
    std::vector<PitGarage> garages;
    PitVolume cameraExit;
    PitVolume exit;
    MEMBERS(enter, garages, cameraExit, exit)
};

} // namespace torvane
