/*
 * Tests the sampled lines of a real circuit: their spacing, the lookups by distance, the sign of
 * sideways offsets, the length of the pits and the refusal of bad data. Cases that need other data
 * change the fixture's copy and build a second track from it, because the first keeps its own.
 */
#include "race/sim/SimulationFixture.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

class TrackTest : public testing::Test {
protected:
    // Copied out of a temporary SimulationContent. It must stay above m_track, which is built from
    // it.
    CircuitDataVO m_data = *SimulationContent().racing.circuitData.Get(17);
    RacingTrackService m_track = Make(m_data);

    static RacingTrackService Make(const CircuitDataVO& data) {
        return RacingTrackService(std::make_shared<const CircuitDataVO>(data));
    }
};

TEST_F(TrackTest, SamplesLinesInEvenSteps) {
    for (int line = 0; line < 3; ++line) {
        const std::vector<SamplingPoint>& points = m_track.Line(line).m_samplingPoints;
        const float step = m_track.Length(line) / 1000;
        for (size_t i = 0; i < points.size(); ++i) {
            // Wraps around, so the gap from the last point back to the first is checked too.
            const SamplingPoint& next = points[(i + 1) % points.size()];
            EXPECT_NEAR(Distance(points[i].position, next.position), step, 0.02f * step) << line << ": " << i;
        }
    }
}

TEST_F(TrackTest, FindsPlacesByDistance) {
    const float step = m_track.Line(1).m_samplingPoints[1].distance;
    const float end = m_track.LapEnd(1);
    // A place between two points gives the later one, so 7.1 steps lead to 8. The end of the lap
    // is point 0 again, and distances below zero count back from it.
    for (const auto& [distance, index] : std::vector<std::pair<float, int>>{
             {0, 0}, {7 * step, 7}, {7.1f * step, 8}, {end, 0}, {end + 0.1f, 1}, {-1e-5f, 999}, {-1.5f * step, 998}}) {
        EXPECT_EQ(m_track.GetProgressPointIndex(1, distance), index) << distance;
    }
    for (const auto& [index, sector] :
         std::vector<std::pair<int, int>>{{0, 0}, {99, 0}, {100, 1}, {999, 9}, {1000, 9}}) {
        EXPECT_EQ(RacingTrackService::GetCurrentGapSector(index), sector) << index;
    }
    m_data.SpeedSectors.m_sectors[1] = {{0, 500, 1200}, {205, 80, 205}};
    const RacingTrackService track = Make(m_data);
    for (const auto& [distance, sector] :
         std::vector<std::pair<float, int>>{{-5, 0}, {500, 0}, {500.1f, 1}, {1200, 1}, {3000, 2}}) {
        EXPECT_EQ(track.GetSectorByDistance(1, distance), sector) << distance;
    }
}

TEST_F(TrackTest, KnowsLeftFromRight) {
    for (const int i : {0, 250, 700}) {
        const SamplingPoint& point = m_track.Line(1).m_samplingPoints[i];
        // Between two points, where the nearer one lies up to half a step away.
        const Vector2 between = point.position + point.direction * 2;
        // The two metres along the line must not show in the result; the tolerance leaves room for
        // the bend of the line.
        EXPECT_NEAR(m_track.GetLateralDistance(between + LeftOf(point.direction) * 3, 1), 3, 0.1) << i;
        EXPECT_NEAR(m_track.GetLateralDistance(between - LeftOf(point.direction) * 3, 1), -3, 0.1) << i;
        // The ideal line lies where the offset leads that undoes the wander distance.
        const Vector2 ideal = point.position - LeftOf(point.direction) * m_track.WanderDistance(i);
        EXPECT_NEAR(m_track.GetLateralDistance(ideal, 0), 0, 0.2) << i;
    }
}

TEST_F(TrackTest, MeasuresThePits) {
    // Adding 1000 without a remainder is right only while the exit has the lower index, so this
    // covers pits that reach across the start. The case below, from 100 to 160, covers those that
    // do not.
    EXPECT_FLOAT_EQ(m_track.GetPitStopLength(), static_cast<float>(1000 + m_data.PitStopInfos.m_pitStopExit -
                                                                   m_data.PitStopInfos.m_pitStopEntrance) *
                                                    m_track.ArcLength());
    m_data.PitStopInfos.m_pitStopEntrance = 100;
    m_data.PitStopInfos.m_pitStopExit = 160;
    EXPECT_FLOAT_EQ(Make(m_data).GetPitStopLength(), 60 * m_track.ArcLength());
}

TEST_F(TrackTest, RefusesDataWithoutARoad) {
    // One past the last point.
    m_data.PitStopInfos.m_pitStopExit = 1000;
    EXPECT_THROW(Make(m_data), std::invalid_argument);
    // Makes the pits valid again, so that the missing line is the only reason left to throw.
    m_data.PitStopInfos.m_pitStopExit = 60;
    m_data.RacingTrack.m_racingLines.pop_back();
    EXPECT_THROW(Make(m_data), std::invalid_argument);
}

} // namespace
} // namespace torvane
