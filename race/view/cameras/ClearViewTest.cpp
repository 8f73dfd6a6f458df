/*
 * Places cars around the one that the camera shows and checks which of them fade, how fast they
 * return and that a cut hides them at once.
 */
#include "race/view/RaceViewFixture.h"
#include "race/view/cameras/ClearView.h"
#include "race/view/cameras/RacingCamera.h"
#include "race/view/cameras/SceneryCamera.h"

namespace torvane {
namespace {

class ViewOfACar : public RaceViewFixture {
protected:
    float Opacity(int car) const { return m_cars->CarObject(car)->Get<ModelView>()->opacity; }
    void Place(int car, Vector3 place) { m_cars->CarObject(car)->SetWorldPosition(place); }
};

TEST_F(ViewOfACar, NothingStandsBeforeIt) {
    Copy(Template("Cameras", R"(
        <Object name="Cameras">
            <Camera name="Racing"><RacingCamera rig="Rig"/></Camera><OrbitalCamera name="Rig"/>
            <SceneryCamera name="Shots"><Timeline clip="Prefabs/Race/GridCar"/></SceneryCamera>
        </Object>)"));
    m_cars->Object().Add<ClearView>();
    m_world.FindObject("Racing")->SetWorldPosition({0, 5, -14});
    System<RacingCamera>().SwitchCameraTarget(0);
    Place(0, {0, 0, 0});
    // Beyond the shown car, as seen from the camera, nothing is in the way.
    for (int car = 1; car < 14; ++car) Place(car, {0, 0, 100});
    // Car 1 is 5 m along the 14 m look and only 0.5 m aside, where about 4.25 m are needed. Car 2
    // is nearly level with the shown one, and car 3 is far enough aside.
    Place(1, {0.5f, 0, -9});
    Place(2, {4, 0, -1});
    Place(3, {7, 0, -9});
    m_world.AdvanceFor(1);
    EXPECT_EQ(Opacity(1), 0) << "close behind";
    EXPECT_FALSE(m_cars->CarObject(1)->Get<ModelView>()->castsShadows);
    for (const int car : {0, 2, 3, 4}) EXPECT_EQ(Opacity(car), 1) << car;

    Place(1, {4, 0, 0});
    // At 4 shares a second, 0.1 seconds bring back about 0.4 of the opacity.
    m_world.AdvanceFor(0.1);
    EXPECT_GT(Opacity(1), 0) << "it comes back as it overtakes";
    EXPECT_LT(Opacity(1), 1);
    m_world.AdvanceFor(1);
    EXPECT_EQ(Opacity(1), 1);

    Place(1, {0.5f, 0, 9});
    // From the shown car the camera jumps 28 m, far over the 5 m that make a cut, so one frame is
    // enough.
    m_world.FindObject("Racing")->SetWorldPosition({0, 5, 14});
    m_world.Advance(0.02);
    EXPECT_EQ(Opacity(1), 0) << "a cut shows the car at once";
}

} // namespace
} // namespace torvane
