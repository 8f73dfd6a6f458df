/*
 * Tests what drivers notice and do: contact between cars, passing, blocking, pit stops, tutorial
 * scripts and the choices of the opponents' teams. Some tests set up a single scene and call one
 * stage, such as ComputeAI or UpdateOrders, so that nothing else interferes; others run the whole
 * simulator up to a time limit and then read the events. DriversTest offers the scene of two cars
 * on a straight and a filter for events. OpponentsTest adds a team for cars 2 and 3 whose random
 * choices are made certain.
 */
#include "engine/base/Trigonometry.h"
#include "race/sim/CollisionBox.h"
#include "race/sim/Decisions.h"
#include "race/sim/Driving.h"
#include "race/sim/PitStops.h"
#include "race/sim/PitVolumes.h"
#include "race/sim/SimulationFixture.h"
#include "race/sim/StintCombinations.h"
#include "race/sim/TutorialInstructions.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

TEST(CollisionBox, TouchesWhatItReaches) {
    const CollisionBox car{{10, 10}, {1, 0}, {1.5f, 3.5f}};
    for (const auto& [place, ahead, isHit] : std::vector<std::tuple<Vector2, Vector2, bool>>{
             {{10, 13}, {1, 0}, true},
             {{10, 13.1f}, {1, 0}, false},
             {{17, 10}, {1, 0}, true},
             {{17.1f, 10}, {1, 0}, false},
             {{14.9f, 10}, {0, 1}, true},
             {{15.1f, 10}, {0, 1}, false},
             // Its corner lies within the other's reach along both axes of the car, but not along its own.
             {{15.5f, 13.5f}, {0.7071f, -0.7071f}, false}}) {
        // Half sizes add up: side by side the cars touch up to 1.5 + 1.5 = 3, in line up to 7, and
        // at a right angle up to 5. In the last case the middles lie about 6.36 apart across the
        // turned car, while the boxes reach only 1.5 + 3.54 there, so this one axis parts them.
        EXPECT_EQ(car.Collides({place, ahead, {1.5f, 3.5f}}), isHit) << place.x << ' ' << place.y;
    }
}

TEST(PitVolume, NoticesWhoeverComesIn) {
    const PitVolume volume{{100, 50}, {4, 1}, 0};
    for (const auto& [from, to, enters] :
         std::vector<std::tuple<Vector2, Vector2, bool>>{{{100, 40}, {100, 49.5f}, true},
                                                         {{100, 40}, {100, 60}, true},
                                                         {{100, 49.5f}, {100, 60}, false},
                                                         {{100, 40}, {100, 48.5f}, false},
                                                         {{105, 40}, {105, 60}, false}}) {
        // What counts is the step that begins outside and ends inside or beyond. A fast car that
        // jumps from 40 to 60 is therefore still noticed, while one that starts inside at 49.5
        // isn't noticed a second time on its way out.
        EXPECT_EQ(EntersVolume(volume, from, to), enters) << from.y << " to " << to.y;
    }
}

class DriversTest : public testing::Test {
protected:
    explicit DriversTest(int carCount = 4, int lapNb = 5)
        : m_race(MakeRace(SimulationContent(), 17, carCount, lapNb)) {}

    // Both on a straight, one behind the other.
    void Follow(int car, int front, float gap, float speed, float frontSpeed) {
        const SamplingPoint& point = m_race->track->Line(1).m_samplingPoints[30];
        const Vector2 ahead = GroundOf(point.direction);
        const float angle = Atan2(ahead.y, ahead.x);
        const auto place = [&](int index, float distance, float pace) {
            RacingCar& placed = m_race->cars[index];
            placed.position = GroundOf(point.position) + ahead * distance;
            // The collision boxes take their direction from the angle, so it has to agree with the
            // velocity.
            placed.angle = angle;
            placed.velocity = ahead * pace;
        };
        place(car, 0, speed);
        place(front, gap, frontSpeed);
        m_race->driving[car].offset = m_race->driving[front].offset = 0;
        // Comes last because it fills the triggers from the places, angles and speeds set above.
        // It also resets them, so a test that wants a trigger of its own must set it after Follow.
        ComputeCollisions(*m_race);
    }
    template <class Event>
    std::vector<Event> All() const {
        // Copies, in the order in which they happened, so they stay valid when a test replaces the
        // event list.
        std::vector<Event> found;
        for (const RaceEvent& event : m_race->events) {
            if (const auto* match = std::get_if<Event>(&event)) found.push_back(*match);
        }
        return found;
    }

