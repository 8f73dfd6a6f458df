/*
 * Checks how the car display turns the steps of the simulation into what each picture shows. Frame
 * hands the model an update, ApplyPositions moves the scene objects on by a given time, and Shown
 * reads back where a car stands. An update moves nothing by itself, so the tests call the two in
 * that order. Headings are read again after the world has advanced, since turning is smoothed
 * there.
 */
#include "race/view/RaceViewFixture.h"

namespace torvane {
namespace {

class CarsOnScreen : public RaceViewFixture {
protected:
    Vector3 Shown(int car) const { return m_cars->CarObject(car)->LocalPose().position; }
    // Says where all cars are, as a step of the race does.
    void Frame(float delta, Vector2 position, float angle = 0) {
        CarUpdate update{.Delta = delta};
        // The cars share one place and angle, so a test can look at car 0 and still hand over a
        // complete update.
        update.Positions.fill(position);
        update.Angles.fill(angle);
        m_model.OnCarUpdate(update);
    }
};

TEST_F(CarsOnScreen, StandWhereTheSimulationHasThem) {
    for (int car = 0; car < m_model.race.CarCount; ++car) {
        const RacingCar& driven = m_model.race.cars[car];
        // The simulation's x runs along the scene's z and its y along the scene's x, so the two
        // are swapped here.
        EXPECT_EQ(Shown(car), (Vector3{driven.position.y, 0, driven.position.x})) << car;
    }
    const Vector3 before = Shown(3);
    m_cars->ApplyPositions(0.02f);
    EXPECT_EQ(Shown(3), before) << "no step has come yet";
    // The cars are numbered 0 to 13, and a number past the end gives null.
    EXPECT_EQ(m_cars->CarObject(14), nullptr);
}

TEST_F(CarsOnScreen, MoveEvenlyBetweenSteps) {
    Frame(0.02f, {0, 0});
    m_cars->ApplyPositions(0.02f);
    m_cars->CarObject(0)->SetLocalPosition({0, 2, 0});
    Frame(0.04f, {8, 4});
    m_cars->ApplyPositions(0.02f);
    // Half of the 0.04 seconds has passed, so the car is halfway from {0, 0} to {8, 4}: x 4 and y
    // 2, shown as z 4 and x 2. The height of 2 set above must survive.
    EXPECT_EQ(Shown(0), (Vector3{2, 2, 4})) << "their height is the scene's";

    // An early step goes on from where they are shown, a late one lets them wait.
    Frame(0.04f, {4, 4});
    m_cars->ApplyPositions(0);
    EXPECT_EQ(Shown(0), (Vector3{2, 2, 4}));
    m_cars->ApplyPositions(0.5f);
    // Half a second is far more than the step's 0.04, yet the car stops at its target and isn't
    // carried past it.
    EXPECT_EQ(Shown(0), (Vector3{4, 2, 4}));
}

TEST_F(CarsOnScreen, TurnEvenlyHoweverSuddenlyTheyAreSteered) {
    float wanted = 0;
    const auto heading = [this] { return m_cars->CarObject(0)->LocalPose().rotation.ToEuler().y; };
    const auto turnTo = [&](float degrees) {
        wanted = degrees;
        Frame(0.02f, {0, 0}, wanted * kDegrees);
        m_cars->ApplyPositions(0.02f);
        EXPECT_NEAR(std::remainder(heading() - wanted, 360), 0, 0.01f) << "a step has them as they are steered";
        m_world.Advance(0.02);
        return heading();
    };
    for (int step = 0; step < 50; ++step) turnTo(0);
    float before = 0;
    for (int step = 0; step < 30; ++step) {
        const float shown = turnTo(20);
        // The steering jumps by 20 degrees at once, but the heading shown may change by less than
        // 6.5 a step.
        EXPECT_LT(std::abs(shown - before), 6.5f) << step;
        before = shown;
    }
    EXPECT_NEAR(before, 20, 1);
    // Round a bend there is no delay: a picture at a step shows the one before.
    for (int step = 0; step < 50; ++step) before = turnTo(wanted + 2);
    // Fifty steps of 2 degrees lead from 20 to 120, and the picture then shows 118.
    EXPECT_NEAR(before, wanted - 2, 0.1f);
}

TEST_F(CarsOnScreen, MoveAsFarInEachPictureAsInAnother) {
    struct Steps : Component {
        void OnFixedStep() override { take(); }
        std::function<void()> take;
    };
    float driven = 0;
    bool isPaused = false;
    m_world.scenes.Active().Create("Steps").Add<Steps>().take = [&] {
        if (isPaused) return;
        Frame(0.02f, {driven += 6, 0});
        m_cars->ApplyPositions(0.02f);
    };
    m_world.AdvanceFor(1, 1.0 / 60);
    for (int picture = 0; picture < 30; ++picture) {
        const float before = Shown(0).z;
        m_world.Advance(1.0 / 60);
        // 6 metres in 0.02 seconds are 300 a second, hence 5 in a sixtieth. Pictures and steps
        // don't coincide, so a display that jumped with the steps would show 6 or 0.
        EXPECT_NEAR(Shown(0).z - before, 5, 0.01f) << picture;
    }
    isPaused = true;
    m_world.AdvanceFor(0.1);
    // Without new steps the car catches up with the last place it was given and then stays there.
    EXPECT_EQ(Shown(0).z, driven);
    m_world.AdvanceFor(0.1);
    EXPECT_EQ(Shown(0).z, driven);
}

TEST_F(CarsOnScreen, OnlyThePlayersTeamsAreSeenInTheLapForTheGrid) {
    m_cars->ShowQualifying(true);
    Frame(0.02f, {0, 0});
    m_cars->ApplyPositions(0.02f);
    const std::vector<float> sides{-6, -2.75f, 0.5f, 3.75f};
    // The update puts the cars at the origin, so these sides, 3.25 apart, come from the display
    // alone.
    for (int car = 0; car < 4; ++car) EXPECT_FLOAT_EQ(Shown(car).x, sides[static_cast<size_t>(car)]) << car;
    for (int car = 0; car < 14; ++car) EXPECT_EQ(m_cars->CarObject(car)->IsActive(), car < 4) << car;
    m_cars->ShowQualifying(false);
    EXPECT_TRUE(m_cars->CarObject(13)->IsActive());
}

} // namespace
} // namespace torvane
