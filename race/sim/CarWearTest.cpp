/*
 * Tests how tyres, fuel and reliability run down and what happens to a car once one of them is
 * used up. The tyre tests drive a RacingTire directly with hand-picked distances, while the fuel
 * and reliability tests set fields of a small race, call a stage and read back the state and the
 * events. Nothing clears the events between those calls, so the counts cover the whole test. The
 * last test runs a RacingBoost without a race.
 */
#include "race/sim/CarWear.h"
#include "race/sim/SimulationFixture.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

class CarWearTest : public testing::Test {
protected:
    std::unique_ptr<Race> m_race = MakeRace(SimulationContent(), 17, 2, 9);
    RaceRules& m_rules = m_race->rules;

    // Numbers that stay when the game's own are tuned.
    CarWearTest() {
        m_rules.pushToPass.TireImpact = 1.5f;
        // Drive modes are indexed in the order of DriverState, so 4 is TWO and 2 is NEUTRAL.
        m_rules.driveModes[4].TireModifier[0] = 1.4f;
        m_rules.weathers[2].Durability[0] = 1.4f;
        m_rules.tires[0].Levels = {0.92f, 0.72f, 0.28f};
        m_rules.tires[0].Slope = {7500, 13000, 17500};
        m_rules.tires[1].TirePerf = 0.96f;
    }

    template <class Event>
    long Count() const {
        return std::ranges::count_if(m_race->events,
                                     [](const RaceEvent& e) { return std::holds_alternative<Event>(e); });
    }
};

TEST_F(CarWearTest, TyresFollowTheirCurve) {
    const auto wear = [&](RacingTire& tire, float distance) {
        return tire.ComputeTireEFficiency(m_rules, distance, DriverState::NEUTRAL, 1, false, Weather::Sunny, 0.02f);
    };
    RacingTire tire(m_rules, TireType::Soft);
    // Efficiency falls in a straight line within a stage and stays at the last level: 3750 is half
    // of the first 7500, so half of the drop from 1 to 0.92 is gone, and 19000 gives the same as
    // 17499.
    for (const auto& [distance, efficiency] : std::vector<std::pair<float, float>>{
             {0, 1}, {3750, 0.96f}, {7500, 0.92f}, {13000, 0.72f}, {17499, 0.28f}, {19000, 0.28f}}) {
        EXPECT_NEAR(wear(tire, distance), efficiency, 0.01) << distance;
    }
    EXPECT_EQ(tire.tireDegradation, 0);

    // New ones count their way from 0, which the first step must not take for a way back.
    tire.SelectTire(m_rules, TireType::Medium, 3);
    EXPECT_NEAR(wear(tire, 0), 0.96, 1e-5);
    EXPECT_EQ(tire.tireDegradation, 1);
    EXPECT_LT(wear(tire, 4000), 0.96 * 0.98);
}

TEST_F(CarWearTest, PaceWeatherAndBoostWearTyres) {
    // Each call takes new tyres, so no case starts with the wear of the one before.
    const auto left = [&](DriverState mode, bool isBoosting, Weather weather, float management) {
        RacingTire tire(m_rules, TireType::Soft);
        tire.driverTyreManagement = management;
        tire.ComputeTireEFficiency(m_rules, 1750, mode, 1, isBoosting, weather, 0.02f);
        return 1 - tire.tireDegradation;
    };
    // Wear is the distance as a share of the last slope value, 1750 / 17500 = 0.1. Management
    // takes its share off, 0.1 * (1 - 0.2) = 0.08, while mode, boost and weather multiply, as in
    // 0.1 * 1.4 * 1.5 = 0.21.
    EXPECT_NEAR(left(DriverState::NEUTRAL, false, Weather::Sunny, 0), 0.1, 1e-4);
    EXPECT_NEAR(left(DriverState::NEUTRAL, false, Weather::Sunny, 0.2f), 0.08, 1e-4);
    EXPECT_NEAR(left(DriverState::TWO, true, Weather::Sunny, 0), 0.1 * 1.4 * 1.5, 1e-4);
    EXPECT_NEAR(left(DriverState::NEUTRAL, false, Weather::HeavyRain, 0), 0.14, 1e-4);
}

