/*
 * Checks camera brains, virtual cameras, orbits and dollies in a small world with one camera and
 * one brain. Each test makes its rigs, advances the world's clock and compares where the camera's
 * object ends up. Nothing moves until the world advances, so a changed setting shows only after
 * the next step.
 */
#include "engine/scene/ComponentClass.h"
#include "engine/scene/view/CameraBrain.h"
#include "engine/scene/view/DollyCamera.h"
#include "engine/scene/view/OrbitalCamera.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

MATCHER_P(NearVector, expected, "") { return Distance(arg, expected) < 1e-3f; }

class CameraRigs : public testing::Test {
protected:
    CameraRigs() : camera(Make<Camera>("Camera")), brain(camera.Object().Add<CameraBrain>()) {}

    template <class T>
    T& Make(const char* name, Vector3 position = {}) {
        SceneObject& object = world.scenes.Active().Create(name);
        object.SetLocalPosition(position);
        return object.Add<T>();
    }
    Vector3 Place() const { return camera.Object().WorldPose().position; }
    Vector3 Ahead() const { return camera.Object().WorldPose().rotation * Vector3{0, 0, 1}; }

    // Members are initialised in this order: Make needs the world for the camera's object, and the
    // brain is added to that same object.
    World world;
    Camera& camera;
    CameraBrain& brain;
};

TEST_F(CameraRigs, ShowTheEnabledOneOfHighestPriority) {
    brain.blendTime = 0;
    VirtualCamera& car = Make<VirtualCamera>("Car", {1, 0, 0});
    VirtualCamera& pit = Make<VirtualCamera>("Pit", {2, 0, 0});
    VirtualCamera& other = Make<VirtualCamera>("Other", {3, 0, 0});
    // Lifts the pit above the other two, which keep equal priorities for the tie below.
    pit.priority = 11;
    const auto live = [&] {
        world.Advance(0.02);
        return brain.Live();
    };
    EXPECT_EQ(live(), &pit);
    EXPECT_THAT(Place(), NearVector(Vector3(2, 0, 0)));
    pit.SetEnabled(false);
    EXPECT_EQ(live(), &other) << "among equals the one enabled last";
    // Disabling and enabling puts the car at the end of the active list, and FindLive lets the
    // last of equals win.
    car.SetEnabled(false);
    car.SetEnabled(true);
    EXPECT_EQ(live(), &car);

    pit.SetEnabled(true);
    pit.Object().SetLayer(11);
    // Clears just bit 11, so the pit is passed over although its priority is the highest of the
    // three.
    camera.cullingMask = ~(1u << 11);
    EXPECT_EQ(live(), &car) << "the pit's layer isn't this camera's";
    other.priority = 12;
    EXPECT_EQ(live(), &other);
}

TEST_F(CameraRigs, LeaveADisabledBrainsCameraAlone) {
    Make<VirtualCamera>("Car", {1, 0, 0});
    world.Advance(0.02);
    brain.SetEnabled(false);
    camera.Object().SetLocalPosition({0, 50, 0});
    world.Advance(0.02);
    EXPECT_THAT(Place(), NearVector(Vector3(0, 50, 0)));
    // The blend time is still the default of 2 seconds; the camera arrives in one step because
    // OnDisabled made the brain forget what it had shown.
    brain.SetEnabled(true);
    world.Advance(0.02);
    EXPECT_THAT(Place(), NearVector(Vector3(1, 0, 0))) << "it comes back without a blend";
}

TEST_F(CameraRigs, LoseNothingAtTheSidesOfANarrowPicture) {
    Make<VirtualCamera>("Car").fieldOfView = 40;
    brain.narrowest = 0.5f;
    // Gives half the width that is visible at a distance of 1, after one frame with that screen.
    const auto sideways = [&](Vector2 size) {
        world.screen.Resize(size);
        world.Advance(0.02);
        return camera.HalfSize(1).x;
    };
    // 500 by 1000 is exactly the narrowest aspect of 0.5, so the field of view stays at 40.
    const float whole = sideways({500, 1000});
    EXPECT_NEAR(camera.fieldOfView, 40, 1e-3f);
    // An aspect of 0.4 widens the view by 0.5 / 0.4 = 1.25, which makes up for the lost width; at
    // 0.8 the factor stays 1 and more shows at the sides.
    EXPECT_NEAR(sideways({400, 1000}), whole, 1e-4f);
    EXPECT_GT(sideways({800, 1000}), whole);
}

TEST_F(CameraRigs, BlendFromWhatWasShown) {
    brain.blendTime = 1;
    brain.blendEase = Ease::Linear;
    VirtualCamera& first = Make<VirtualCamera>("First", {0, 0, 0});
    first.fieldOfView = 20;
    world.Advance(0.02);
    VirtualCamera& second = Make<VirtualCamera>("Second", {10, 0, 0});
    second.fieldOfView = 60;
    world.AdvanceFor(0.5, 0.1);
    const Vector3 onTheWay = Place();
    EXPECT_GT(onTheWay.x, 2);
    EXPECT_LT(onTheWay.x, 8);
    // Place and field of view share one blend factor: 40 degrees over 10 units are 4 degrees for
    // each unit from the start at 20.
    EXPECT_NEAR(camera.fieldOfView, 20 + 4 * onTheWay.x, 0.01);

    VirtualCamera& third = Make<VirtualCamera>("Third", {onTheWay.x, 10, 0});
    third.blendTime = 0.2f;
    // The first frame of a blend spends no time, so the camera hasn't left the place where the old
    // blend was cut off.
    world.Advance(0.01);
    EXPECT_THAT(Place(), NearVector(onTheWay)) << "a new blend begins where the old one was";
    // Longer than the third camera's own blend time of 0.2, which takes precedence over the
    // brain's 1 second.
    world.AdvanceFor(0.3);
    EXPECT_THAT(Place(), NearVector(Vector3(onTheWay.x, 10, 0)));
    EXPECT_FALSE(brain.IsBlending());

    // The live reference is empty afterwards, so SwitchTo sets a blend length of 0 and the second
    // camera is shown at once.
    DestroyNow(third.Object());
    world.Advance(0.01);
    EXPECT_THAT(Place(), NearVector(Vector3(10, 0, 0))) << "with it went what there was to see from there";
}

