/*
 * Plays a finger on the screen against the racing camera and reads turn, zoom and field of view
 * from it and its rig. Frame is the clock of these tests: it advances the world, which delivers
 * the touches, and then updates the camera. Tests that only wait for delayed calls advance the
 * world alone. The last test steps a SwitchCamera through its places.
 */
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "race/view/RaceViewFixture.h"
#include "race/view/cameras/RacingCamera.h"
#include "race/view/cameras/SwitchCamera.h"

namespace torvane {
namespace {

class CarCamera : public RaceViewFixture {
protected:
    CarCamera() {
        m_world.screen.Resize({1126, 2000});
        Copy(Template("Cameras", R"(
            <Object name="Cameras">
                <Camera name="Racing"><RacingCamera rig="Rig"/></Camera>
                <OrbitalCamera name="Rig"/>
                <Canvas name="Canvas"><Image name="Button" anchors="bottom" size="400 200"><Button/></Image></Canvas>
            </Object>)"));
        m_camera = &System<RacingCamera>();
        m_camera->SwitchCameraTarget(0);
        Frame();
    }
    // The touches must arrive before UpdateCamera, which tells a moving finger from a resting one
    // by them.
    void Frame() {
        m_world.Advance(0.02);
        m_camera->UpdateCamera(0.02f);
    }
    // Leaves the finger down, so that a test can let it rest before Release.
    void Swipe(Vector2 from, Vector2 step) {
        m_world.input.Press(from);
        Frame();
        for (int i = 1; i <= 5; ++i) {
            m_world.input.Move(from + step * static_cast<float>(i));
            Frame();
        }
    }
    void Release() {
        m_world.input.Release(m_world.input.PointerPosition());
        Frame();
    }

    RacingCamera* m_camera = nullptr;
};

TEST_F(CarCamera, TurnsOrZoomsWithASwipe) {
    const float& turn = m_camera->rig->horizontal;
    const float start = turn;
    const float distance = m_camera->distance;
    Swipe({500, 1000}, {40, 0});
    EXPECT_GT(turn, start + 50);
    EXPECT_EQ(m_camera->distance, distance);
    const float released = turn;
    Release();
    EXPECT_GT(turn, released) << "it turns on";

    // The turn has to run out first: an inertia of 2 loses a tenth in each frame and drops below
    // 0.001 after 73 of them.
    for (int i = 0; i < 100; ++i) Frame();
    const float turned = turn;
    Swipe({500, 1000}, {0, 40});
    EXPECT_GT(m_camera->distance, distance);
    EXPECT_EQ(turn, turned);
    Release();
    Swipe({500, 1000}, {-40, 0});
    // One frame without movement clears the inertia while the finger is still down.
    Frame();
    const float rested = turn;
    Release();
    EXPECT_EQ(turn, rested) << "the finger had stopped";
}

TEST_F(CarCamera, LeavesTouchesOnTheScreensControlsAlone) {
    const float start = m_camera->rig->horizontal;
    // Both swipes start on the button, at half the screen's width, and that start keeps them from
    // the camera.
    Swipe({563, 100}, {0, 60});
    Swipe({563, 100}, {60, 0});
    EXPECT_EQ(m_camera->rig->horizontal, start);
    EXPECT_EQ(m_camera->distance, 300);
}

TEST_F(CarCamera, OpensForABlinkWhenThePlayerWantsMoreSpeed) {
    const auto widest = [this](const OnPaceWanted& order) {
        const float before = m_camera->rig->fieldOfView;
        Tell(order);
        float most = 0;
        // One second, in which a push of 3 degrees rises and fades to about 0.002.
        for (int frame = 0; frame < 50; ++frame) {
            Frame();
            most = std::max(most, m_camera->rig->fieldOfView - before);
        }
        EXPECT_NEAR(m_camera->rig->fieldOfView, before, 0.1f);
        return most;
    };
    EXPECT_GT(widest({0, 2}), 2);
    EXPECT_LT(widest({0, -2}), 0.1f);
    EXPECT_LT(widest({1, 2}), 0.1f) << "he looks at the other car";
}

TEST_F(CarCamera, ComesNearForAMomentUnlessThePlayerZooms) {
    m_camera->Focus(0, 1);
    EXPECT_EQ(m_camera->distance, m_camera->minDistance);
    m_world.AdvanceFor(0.5);
    // The first focus is still pending, so 300 stays the distance to return to, and its call is
    // cancelled. The new one ends at 1.5 seconds: at 1.4 the distance is still 1500.5, at 1.6 it
    // is 300.
    m_camera->Focus(0.5f, 1);
    m_world.AdvanceFor(0.9);
    EXPECT_GT(m_camera->distance, 300) << "another one has its own time";
    m_world.AdvanceFor(0.2);
    EXPECT_EQ(m_camera->distance, 300);

    m_camera->Focus(0, 1);
    // The swipe changes the distance, so the pending return no longer finds the focused value and
    // leaves it alone.
    Swipe({500, 1000}, {0, 40});
    const float chosen = m_camera->distance;
    m_world.AdvanceFor(1.1);
    EXPECT_EQ(m_camera->distance, chosen);
}

TEST_F(CarCamera, StaffStepAnotherOneThroughItsPlaces) {
    SceneObject& object = Copy(Template("Places", R"(
        <Camera name="Eye"><SwitchCamera camera="Eye" cameraPositions="Places"/>
            <Object name="Places"><Object name="A" position="1 0 0"/><Object name="B" position="2 0 0"/></Object>
        </Camera>)"));
    // The first switch goes to B, as if the camera had stood at A, and after the last place it
    // starts again.
    for (const float x : {2.0f, 1.0f, 2.0f}) {
        object.Get<SwitchCamera>()->Switch();
        EXPECT_EQ(object.WorldPose().position.x, x);
    }
}

} // namespace
} // namespace torvane
