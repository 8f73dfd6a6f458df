#pragma once
#include "core/content/CircuitDataVO.h"

#include <array>
#include <memory>

namespace torvane {

// A point of a line on the ground: x is the world's x, y its z. A car's position has them the other way round.
struct SamplingPoint {
    Vector2 position;
    // To the next point, one metre long.
    Vector2 direction;
    // Metres from point 0.
    float distance = 0;
    // Degrees by which the line turns from here over the next ten points, to whichever side.
    float turning = 0;
};
struct SamplingLine {
    std::vector<SamplingPoint> m_samplingPoints;
};

constexpr Vector2 GroundOf(Vector2 carPosition) { return {carPosition.y, carPosition.x}; }
// One metre to the left of a direction on the ground.
constexpr Vector2 LeftOf(Vector2 direction) { return {-direction.y, direction.x}; }

// A circuit as the race needs it: its lines in a thousand even steps, with everything on them that can be worked out
// before the race. Nothing changes once it is made.
class RacingTrackService {
public:
    // The widest offset from a line on either side, and where broken cars stop.
    static constexpr float TRACK_WIDTH = 5.5f;
    static constexpr float SECURITY_DISTANCE = 7;
    static constexpr int m_samplingAmount = 1000;
    static constexpr int m_gapDivision = 10;
    // Before the end of the last lap.
    static constexpr float LastMetersCamera = 100;

    // Throws std::invalid_argument for data that no race can run on.
    explicit RacingTrackService(std::shared_ptr<const CircuitDataVO> data);

    const CircuitDataVO& Data() const { return *m_circuitDataVO; }
    const PitStopInfos& PitStops() const { return m_circuitDataVO->PitStopInfos; }
    const PitLane& Pits() const { return m_circuitDataVO->PitLane; }
    // One for each line; empty where drivers never lift.
    const std::vector<SpeedSector>& Sectors() const { return m_circuitDataVO->SpeedSectors.m_sectors; }

    const SamplingLine& Line(int line) const { return m_samplingLines[line]; }
    // The straight ways between a line's way-points.
    float Length(int line) const { return m_length[line]; }
    // From one point of line 0 to the next.
    float ArcLength() const { return m_length[0] / m_samplingAmount; }
    // Where a lap ends: the distance of the line's last point.
    float LapEnd(int line) const { return m_samplingLines[line].m_samplingPoints.back().distance; }

    // The point at that distance or the next one after it; distances wrap at both ends of the lap.
    int GetProgressPointIndex(int line, float distance) const;
    const SamplingPoint& GetProgressPoint(int line, float distance) const {
        return m_samplingLines[line].m_samplingPoints[GetProgressPointIndex(line, distance)];
    }
    // 0 where the line has no sectors.
    int GetSectorByDistance(int line, float distance) const;
    static int GetCurrentGapSector(int pointIndex);

    // Of a point on the ground; the later one of two that are equally near.
    int FindClosestPointIndex(Vector2 position, int line) const;
    // Metres from the line to a point on the ground, positive to the left.
    float GetLateralDistance(Vector2 position, int line) const;
    // How far point `index` of line 1 lies to the left of line 0.
    float WanderDistance(int index) const { return m_distances[index]; }

    // Points of line 2 where the pits begin and end.
    int PitEntrancePointIndex() const { return m_pitEntrancePointIndex; }
    int PitExitPointIndex() const { return m_pitExitPointIndex; }
    // How far line 1 lies to the left of line 0 where the pits end.
    float GeneratePitstopExitWander() const;
    // The way along line 0 that the pits take the place of.
    float GetPitStopLength() const;
    // Where on line 1 the pits end.
    float GetPitStopLength2() const;

private:
    void SampleLine(const RacingLine& line);

    std::shared_ptr<const CircuitDataVO> m_circuitDataVO;
    std::vector<SamplingLine> m_samplingLines;
    std::vector<float> m_length;
    std::array<float, m_samplingAmount> m_distances{};
    int m_pitEntrancePointIndex = 0;
    int m_pitExitPointIndex = 0;
};

} // namespace torvane
