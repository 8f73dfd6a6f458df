/*
 * Opens the bench scenes by their words, presses keys and lets time pass, then checks the race,
 * the camera, the log and what is drawn. Each test has its own fixture with a world and a log
 * capture, and reads the race through a reference into the race model.
 */
#include "devtools/bench/BenchChoice.h"
#include "devtools/bench/show/DebugMinimap.h"
#include "devtools/bench/show/DebugOptimization.h"
#include "devtools/bench/show/DebugPhysics.h"
#include "engine/base/Log.h"
#include "engine/scene/ContentSource.h"
#include "race/view/cameras/RacingCamera.h"
#include "race/view/cars/CarDisplay.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

class BenchOnScreen : public testing::Test {
protected:
    BenchOnScreen() { UseContent(OpenContent()); }

    // The choice has to stand before the scene loads, because the components read it as they
    // start. The half second afterwards leaves time for the opening, which waits over several
    // frames.
    void Open(const std::vector<std::string>& words) {
        System<BenchChoice>() = BenchChoice(words);
        m_world.scenes.Load(System<BenchChoice>().Scene(), LoadMode::Single);
        m_world.AdvanceFor(0.5);
    }
    // The key stays down while the world advances, so that the components see it go down before it
    // is released.
    void Press(Key key) {
        m_world.input.PressKey(key);
        m_world.Advance(0.02);
        m_world.input.ReleaseKey(key);
    }
    // Of the race, in a second of the game.
    float RaceTimeInASecond() {
        const float before = m_race.time;
        m_world.AdvanceFor(1);
        return m_race.time - before;
    }

    // Declared before the world, so it is there while the world is built and until it is gone.
    const LogCapture m_log;
    World m_world;
    const Race& m_race = System<RaceModel>().race;
};

TEST_F(BenchOnScreen, KeysLeadSingleCars) {
    Open({"physics"});
    ASSERT_EQ(m_race.CarCount, 6);
    EXPECT_NEAR(RaceTimeInASecond(), 1, 0.05);
    Press(Key::Pad3);
    // Ten steps in place of one make a second of the game ten seconds of the race.
    EXPECT_NEAR(RaceTimeInASecond(), 10, 0.5);
    Press(Key::Pad3);

    Press(Key::PadPlus);
    EXPECT_EQ(System<RacingCamera>().TargetIndex(), 1);
    Press(Key::Pad0);
    m_world.AdvanceFor(1);
    EXPECT_EQ(m_race.boosts[1].TotalBoostCount, 2);
    Press(Key::Pad1);
    Press(Key::Pad2);
    EXPECT_TRUE(m_race.cars[1].retired);
    EXPECT_EQ(m_race.ranking.carsCompleted, 1) << "a car is lost once";
    Press(Key::PadMultiply);
    EXPECT_FALSE(m_race.cars[1].retired);
    EXPECT_EQ(System<RacingCamera>().TargetIndex(), 0);
}

TEST_F(BenchOnScreen, BeginsAnewAfterTheLastCar) {
    Open({"physics"});
    m_world.AdvanceFor(5);
    // Breaks the followed car and moves on to the next, from car 0 through the whole field.
    for (int car = 0; car < m_race.CarCount; ++car) {
        Press(Key::Pad2);
        Press(Key::PadPlus);
    }
    m_world.AdvanceFor(0.1);
    // More than 5 seconds had passed before, so a time below 1 shows that the race began again.
    EXPECT_LT(m_race.time, 1);
    EXPECT_EQ(m_race.ranking.carsCompleted, 0);
}

TEST_F(BenchOnScreen, DrawsTheCircuitAndWhatTheFollowedDriverSees) {
    Open({"physics"});
    const auto drawn = [&](const char* name) { return m_world.FindObject(name)->Get<ModelView>()->Bounds(); };
    for (const int car : {1, 2}) {
        Press(Key::PadPlus);
        m_world.AdvanceFor(0.1);
        const Vector3 place = System<CarDisplay>().CarObject(car)->WorldPose().position;
        EXPECT_LT(Length(drawn("Sight").center - place), 30) << car;
    }
    EXPECT_GT(drawn("Track").extent.x, 150);
    Press(Key::Tab);
    EXPECT_EQ(m_world.FindObject("Sight"), nullptr);
}

TEST_F(BenchOnScreen, RacesAWholeField) {
    Open({"18"});
    EXPECT_EQ(m_race.CarCount, 14);
    EXPECT_EQ(m_race.track->Data().SceneName, "CanyonRim");
    for (int i = 0; i < 3; ++i) Press(Key::PadMinus);
    // Three quarterings divide by 64: 0.02 / 64 = 0.0003125. The three presses of plus below bring
    // the step back to 0.02.
    EXPECT_FLOAT_EQ(m_world.Find<DebugOptimization>()->delta, 0.0003125f);
    for (int i = 0; i < 3; ++i) Press(Key::PadPlus);
    Press(Key::Space);
    m_world.AdvanceFor(60);
    EXPECT_THAT(m_log.Texts(Log::Level::Information), testing::Contains(testing::StartsWith("CanyonRim, sprint of 5")));
}

TEST_F(BenchOnScreen, DrawsACircuitAsOneLoop) {
    Open({"minimap", "29"});
    auto& bench = *m_world.Find<DebugMinimap>();
    for (const int step : {1, 7, 100, 1000}) {
        bench.step = step;
        bench.CreateTrack();
        const std::vector<Vector2>& line = bench.minimap->points;
        // This is 1000 points divided by the step and rounded up: 1000, 143, 10 and 1. The single
        // point of the last case has no second one to close onto.
        ASSERT_EQ(line.size(), static_cast<size_t>((999 + step) / step));
        if (line.size() > 1) EXPECT_EQ(line.back(), line[1]) << step;
    }
    bench.EraseTrack();
    // Erasing leaves one point at the origin, not an empty list.
    EXPECT_THAT(bench.minimap->points, testing::ElementsAre(Vector2()));
}

TEST_F(BenchOnScreen, TakesNoPictureOfThePitsWhereNothingIsDrawn) {
    Open({"pits", "18"});
    EXPECT_NE(m_world.FindObject("Overhead"), nullptr);
    // An empty picture makes the writer return before its log line, so no text may begin with this
    // word.
    EXPECT_THAT(m_log.Texts(), testing::Not(testing::Contains(testing::StartsWith("Took"))));
}

} // namespace
} // namespace torvane