    std::unique_ptr<Race> m_race;
};

TEST_F(DriversTest, WaitBehindASlowerCarAndThenPassIt) {
    m_race->playerCars = {0, -1};
    Follow(0, 1, 12, 60, 50);
    ASSERT_EQ(m_race->driving[0].frontTrigger, 1);
    CarDriving& driver = m_race->driving[0];
    float waited = 0;
    // Ends when the driver begins to pull out. The limit of 5 seconds keeps a driver who never
    // does from hanging the test; the check of the time then fails instead.
    for (; driver.offset == 0 && waited < 5; waited += RaceSimulator::STEP) ComputeAI(*m_race, RaceSimulator::STEP);
    EXPECT_NEAR(waited, 2 * driver.overtakeDecisionTime, 0.05f);
    ASSERT_FALSE(All<OnShouldHighlightBoost>().empty()) << "the player is told that a boost would help";
    EXPECT_TRUE(All<OnShouldHighlightBoost>().front().highlight);
    for (int i = 0; i < 25; ++i) ComputeAI(*m_race, RaceSimulator::STEP);
    EXPECT_NEAR(std::abs(driver.offset - m_race->driving[1].offset), 4, 0.3f);
}

TEST_F(DriversTest, SwerveBeforeAMuchSlowerCar) {
    Follow(0, 1, 12, 80, 20);
    // A single step has to be enough here: the car ahead is slower by 60, not by 10 as in the test
    // above, so there is no time to wait for a decision.
    ComputeAI(*m_race, RaceSimulator::STEP);
    EXPECT_NEAR(std::abs(m_race->driving[0].offset), 2, 0.01f);
}

TEST_F(DriversTest, BlockAttackersButNeverThePlayer) {
    for (const int player : {-1, 1}) {
        m_race->playerCars = {player, -1};
        Follow(1, 0, 7, 60, 50);
        // Follow puts the attacker straight behind, outside the rear right area, so the trigger is
        // set by hand. The attacker's offset of 2 also has to come after Follow, which sets both
        // offsets to 0. Without a player the driver moves from 0 to 1, towards the attacker;
        // against the player he stays at 0.
        m_race->driving[0].rearRightTrigger = 1;
        m_race->driving[0].rearTriggerDeltaCumul = 3;
        m_race->driving[1].offset = 2;
        ComputeAI(*m_race, RaceSimulator::STEP);
        EXPECT_EQ(m_race->driving[0].offset, player == 1 ? 0 : 1);
    }
}

TEST_F(DriversTest, StopBesideTheRoadWhenTheirCarIsLost) {
    m_race->driving[0].offset = -1;
    m_race->reliability[0].carBroken = true;
    ComputeAI(*m_race, RaceSimulator::STEP);
    // The offset was negative before, so he leaves the road on the side where he already is.
    EXPECT_EQ(m_race->driving[0].offset, -RacingTrackService::SECURITY_DISTANCE);
    EXPECT_EQ(m_race->cars[0].throttle, 0);
}

TEST_F(DriversTest, NeverTakeALostCarIntoThePits) {
    m_race->cars[0].broken = true;
    // Car 2 gets the same order as the broken car. Its entry proves that the time is long enough,
    // so that the absence of car 0 means something.
    for (const int car : {0, 2}) OnSwitchPitStop(*m_race, car, true);
    while (m_race->time < 60) RaceSimulator(*m_race).Update();
    ASSERT_EQ(All<OnEnteredPitStop>().size(), 1);
    EXPECT_EQ(All<OnEnteredPitStop>().front().indexCar, 2);
}

