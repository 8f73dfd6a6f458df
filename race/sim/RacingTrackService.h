#pragma once
#include "core/content/CircuitDataVO.h"

#include <array>
#include <memory>

namespace torvane {

// A point on the ground: x is the world's x, y its z. A car's position has them the other way round.
struct SamplingPoint {
    Vector2 position;
    // Metres from point 0.
    float distance = 0;
};
struct SamplingLine {
    std::vector<SamplingPoint> m_samplingPoints;
};

// A place on a line, and the way on from there.
struct RacingLinePoint {
    Vector2 position;
    Vector2 direction;
    float distance = 0;
};

constexpr Vector2 GroundOf(Vector2 carPosition) { return {carPosition.y, carPosition.x}; }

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

    RacingTrackService() = default;
    explicit RacingTrackService(std::shared_ptr<const CircuitDataVO> data);

    const CircuitDataVO& Data() const { return *m_circuitDataVO; }
    const RacingTrack& Track() const { return m_circuitDataVO->RacingTrack; }
    const PitStopInfos& PitStops() const { return m_circuitDataVO->PitStopInfos; }
    const PitLane& Pits() const { return m_circuitDataVO->PitLane; }
    // Empty where drivers never lift.
    const std::vector<SpeedSector>& Sectors() const { return m_circuitDataVO->SpeedSectors.m_sectors; }

    // By line.
    std::vector<SamplingLine> SamplingLines;
    std::vector<float> Length;
    std::vector<std::vector<int>> SpeedSectorsIndex;
    // The way from one point of line 0 to the next.
    float ArcLength = 0;
    // How far line 1 lies to the left of line 0, at each point of line 1.
    std::array<float, m_samplingAmount> distances{};
    // On line 2.
    int PitEntrancePointIndex = 0;
    int PitExitPointIndex = 0;

    // The point at or after that distance; distances wrap at both ends of the lap.
    int GetProgressPointIndex(int line, float distance) const;
    RacingLinePoint GetProgressPoint(int line, float distance) const;
    RacingLinePoint GetProgressPoint(int line, int pointIndex) const;
    int GetSectorByDistance(int line, float distance) const;
    int GetCurrentGapSector(int pointIndex) const;
    // Of a point on the ground; the later one of two that are equally near.
    int FindClosestPointIndex(Vector2 position, int line) const;
    // How far line 1 lies to the left of line 0 where the pits end.
    float GeneratePitstopExitWander() const;
    // The way that the pits pass by, along line 0, and the place on line 1 where they end.
    float GetPitStopLength() const;
    float GetPitStopLength2() const;

private:
    std::shared_ptr<const CircuitDataVO> m_circuitDataVO;
    // Of each line, for finding a point by one multiplication.
    std::vector<float> m_lapEnd;
    std::vector<float> m_pointsPerMeter;
};

} // namespace torvane
