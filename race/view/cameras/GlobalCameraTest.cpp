/*
 * Runs the view from above in a small scene with a racing camera, its rig and an overhead camera,
 * over the fixture's model of a race. The constructor starts the practice, sets the race's state
 * and lets the rig follow car 0. A double tap only counts after OnTurnOffGridCam, so the tests
 * that tap the view open tell that event first. They then read the result from the racing camera
 * itself: its mask, its pose, or where it projects the road.
 */
#include "engine/scene/view/CameraBrain.h"
#include "engine/ui/Canvas.h"
#include "race/view/RaceViewFixture.h"
#include "race/view/cameras/GlobalCamera.h"
#include "race/view/cameras/RacingCamera.h"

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
    // Equality, not a test of one bit: a mask that shows layer 30 together with the race's other
    // layers counts as closed.
    bool IsShown() const { return m_camera->Get<Camera>()->cullingMask == 1u << GlobalCamera::kLayer; }

    // The object of the camera "Racing", which also carries the CameraBrain; "Overhead" is reached
    // through GlobalCamera instead.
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
    // The open view moves this same object, so the brain has to be off meanwhile.
    EXPECT_FALSE(m_camera->Get<CameraBrain>()->IsEnabled());

    // Two taps that both toggled would leave the view open again; it has to end closed, with the
    // old mask back.
    DoubleTapped(true);
    DoubleTapped(false);
    EXPECT_EQ(m_camera->Get<Camera>()->cullingMask, mask);
    EXPECT_TRUE(m_camera->Get<CameraBrain>()->IsEnabled());
}

TEST_F(TopView, ShowsTheWholeCircuitBetweenThePanels) {
    // Units by which the lean towards the car may push the road under a panel: with a left panel
    // of 90, a point at 61 passes and one at 60 fails.
    constexpr float kLean = 30;
    GlobalCamera& above = System<GlobalCamera>();
    above.portraitPanels = {90, 600, 150, 400};
    above.portraitPanelsBesidePicture = {90, 600, 450, 100};
    above.landscapePanels = {400, 300, 200, 100};
    above.landscapeTabletPanels = {700, 100, 600, 200};
    Tell(OnTurnOffGridCam{});
    DoubleTapped(true);
    const Camera& camera = *m_camera->Get<Camera>();
    for (const auto& [size, panels] :
         std::vector<std::pair<Vector2, Edges>>{{{720, 1280}, above.portraitPanels},
                                                {{720, 1680}, above.portraitPanels},
                                                {{1200, 1600}, above.portraitPanelsBesidePicture},
                                                {{1280, 720}, above.landscapePanels},
                                                {{1600, 1200}, above.landscapeTabletPanels}}) {
        // The second after the new size lets the view settle before the points are measured.
        m_world.screen.Resize(size);
        m_world.AdvanceFor(1);
        const Vector2 units = size / Canvas::UnitScale();
        for (const SamplingPoint& point : m_model.race.track->Line(1).m_samplingPoints) {
            const Vector3 pixel = camera.WorldToScreen({point.position.x, 0, point.position.y});
            const Vector2 place = Vector2{pixel.x, pixel.y} / Canvas::UnitScale();
            EXPECT_GT(place.x, panels.left - kLean);
            EXPECT_LT(place.x, units.x - panels.right + kLean);
            EXPECT_GT(place.y, panels.bottom - kLean);
            EXPECT_LT(place.y, units.y - panels.top + kLean);
        }
    }
}

TEST_F(TopView, LeansTowardsTheCarUntilItIsPushedAway) {
    Tell(OnTurnOffGridCam{});
    DoubleTapped(true);
    m_world.AdvanceFor(1);
    const Vector3 leaning = m_camera->WorldPose().position;
    const auto distance = [&] { return Length(m_camera->WorldPose().position - leaning); };

    m_world.input.Press({500, 500});
    m_world.Advance(0.02);
    m_world.input.Move({400, 500});
    m_world.Advance(0.02);
    m_world.input.Release({400, 500});
    m_world.AdvanceFor(0.5);
    // The push has to hold for half a second after the finger has left, and be gone three seconds
    // later.
    EXPECT_GT(distance(), 3);
    m_world.AdvanceFor(3);
    EXPECT_LT(distance(), 1);
}

TEST_F(TopView, ClosesForTheLastFinish) {
    Tell(OnTurnOffGridCam{});
    DoubleTapped(true);
    Tell(OnLastMetersReached{0});
    EXPECT_TRUE(IsShown());
    // Car 0's own event has left the view open; it takes this mark in the model as well before car
    // 1's event closes it.
    m_model.race.progress[0].lastMeters = true;
    Tell(OnLastMetersReached{1});
    EXPECT_FALSE(IsShown());
}

// Here the two camera objects swap their activity, whereas a double tap keeps the racing camera
// and changes its mask.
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