TEST_F(DriversTest, NeverMakeEachOtherSpinFaster) {
    constexpr float kSpin = 3;
    // A gap of 3 is less than the 7 of a car's length, so the two boxes overlap and the contact is
    // felt from the first step.
    Follow(1, 0, 3, 60, 60);
    ASSERT_EQ(m_race->driving[1].carTrigger, 0);
    for (const int car : {0, 1}) m_race->cars[car].angularVelocity = kSpin;
    for (int i = 0; i < 25; ++i) ComputeAI(*m_race, RaceSimulator::STEP);
    EXPECT_LE(m_race->cars[1].angularVelocity, kSpin);
}

TEST_F(DriversTest, NeverWaitForWhomTheyHoldUp) {
    const float lap = m_race->track->Length(1);
    // On the road car 0 is 3 behind car 1, yet in the race it is ahead, once by a whole lap and
    // once by 1. It has to slow down to the speed of car 1, and car 1 must not brake for a rival
    // that is ahead only in the race, or both would come to a halt.
    for (const auto& [lead, speed] : {std::pair(lap, 50.0f), std::pair(1.0f, 8.0f)}) {
        m_race->progress[0].carProgressDistance = m_race->progress[1].carProgressDistance + lead;
        Follow(0, 1, 3, speed + 1, speed);
        for (int i = 0; i < 25; ++i) ComputeAI(*m_race, RaceSimulator::STEP);
        for (const int car : {0, 1}) EXPECT_NEAR(Length(m_race->cars[car].velocity), speed, 0.1f) << car;
    }
}

TEST_F(DriversTest, StopOneAfterTheOtherAndComeBackOnNewTires) {
    for (const int car : {0, 1}) {
        OnSwitchPitStop(*m_race, car, true);
        OnSwitchedTire(*m_race, car, TireType::Medium);
    }
    while (m_race->time < 120) RaceSimulator(*m_race).Update();
    EXPECT_EQ(All<OnEnteredPitStop>().size(), 2);
    EXPECT_EQ(All<OnCarIsWaiting>().size(), 1) << "the box holds one car";
    EXPECT_EQ(All<OnLeftPitStop>().size(), 2);
    for (const int car : {0, 1}) {
        EXPECT_EQ(m_race->tires[car].Type, TireType::Medium);
        EXPECT_THAT(m_race->orders[car].racingTiresUsed, ElementsAre(TireType::Soft, TireType::Medium));
        EXPECT_EQ(m_race->progress[car].racingLine, 1);
        EXPECT_TRUE(m_race->cars[car].driving);
    }
    // Car numbers that add up to 1 can only be 0 and 1, so the two that stopped hold the last two
    // places in either order.
    EXPECT_EQ(m_race->ranking.aiPosition[2] + m_race->ranking.aiPosition[3], 1) << "a stop costs time";
}

TEST_F(DriversTest, StopAfterTheLapInWhichTheyCameIn) {
    // A reference, so the checks below see the orders as they change.
    const CarOrders& orders = m_race->orders[0];
    OnSwitchPitStop(*m_race, 0, true);
    while (!m_race->cars[0].pitstop && m_race->time < 120) RaceSimulator(*m_race).Update();
    // Their box lies behind the line.
    ++m_race->progress[0].currentLapNb;
    while (!orders.stoppedAtPitStop && m_race->time < 120) RaceSimulator(*m_race).Update();
    // The first tyres are noted with lap -1. The second set is noted with lap 0, in which the car
    // came in, although its lap number was raised before it reached the box.
    EXPECT_THAT(orders.racingTiresUsedLap, ElementsAre(-1, 0));
}

