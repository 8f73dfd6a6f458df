/*
 * Checks which of SceneryCamera's shots holds the picture as race events arrive. The fixture sets
 * up a small scene with a CameraBrain, the car's own rig and the scripted shots. The tests then
 * tell events, let the world's time run and read the live camera's name, its targets or the car
 * that is shown. The order of events matters, because the shots remember where a car is and for
 * how long its finish still lasts.
 */
#include "core/events/ScreenEvents.h"
#include "engine/scene/view/CameraBrain.h"
#include "engine/ui/SceneTouches.h"
#include "race/view/RaceViewFixture.h"
#include "race/view/cameras/GlobalCamera.h"
#include "race/view/cameras/RacingCamera.h"
#include "race/view/cameras/SceneryCamera.h"

namespace torvane {
namespace {

class SceneryShots : public RaceViewFixture {
protected:
    SceneryShots() {
        // With a blend time of 0 the brain cuts from one camera to the next, so a single step is
        // enough before a test reads the live one.
        m_brain = Copy(Template("Cameras", R"(
            <Object name="Cameras">
                <Camera name="Racing"><CameraBrain blendTime="0"/><RacingCamera rig="Rig"/></Camera>
                <OrbitalCamera name="Rig"/>
                <SceneryCamera name="SceneryCamera"><Timeline clip="Prefabs/Race/GridCar"/></SceneryCamera>
            </Object>)"))
                      .GetBelow<CameraBrain>();
        Tell(OnFreePracticeStateBegin{});
        m_model.race.state = RacingState::RACE;
        System<RacingCamera>().SwitchCameraTarget(0);
    }
    // The name of the shot that holds the picture.
    std::string Live() {
        // The brain needs a step to react to what was told, so asking for the name also moves the
        // race's time on by 0.02 seconds.
        m_world.Advance(0.02);
        return m_brain->Live()->Object().Name();
    }

    CameraBrain* m_brain = nullptr;
};

TEST_F(SceneryShots, FollowTheCarThroughThePits) {
    EXPECT_EQ(Live(), "Rig");
    Tell(OnPitLaneEnterTrigger{1});
    EXPECT_EQ(Live(), "Rig") << "the player looks at his other car";
    Tell(OnTargetSwitch{1});
    EXPECT_EQ(Live(), "Pits");
    EXPECT_TRUE(m_brain->Live()->lookAt == m_cars->CarObject(1));
    Tell(OnPitstopPointTrigger{1, 0});
    EXPECT_EQ(Live(), "Pits");
    Tell(OnTargetSwitch{0});
    EXPECT_EQ(Live(), "Rig");
    Tell(OnPitLaneEnterTrigger{0});
    EXPECT_EQ(Live(), "Pits");
    EXPECT_TRUE(m_brain->Live()->follow == m_cars->CarObject(0)) << "he waits behind his team mate";
    Tell(OnPitstopPointTrigger{0, 0});
    // Called for its step alone; the name is of no interest here.
    Live();
    // In the box the shot lets go of the car, while on the way there it followed it.
    EXPECT_FALSE(m_brain->Live()->follow);
    // Car 1 went to its box before the player looked away; its place was kept, so its exit goes on
    // from there.
    Tell(OnTargetSwitch{1});
    Tell(OnGarageExitTrigger{1, 0});
    EXPECT_EQ(Live(), "Pits");
    Tell(OnPitLaneCamExitTrigger{1});
    EXPECT_EQ(Live(), "Rig");
}

TEST_F(SceneryShots, BothCarsHaveTheirOwnFinish) {
    Tell(OnLastMetersReached{0});
    EXPECT_EQ(Live(), "Finish");
    m_world.AdvanceFor(3);
    Tell(OnLastMetersReached{1});
    EXPECT_EQ(Live(), "Finish");
    EXPECT_TRUE(m_brain->Live()->lookAt == m_cars->CarObject(0)) << "the player looks at this one";
    Tell(OnTargetSwitch{1});
    EXPECT_TRUE(m_brain->Live()->lookAt == m_cars->CarObject(1));
    // Car 0's finish began about seven seconds ago and is over; car 1's began about four seconds
    // ago and still holds the picture.
    m_world.AdvanceFor(4);
    EXPECT_EQ(Live(), "Finish") << "only the first one's time is over";
    m_world.AdvanceFor(3);
    EXPECT_EQ(Live(), "Rig");
}

TEST_F(SceneryShots, TheSecondCarsFinishFollowsTheFirstOnesAtOnce) {
    Tell(OnLastMetersReached{0});
    // Progression counts laps, so this car is 0.03 of a lap before the flag: 4.97 in a race of
    // five. Looking at it shows its finish even before its own event has come.
    m_model.race.progress[1].progression = static_cast<float>(m_model.race.LapNb) - 0.03f;
    Tell(OnTargetSwitch{1});
    EXPECT_EQ(Live(), "Finish");
    EXPECT_TRUE(m_brain->Live()->lookAt == m_cars->CarObject(1));
    Tell(OnLastMetersReached{1});
    m_model.isAtFlag = true;
    m_world.AdvanceFor(6.5);
    EXPECT_EQ(Live(), "Finish") << "the results are about to come";
}

TEST_F(SceneryShots, ATapLeadsOnToTheLights) {
    bool areLit = false;
    struct Listener : Tracked {
        // A local struct can't use the test's variables directly, so it writes through a pointer,
        // which must be set before the first event.
        bool* areLit;
        void Hear(const OnGridSequenceEnded&) { *areLit = true; }
    } listener;
    listener.areLit = &areLit;
    System<EventService>().AddListener(listener, &Listener::Hear);
    Tell(OnStartGrid{});
    m_world.AdvanceFor(0.04);
    // The sequence is still running after 0.04 seconds, so what ends it within the next 0.1 is the
    // tap and not its normal length.
    EXPECT_FALSE(areLit);
    System<SceneTouches>().tapped(SceneTouch{});
    m_world.AdvanceFor(0.1);
    EXPECT_TRUE(areLit);
}

TEST_F(SceneryShots, FromAboveTheOtherCarIsShownTooWhenSomethingHappensToIt) {
    Copy(Template("Above", R"(<GlobalCamera name="Global" overhead="Racing" racingCamera="Racing"/>)"));
    Tell(OnTurnOffGridCam{});
    System<GlobalCamera>().DoubleTapped(true);
    const SceneryCamera& shots = System<SceneryCamera>();
    Tell(OnPitLaneEnterTrigger{1});
    EXPECT_EQ(shots.ShownCar(), 1);
    // Both cars are in the pits now, and the one that the player looks at goes first.
    Tell(OnPitLaneEnterTrigger{0});
    EXPECT_EQ(shots.ShownCar(), 0) << "the player looks at this one";
    Tell(OnPitLaneCamExitTrigger{0});
    Tell(OnPitLaneCamExitTrigger{1});
    EXPECT_EQ(shots.ShownCar(), 0);
    Tell(OnLastMetersReached{1});
    EXPECT_EQ(shots.ShownCar(), 1);
    // Seven seconds outlast the finish, after which the view falls back to the player's own car.
    m_world.AdvanceFor(7);
    EXPECT_EQ(shots.ShownCar(), 0);
}

TEST_F(SceneryShots, LeadFromTheGridToTheRace) {
    int grids = 0;
    int starts = 0;
    struct Listener : Tracked {
        int* grids;
        int* starts;
        void HearGrid(const OnGridSequenceEnded&) { ++*grids; }
        void HearStart(const OnTurnOffGridCam&) { ++*starts; }
        void HearCut(const OnFadeToBlack&) { ++cuts; }
        int cuts = 0;
    } listener;
    listener.grids = &grids;
    listener.starts = &starts;
    System<EventService>().AddListener(listener, &Listener::HearGrid);
    System<EventService>().AddListener(listener, &Listener::HearStart);
    System<EventService>().AddListener(listener, &Listener::HearCut);

    Tell(OnStartGrid{});
    EXPECT_EQ(Live(), "GridCar");
    EXPECT_EQ(listener.cuts, 1);
    EXPECT_EQ(grids, 0);
    m_world.AdvanceFor(4);
    EXPECT_EQ(grids, 1);
    EXPECT_EQ(Live(), "GridCar") << "it stays for the lights";
    Tell(OnStartGridSwitch{3});
    EXPECT_EQ(Live(), "Rig");
    m_world.AdvanceFor(2.9);
    EXPECT_EQ(starts, 0);
    // With the step inside Live(), 2.92 seconds had passed at the last check and 3.12 have now, so
    // the start falls at the 3 that the event carried.
    m_world.AdvanceFor(0.2);
    EXPECT_EQ(starts, 1);

    Tell(OnLastMetersReached{0});
    EXPECT_EQ(Live(), "Finish");
}

} // namespace
} // namespace torvane
