/*
 * Drives the camera with simulated touches and reads the result from where it stands and what it
 * sees. The fixture puts a car at the origin and the camera six units in front of it, and the
 * expected angles follow from the component's default speeds and limits.
 */
#include "engine/scene/view/Camera.h"
#include "engine/scene/view/VirtualCamera.h"
#include "engine/ui/InterfaceFixture.h"
#include "garage/cars/MainViewCamera.h"

namespace torvane {
namespace {

class CarCamera : public InterfaceFixture {
protected:
    CarCamera() : camera(MakeCamera()) {
        camera.target = world.scenes.Active().Create("Car");
        // One frame goes by before the first touch, so that the camera can start and note the pose
        // that all turns are measured from.
        world.Advance(kFrame);
    }
    MainViewCamera& MakeCamera() {
        SceneObject& object = world.scenes.Active().Create("Camera");
        object.SetLocalPosition({0, 2, -6});
        object.Add<VirtualCamera>();
        object.Add<Camera>();
        return object.Add<MainViewCamera>();
    }
    // Where the middle of the car's near side stands on the screen; 0.5 is the middle.
    float NearSide() const { return camera.Object().Get<Camera>()->WorldToViewport({0, 2, -1}).x; }
    // How far the camera has gone round the car, in degrees, and whether it still looks at it.
    float Angle() const {
        const Vector3 place = camera.Object().WorldPose().position;
        EXPECT_NEAR(camera.Object().Get<Camera>()->WorldToViewport({0, 2, 0}).x, 0.5f, 1e-3f);
        // 0 at the starting place on the negative z axis. The sign is dropped, so tests that care
        // about the direction ask NearSide.
        return std::abs(std::atan2(place.x, -place.z) / kDegrees);
    }

    MainViewCamera& camera;
};

TEST_F(CarCamera, TurnsTheCarWithTheFinger) {
    Drag({500, 900}, {100, 0});
    EXPECT_GT(NearSide(), 0.5f);
    // 100 units at 0.04 degrees each.
    EXPECT_NEAR(Angle(), 4, 0.01f);
    world.AdvanceFor(1, kFrame);
    EXPECT_NEAR(Angle(), 4, 0.01f) << "a finger that rests leaves no turn";

    Drag({100, 900}, {2000, 0});
    // 2000 units would be 80 degrees, but maxAngle stops it at 65. The drag back would be 160
    // degrees and ends at minAngle, -45.
    EXPECT_NEAR(Angle(), 65, 0.01f);
    Drag({1000, 900}, {-4000, 0});
    EXPECT_LT(NearSide(), 0.5f);
    EXPECT_NEAR(Angle(), 45, 0.01f);
    camera.ResetPosition();
    EXPECT_NEAR(Angle(), 0, 0.01f);
}

TEST_F(CarCamera, EasesOutAlikeWithLongAndShortFrames) {
    for (const double frame : {1 / 30.0, 1 / 60.0, 1 / 120.0}) {
        camera.ResetPosition();
        world.input.Press({500, 900});
        world.Advance(frame);
        // A tenth of a second takes 3, 6 or 12 steps, so the finger is equally fast at each frame
        // rate.
        const auto steps = static_cast<int>(std::lround(0.1 / frame));
        for (int step = 1; step <= steps; ++step) {
            world.input.Move({500 + 300 * static_cast<float>(step) / static_cast<float>(steps), 900});
            world.Advance(frame);
        }
        EXPECT_NEAR(Angle(), 12, 0.01f);
        world.input.Release({800, 900});
        world.AdvanceFor(1, frame);
        // 12 degrees in six sixtieths are 2 for each; with 0.8 kept, 2 * 0.8 / 0.2 = 8 more follow
        // after the release.
        EXPECT_NEAR(Angle(), 20, 0.1f) << frame;
    }
}

TEST_F(CarCamera, LeavesOtherTouchesAlone) {
    Show("<Image name='Panel' size='400 400'/>");
    Drag(Place("Panel").Center(), {300, 0});
    EXPECT_NEAR(Angle(), 0, 0.01f);
    camera.ShowAllAround();
    // 2.5 seconds are 150 sixtieths at 1.2 degrees: half the round.
    world.AdvanceFor(2.5, kFrame);
    EXPECT_NEAR(Angle(), 180, 1);
    Drag({20, 100}, {100, 0});
    world.AdvanceFor(3, kFrame);
    EXPECT_FALSE(camera.IsShowingAllAround());
    // The drag made on the way round was discarded, not saved up for its end.
    EXPECT_NEAR(Angle(), 0, 0.01f);
}

} // namespace
} // namespace torvane
