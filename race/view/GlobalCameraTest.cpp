/*
 * Checks the view from above against a small set of cameras and the fixture's cars. Taps and race
 * events go in; the camera's culling mask, its CameraBrain and its distance from the car show what
 * came of them. A double tap opens nothing until the grid camera is turned off, so the tests that
 * tap send that event first.
 */
#include "engine/scene/view/CameraBrain.h"
#include "race/view/GlobalCamera.h"
#include "race/view/RaceViewFixture.h"
#include "race/view/RacingCamera.h"

namespace torvane {
namespace {

class TopView : public RaceViewFixture {
protected:
    TopView() {
        m_camera = &Copy(Template("Cameras", R"(
            <Object name="Cameras">
                <Camera name="Racing"><CameraBrain/><RacingCamera rig="Rig"/></Camera>
                <OrbitalCamera name="Rig"/>
                <GlobalCamera name="Global" overhead="Overhead" racingCamera="Racing"/>
                <Camera name="Overhead" active="false"/>
            </Object>)"))
                        .GetBelow<Camera>()
                        ->Object();
        Tell(OnFreePracticeStateBegin{});
        m_model.race.state = RacingState::RACE;
        System<RacingCamera>().SwitchCameraTarget(0);
    }
    // Open means that the camera draws this one layer and nothing else.
    bool IsShown() const { return m_camera->Get<Camera>()->cullingMask == 1u << GlobalCamera::kLayer; }

    SceneObject* m_camera;
    static void DoubleTapped(bool value) { System<GlobalCamera>().DoubleTapped(value); }
};

TEST_F(TopView, OpensOnceTheGridIsOver) {
    const uint32_t mask = m_camera->Get<Camera>()->cullingMask;
    DoubleTapped(true);
    EXPECT_FALSE(IsShown());

    Tell(OnTurnOffGridCam{});
    DoubleTapped(true);
    EXPECT_TRUE(IsShown());
    EXPECT_FALSE(m_camera->Get<CameraBrain>()->IsEnabled());

    // Opening twice mustn't replace the remembered mask: a single closing has to bring back the
    // one from before the first opening.
    DoubleTapped(true);
    DoubleTapped(false);
    EXPECT_EQ(m_camera->Get<Camera>()->cullingMask, mask);
    EXPECT_TRUE(m_camera->Get<CameraBrain>()->IsEnabled());
}

TEST_F(TopView, StaysWithTheCarUntilItIsPushedAway) {
    Tell(OnTurnOffGridCam{});
    DoubleTapped(true);
    SceneObject& car = *m_cars->CarObject(0);
    // Measured along the ground, so the camera's height above the car doesn't count.
    const auto distance = [&] {
        const Vector3 way = m_camera->WorldPose().position - car.WorldPose().position;
        return std::hypot(way.x, way.z);
    };
    m_world.AdvanceFor(1);
    EXPECT_LT(distance(), 1);

    // A drag of 100 to the left in two short steps. Half a second later the push still shows; 3
    // seconds more bring the camera back.
    m_world.input.Press({500, 500});
    m_world.Advance(0.02);
    m_world.input.Move({400, 500});
    m_world.Advance(0.02);
    m_world.input.Release({400, 500});
    m_world.AdvanceFor(0.5);
    EXPECT_GT(distance(), 20);
    m_world.AdvanceFor(3);
    EXPECT_LT(distance(), 1);
}

TEST_F(TopView, ClosesForTheLastFinish) {
    Tell(OnTurnOffGridCam{});
    DoubleTapped(true);
    // Car 0's event alone closes nothing; car 1's does, once car 0 is marked as being in its last
    // metres.
    Tell(OnLastMetersReached{0});
    EXPECT_TRUE(IsShown());
    m_model.race.progress[0].lastMeters = true;
    Tell(OnLastMetersReached{1});
    EXPECT_FALSE(IsShown());
}

TEST_F(TopView, StaffSeeThePlaceItself) {
    GlobalCamera& camera = System<GlobalCamera>();
    camera.DisplayGlobal(true);
    EXPECT_TRUE(camera.overhead->IsActive());
    EXPECT_FALSE(camera.racingCamera->IsActive());
    camera.DisplayGlobal(false);
    EXPECT_TRUE(camera.racingCamera->IsActive());
}

} // namespace
} // namespace torvane
