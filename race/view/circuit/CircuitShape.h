#pragma once
#include "race/sim/RacingTrackService.h"

namespace torvane {

// Where things stand at a circuit: beside the road, and how far from it. Offsets grow to the left.
class CircuitShape {
public:
    // Of the road, to each side of its middle.
    static constexpr float kRoadHalfWidth = 7.5f;
    static constexpr int kPoints = RacingTrackService::m_samplingAmount;

    explicit CircuitShape(const RacingTrackService& track);

    const SamplingPoint& Point(int index) const { return m_track.Line(1).m_samplingPoints[Wrap(index)]; }
    Vector3 Beside(int index, float offset, float height = 0) const;
    // Degrees that the road turns from here on; positive to the left.
    float Bend(int index) const { return m_bends[Wrap(index)]; }
    // It has kerbs, and room outside of it.
    bool IsCorner(int index) const { return std::abs(Bend(index)) > 9; }
    // How far the ideal line lies to the left of the middle.
    float IdealOffset(int index) const { return -m_track.WanderDistance(static_cast<int>(Wrap(index))); }
    // How far the pit lane lies to the left; 0 where it is the road itself.
    float PitOffset(int index) const { return m_pitOffsets[Wrap(index)]; }
    bool HasPits(int index) const { return std::abs(PitOffset(index)) > 9; }
    // Metres from a point of the ground to the nearest part of the road or the pit lane.
    float DistanceToRoad(Vector2 ground) const;
    // The corners of a rectangle around the road.
    Vector2 Low() const { return m_low; }
    Vector2 High() const { return m_high; }
    Vector2 Middle() const { return (m_low + m_high) / 2; }
    // Metres from its middle to its edge in a direction.
    float Reach(Vector2 out) const {
        const Vector2 half = (m_high - m_low) / 2;
        return std::abs(out.x) * half.x + std::abs(out.y) * half.y;
    }

private:
    static size_t Wrap(int index) { return static_cast<size_t>((index % kPoints + kPoints) % kPoints); }

    const RacingTrackService& m_track;
    std::vector<float> m_bends;
    std::vector<float> m_pitOffsets;
    Vector2 m_low;
    Vector2 m_high;
};

} // namespace torvane
