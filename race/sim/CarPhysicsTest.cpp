/*
 * Drives a single car through the four stages of the physics and checks start, steering, top
 * speed, boost, scaling and rolling backwards. Drive repeats the stages in the order that they
 * need, with fixed throttle and steering. The car starts at the origin and looks along x, so x
 * measures the way ahead and y the way to the side.
 */
#include "race/sim/CarPhysics.h"
#include "race/sim/SimulationFixture.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

// One car, and nobody who drives it.
class CarPhysicsTest : public testing::Test {
protected:
    // m_car refers into this race, so the race has to be declared first: members are initialized
    // in the order of their declaration.
    std::unique_ptr<Race> m_race = MakeRace(SimulationContent(), 17, 1, 1);
    RacingCar& m_car = m_race->cars[0];

    CarPhysicsTest() {
        m_car.position = {};
        m_car.angle = 0;
    }
    void Drive(float throttle, float steerAngle, float seconds) {
        m_car.throttle = throttle;
        m_car.steerAngle = steerAngle;
        // Passing STEP as the seconds runs exactly one step, since the time is no longer below it
        // afterwards.
        for (float time = 0; time < seconds; time += RaceSimulator::STEP) {
            ComputePhysics(*m_race);
            ComputeTireDegradation(*m_race, RaceSimulator::STEP);
            ComputeDriveModeAndBoost(*m_race, RaceSimulator::STEP);
            ApplyVelocities(*m_race, RaceSimulator::STEP);
        }
    }
};

// The first step only gives the car a speed, because the position waits for a forward speed that
// was there before the step.
TEST_F(CarPhysicsTest, StartsFromRestInItsSecondStep) {
    Drive(3250, 0, RaceSimulator::STEP);
    EXPECT_GT(m_car.velocity.x, 0);
    EXPECT_EQ(m_car.position, Vector2());
    Drive(3250, 0, RaceSimulator::STEP);
    EXPECT_GT(m_car.position.x, 0);
}

TEST_F(CarPhysicsTest, TurnsToTheSideItSteersTo) {
    for (const float side : {1.0f, -1.0f}) {
        m_car = {.velocity = {80, 0}};
        // Clears the speed left from the other side's run, so that both begin alike.
        m_race->motion[0] = {};
        Drive(3250, 0.05f * side, 1);
        // Multiplied by the side, both directions have to give positive values.
        EXPECT_GT(m_car.angle * side, 0.1f);
        EXPECT_GT(m_car.position.y * side, 1);
    }
}

TEST_F(CarPhysicsTest, ReachesTheSpeedAtWhichTractionAndAirAreEqual) {
    // A copy, so that calculating the top speed leaves the race's own stats alone.
    CarVO stats = m_race->stats[0];
    stats.CalculateTopSpeed();
    Drive(stats.Torque, 0, 60);
    EXPECT_NEAR(m_race->motion[0].velocityMagnitude, stats.TopSpeed, 0.5);

    m_race->boosts[0].BoostTime = 4;
    m_race->boosts[0].BoostPerformance = 2;
    m_race->boosts[0].Push();
    // The boost lasts 4 seconds: after 3.9 it still runs and no event has come, and the 0.2
    // seconds below carry it past its end.
    Drive(stats.Torque, 0, 3.9f);
    EXPECT_GT(m_race->motion[0].velocityMagnitude, stats.TopSpeed + 10);
    EXPECT_TRUE(m_race->events.empty());
    Drive(stats.Torque, 0, 0.2f);
    ASSERT_EQ(m_race->events.size(), 1);
    EXPECT_TRUE(std::holds_alternative<OnEndBoost>(m_race->events[0]));
    EXPECT_EQ(m_car.boost, 1);
}

// From rest there is no resistance yet, so the speed after one step is proportional to the
// acceleration and shows each factor directly: half for the tyres, then 1.25 times that for the
// pace.
TEST_F(CarPhysicsTest, WornTyresAndPaceScaleTheAcceleration) {
    const auto speedAfterOneStep = [&] {
        m_car.Init();
        m_race->motion[0] = {};
        Drive(1000, 0, RaceSimulator::STEP);
        return m_car.velocity.x;
    };
    const float speed = speedAfterOneStep();
    m_race->rules.switches = {.EnableFixedDegradation = true, .FixDegradation = 50};
    EXPECT_FLOAT_EQ(speedAfterOneStep(), speed / 2);
    m_race->driveModes[0] = DriverState::TWO;
    // Entry 4 of the drive modes is the one that DriverState::TWO selects.
    m_race->rules.driveModes[4].AccelModifier = 1.25f;
    EXPECT_FLOAT_EQ(speedAfterOneStep(), speed / 2 * 1.25f);
}

// The throttle slows the backward roll, but position and angle stay as they are even with the
// wheels turned.
TEST_F(CarPhysicsTest, ACarThatRollsBackwardsStaysWhereItIs) {
    m_car.velocity = {-5, 0};
    Drive(100, 0.1f, 0.1f);
    EXPECT_EQ(m_car.position, Vector2());
    EXPECT_EQ(m_car.angle, 0);
    EXPECT_GT(m_car.velocity.x, -5);
}

} // namespace
} // namespace torvane