TEST_F(CameraRigs, FollowAndLookAtWithDamping) {
    SceneObject& car = world.scenes.Active().Create("Car");
    VirtualCamera& chase = Make<VirtualCamera>("Chase");
    chase.follow = car;
    chase.lookAt = car;
    chase.followOffset = {0, 0, -10};
    chase.damping = 1;
    world.Advance(0.02);
    EXPECT_THAT(Place(), NearVector(Vector3(0, 0, -10))) << "a fresh one is there at once";
    car.SetLocalPosition({100, 0, 0});
    world.AdvanceFor(1);
    // One second at a damping of 1 leaves a hundredth of the 100 units still to go.
    EXPECT_NEAR(Place().x, 99, 0.1);
    EXPECT_THAT(Ahead(), NearVector(Normalized(Vector3(100, 0, 0) - Place())));
}

TEST_F(CameraRigs, AreAtOnceWithWhomTheyFollowNext) {
    SceneObject& first = world.scenes.Active().Create("First");
    SceneObject& second = world.scenes.Active().Create("Second");
    second.SetLocalPose({{300, 0, 0}, Quaternion::FromEuler({0, 90, 0})});
    OrbitalCamera& orbit = Make<OrbitalCamera>("Orbit");
    orbit.lowRing = {0, 4, 0};
    orbit.vertical = 0;
    orbit.turnsWithTarget = true;
    orbit.headingDamping = orbit.aimDamping = 1;
    orbit.follow = orbit.lookAt = first;
    world.Advance(0.02);
    // Both targets change together; in spite of the damping, the next frame has to show the new
    // place and direction in full.
    orbit.follow = orbit.lookAt = second;
    world.Advance(0.02);
    // The ring's radius of 4 lies behind the target, which looks along x after its quarter turn:
    // 300 - 4 = 296.
    EXPECT_THAT(Place(), NearVector(Vector3(296, 0, 0)));
    EXPECT_THAT(Ahead(), NearVector(Vector3(1, 0, 0)));
}

TEST_F(CameraRigs, OrbitsPassThroughTheirRings) {
    SceneObject& car = world.scenes.Active().Create("Car");
    OrbitalCamera& orbit = Make<OrbitalCamera>("Orbit");
    orbit.follow = car;
    // The first number of a ring is its height and the second its radius, as the expected places
    // below show.
    orbit.lowRing = {1, 4, 0};
    orbit.middleRing = {2, 8, 0};
    orbit.highRing = {9, 3, 0};
    const auto at = [&](float horizontal, float vertical) {
        orbit.horizontal = horizontal;
        orbit.vertical = vertical;
        world.Advance(0.02);
        return Place();
    };
    EXPECT_THAT(at(0, 0), NearVector(Vector3(0, 1, -4)));
    // A vertical of 0.5 is the middle ring, 2 high and 8 wide; a quarter turn takes the camera
    // from behind the car to its side at -x.
    EXPECT_THAT(at(90, 0.5f), NearVector(Vector3(-8, 2, 0)));
    EXPECT_THAT(at(180, 1), NearVector(Vector3(0, 9, 3)));
    car.SetLocalRotation(Quaternion::FromEuler({0, 90, 0}));
    // The car's turn changes nothing as long as the orbit doesn't turn with its target.
    EXPECT_THAT(at(0, 0), NearVector(Vector3(0, 1, -4)));
    orbit.turnsWithTarget = true;
    EXPECT_THAT(at(0, 0), NearVector(Vector3(-4, 1, 0)));
}

TEST_F(CameraRigs, DolliesTravelAlongTheirTrack) {
    DollyTrack& track = Make<DollyTrack>("Track", {0, 5, 0});
    track.points = {{0, 0, 0}, {10, 0, 0}, {20, 0, 0}};
    DollyCamera& dolly = Make<DollyCamera>("Dolly");
    dolly.track = track;
    const auto at = [&](float position) {
        dolly.pathPosition = position;
        world.Advance(0.02);
        return Place();
    };
    EXPECT_THAT(at(0), NearVector(Vector3(0, 5, 0)));
    EXPECT_THAT(at(1), NearVector(Vector3(10, 5, 0)));
    // An open track of three points ends at position 2, so 7 is held there.
    EXPECT_THAT(at(7), NearVector(Vector3(20, 5, 0)));
    // Height and depth are off by the same amount all along this straight track, so x decides: 15
    // is about half-way between the last two points. The tolerance leaves room for the search's
    // steps of a sixteenth.
    EXPECT_NEAR(track.Nearest({15, 9, 3}), 1.5f, 0.1f);
    track.isClosed = true;
    // Closing the track adds the way back, so position 3 is the first point again.
    EXPECT_THAT(at(3), NearVector(Vector3(0, 5, 0)));
}

} // namespace
} // namespace torvane