TEST_F(CarWearTest, ACarWithoutFuelBreaksDownAndRetiresOnce) {
    // At this speed the car still rolls, so it breaks down but can't retire yet. The second call
    // shows that a broken car isn't reported again.
    m_race->cars[0].velocity = {5, 0};
    m_race->progress[0].tireProgressDistance = 40000;
    ComputeFuel(*m_race);
    ComputeFuel(*m_race);
    EXPECT_TRUE(m_race->cars[0].broken);
    EXPECT_EQ(Count<OnCarBroken>(), 1);
    EXPECT_EQ(Count<OnCarRetired>(), 0);

    // Slow enough to count as standing, though not zero.
    m_race->cars[0].velocity = {0.5f, 0};
    ComputeFuel(*m_race);
    ComputeFuel(*m_race);
    EXPECT_TRUE(m_race->cars[0].retired);
    EXPECT_EQ(Count<OnCarBroken>(), 1);
    EXPECT_EQ(Count<OnCarRetired>(), 1);
    EXPECT_FALSE(m_race->cars[1].broken);
}

TEST_F(CarWearTest, SprintsTakeNoFuel) {
    m_race->rules.isSprint = true;
    m_race->progress[0].tireProgressDistance = 40000;
    ComputeFuel(*m_race);
    EXPECT_EQ(m_race->gas[0].currentAmount, 1);
}

TEST_F(CarWearTest, ReliabilityWearsInTheRaceAloneAndRecoversWhenSpared) {
    m_race->driveModes[1] = DriverState::MINUSTWO;
    m_race->reliability[1].currentValue = 50;
    m_race->state = RacingState::FREEPRACTICE;
    ComputeReliability(*m_race, 10);
    EXPECT_EQ(m_race->reliability[0].currentValue, 100);
    m_race->state = RacingState::RACE;
    ComputeReliability(*m_race, 10);
    // Its own reliability of 50 brings half of what a car can save at best.
    const float saved = m_rules.race.ReliabilityCrashMaxRatio / 2;
    ASSERT_GT(saved, 0);
    EXPECT_NEAR(m_race->reliability[0].currentValue, 100 - m_rules.driveModes[2].ReliabilityModifier * 10 * (1 - saved),
                1e-4);
    // The sign before `saved` is opposite to the one above: with a negative modifier this is a
    // gain, which the saving enlarges, whereas it cuts a loss.
    EXPECT_NEAR(m_race->reliability[1].currentValue, 50 - m_rules.driveModes[0].ReliabilityModifier * 10 * (1 + saved),
                1e-4);

    m_race->rules.carsBreak = false;
    // Long enough to use up all that is left; the value stops at 0 instead of going below.
    ComputeReliability(*m_race, 1000);
    EXPECT_EQ(m_race->reliability[0].currentValue, 0);
    EXPECT_FALSE(m_race->cars[0].broken);
    m_race->rules.carsBreak = true;
    // The test never sets the car moving, so it breaks down and retires within this one call.
    ComputeReliability(*m_race, 1);
    EXPECT_TRUE(m_race->cars[0].broken);
    EXPECT_EQ(Count<OnCarRetired>(), 1);

    m_race->reliability[0].RestoreCarFlat(m_rules.tuning);
    EXPECT_EQ(m_race->reliability[0].currentValue, 25);
    EXPECT_FALSE(m_race->reliability[0].carBroken);
}

TEST(RacingBoost, ChainsChargesUpToItsLongestBoost) {
    RacingBoost boost(PushToPassModel{.Amount = 5, .ComboAmount = 3});
    boost.BoostTime = 4;
    // Three pushes take a charge each, 5 - 3 = 2, and the fourth is refused because ComboAmount
    // limits the chain. At 4 seconds each the chain lasts 12, so Run reports its end in the 13th
    // second.
    for (int push = 0; push < 4; ++push) boost.Push();
    EXPECT_EQ(boost.BoostCount, 2);
    EXPECT_EQ(boost.TotalBoostCount, 6);
    for (int second = 1; second <= 12; ++second) EXPECT_FALSE(boost.Run(1)) << second;
    EXPECT_TRUE(boost.Run(1));
    EXPECT_FALSE(boost.IsBoosting);
    boost.Push();
    EXPECT_EQ(boost.BoostCount, 1);

    boost.BoostCount = 5;
    // A car that already holds Amount charges can't be given another.
    EXPECT_FALSE(boost.GiveBoost(1));
    EXPECT_EQ(boost.BoostCount, 5);
}

} // namespace
} // namespace torvane