TEST_F(DriversTest, PullOutWhenNobodyComesBy) {
    const int car = 2;
    OnSwitchPitStop(*m_race, car, true);
    while (!m_race->orders[car].stoppedAtPitStop && m_race->time < 120) RaceSimulator(*m_race).Update();
    ASSERT_TRUE(m_race->orders[car].stoppedAtPitStop);
    const auto leavesWhileOneIsAtBox = [&](size_t box) {
        // Only UpdateOrders runs in this loop, so car 0 stays where it is put and the waiting
        // driver judges the same scene for 5 seconds.
        m_race->orders[0].stoppedAtPitStop = true;
        m_race->cars[0].position = GroundOf(m_race->track->Pits().garages[box].stopPoint.position);
        for (float time = 0; time < 5; time += RaceSimulator::STEP) UpdateOrders(*m_race, car, RaceSimulator::STEP);
        return m_race->cars[car].driving;
    };
    // This case has to come first: once the car has pulled out, `driving` would stay true and the
    // check would prove nothing. Box 0 lies before the box of car 2 on the way through the pits,
    // and box 2 behind it.
    EXPECT_FALSE(leavesWhileOneIsAtBox(0)) << "he is coming";
    EXPECT_TRUE(leavesWhileOneIsAtBox(2)) << "he has passed";
}

TEST_F(DriversTest, NeverStopInTheLastLap) {
    // Laps count from 0, so this is the last one. The run lasts as long as the one in which car 2
    // does reach the pits.
    for (CarProgress& car : m_race->progress) car.currentLapNb = m_race->LapNb - 1;
    OnSwitchPitStop(*m_race, 0, true);
    while (m_race->time < 60) RaceSimulator(*m_race).Update();
    EXPECT_THAT(All<OnEnteredPitStop>(), IsEmpty());
}

TEST_F(DriversTest, FollowTheirScriptWherePointsAreSkipped) {
    auto instructions = std::make_shared<TutorialInstructions>();
    // An instruction holds its kind, the point on the line, the lap and a value. The first is due
    // at point 120 of lap 0, the second at point 130 of lap 1.
    instructions->aiInstructions = {
        {.m_instructions = {{InstructionType::switchDriveMode, 120, 0, 4}, {InstructionType::switchTire, 130, 1, 1}}},
        {.m_instructions = {{InstructionType::Pitstop, 0, 0, 0}}, .regularAI = true}};
    TutorialScript script(instructions);
    const auto reach = [&](int lap, int point) {
        m_race->progress[0].currentLapNb = lap;
        m_race->progress[0].currentIndexOnRacingLine = point;
        script.UpdateTutoInstructions(*m_race);
    };
    reach(0, 119);
    EXPECT_FALSE(m_race->orders[0].driveMode.waits);
    reach(0, 122);
    // Point 120 itself is never seen, as the car goes from 119 to 122, so the script must act on
    // the first point at or beyond it. The exchange clears the flag, so that a second order at 123
    // would show.
    EXPECT_TRUE(std::exchange(m_race->orders[0].driveMode.waits, false));
    reach(0, 123);
    EXPECT_FALSE(m_race->orders[0].driveMode.waits) << "given once";
    reach(1, 500);
    // The value 1 stands for Medium, which is 2 as a TireType.
    EXPECT_EQ(m_race->orders[0].tireChosen, TireType::Medium);
    EXPECT_FALSE(m_race->orders[1].pitStop.waits) << "this one decides for himself";
}

class OpponentsTest : public DriversTest {
protected:
    OpponentsTest() {
        m_race->AIEntities = {{.carIndexes = {2, 3}, .driveModeLevel = 2, .boostLevel = 2}};
        // One chance in one, so each draw succeeds and the tests depend on the rules alone.
        m_race->rules.race.BoostMaxProba = m_race->rules.race.PushMaxProba = {1, 1, 1};
    }
    void ReachSector(int car, int position) {
        // The gap has grown from 1 to 2 outside a curve, which is what a team needs to want a
        // boost. The old events are dropped, so only this one is heard.
        m_race->events = {
            OnReachedCarGapSector{.indexCar = car, .position = position, .carGap = 2, .previousCarGap = 1}};
        UpdateOpponents(*m_race, 0);
    }
};

TEST_F(OpponentsTest, AttackUnlessTheyLeadOrMustSave) {
    PrepareOpponents(*m_race);
    const DelayedOrder<DriverState>& order = m_race->orders[2].driveMode;
    ReachSector(2, 1);
    EXPECT_TRUE(order.waits);
    EXPECT_EQ(order.value, DriverState::TWO);
    EXPECT_TRUE(m_race->orders[2].boost.waits);

    // Orders only wait here, as no simulator carries them out, so the mode has to be set by hand.
    // It stays TWO for both checks below, which makes each of them a real change.
    m_race->driveModes[2] = DriverState::TWO;
    ReachSector(2, 0);
    EXPECT_EQ(order.value, DriverState::NEUTRAL);
    m_race->tires[2].tireDegradation = 0.2f;
    ReachSector(2, 3);
    EXPECT_EQ(order.value, DriverState::MINUSTWO);
}

TEST_F(OpponentsTest, SpendTheirBoostsLapByLapAndAllInTheLastOne) {
    PrepareOpponents(*m_race);
    // The allowance is 2 a lap, so the third sector finds nothing left and must not take the count
    // below 0.
    for (int i = 0; i < 3; ++i) ReachSector(2, 1);
    EXPECT_EQ(m_race->AIEntities[0].boostCount[0], 0);
    // Lap 1 brings back the usual 2. Lap 4 is the last of 5, so the count becomes 3, all the
    // charges that the car holds.
    for (const auto& [lap, count] : {std::pair(1, 2), std::pair(4, 3)}) {
        m_race->events = {OnLapDone{2, lap}};
        UpdateOpponents(*m_race, 0);
        EXPECT_EQ(m_race->AIEntities[0].boostCount[0], count) << lap;
    }
}

TEST_F(OpponentsTest, StopAsPlannedAndWhenTheFuelRunsOut) {
    m_race->AIEntities[0].myTireStrats = {StintPlan{2, -1, 1, -1, -1}, StintPlan{1, -1, -1, -1, -1}};
    // Plenty of fuel, so that at first only the plan can call a car in.
    m_race->gas[2].lapRemaining = m_race->gas[3].lapRemaining = 9;
    PrepareOpponents(*m_race);
    EXPECT_EQ(m_race->tires[2].Type, TireType::Medium);
    // Starting behind the last event means that none is heard, which leaves only the look at the
    // end of lap 0. The plan has -1 for lap 1, so no stop follows.
    UpdateOpponents(*m_race, m_race->events.size());
    EXPECT_FALSE(m_race->orders[2].pitStop.waits);
    // The car begins lap 1, and entry 2 of its plan asks for tyre 1, Soft.
    m_race->events = {OnLapDone{2, 1}};
    UpdateOpponents(*m_race, 0);
    EXPECT_TRUE(m_race->orders[2].pitStop.waits);
    EXPECT_EQ(m_race->orders[2].tireChosen, TireType::Soft);

    m_race->gas[3].lapRemaining = 0.5f;
    for (int i = 0; i < 2; ++i) UpdateOpponents(*m_race, m_race->events.size());
    // The list still holds the planned stop of car 2 from above, so the two updates with low fuel
    // have added just one.
    EXPECT_EQ(All<OnMustPitStopAI>().size(), 2) << "one emergency for each visit";
    EXPECT_TRUE(m_race->orders[3].pitStop.waits);
    m_race->cars[3].pitstop = true;
    m_race->events = {OnPitStopGarageEnter{3}};
    // Hearing the garage event clears the emergency flag while the fuel is still low. Being in the
    // pits is then all that keeps the team from calling the car in again.
    for (int i = 0; i < 2; ++i) UpdateOpponents(*m_race, 0);
    EXPECT_TRUE(All<OnMustPitStopAI>().empty()) << "it isn't refuelled yet";
    m_race->gas[3].FillGas();
    m_race->cars[3].pitstop = false;
    // The same event is heard once more and the flag is clear, so now the full tank alone prevents
    // another stop.
    UpdateOpponents(*m_race, 0);
    EXPECT_TRUE(All<OnMustPitStopAI>().empty()) << "it leaves with the fuel for more laps";
}

} // namespace
} // namespace torvane
