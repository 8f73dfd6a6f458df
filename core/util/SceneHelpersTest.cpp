/*
 * Checks small scene components by building a World, letting its clock run by exact amounts and
 * comparing what the objects then show. The tests on the fixture get a fresh world with one
 * object, while those of the frame rate build their own. Where a component works by frames or
 * steps, the clock has to advance before the result is read.
 */
#include "core/util/CombineMeshes.h"
#include "core/util/FixRotation.h"
#include "core/util/InterpolatedTransform.h"
#include "core/util/QualityAdapter.h"
#include "core/util/RotateSkyLight.h"
#include "core/util/VisualStyleSwitcher.h"
#include "engine/base/Log.h"
#include "engine/device/DeviceInfo.h"
#include "engine/scene/view/ViewSettings.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

class SceneHelpers : public testing::Test {
protected:
    World world;
    SceneObject& object = world.scenes.Active().Create("Thing");
};

// The numbers fit steps of 0.02 s: after 0.04 s two have run, yet 1 is shown, the place before the
// last. Another 0.005 s is a quarter of a step, hence 1.25.
TEST_F(SceneHelpers, MovesInStepsAreSmoothed) {
    struct Mover : Component {
        void OnFixedStep() override { Object().SetLocalPosition(Object().LocalPose().position + Vector3{0, 0, 1}); }
    };
    auto& smooth = object.Add<InterpolatedTransform>();
    object.Add<Mover>();
    const auto z = [&] { return object.LocalPose().position.z; };
    world.Advance(0.04);
    EXPECT_NEAR(z(), 1, 0.001f) << "between the last two of the steps";
    world.Advance(0.005);
    EXPECT_NEAR(z(), 1.25f, 0.001f);
    world.Advance(0.015);
    EXPECT_NEAR(z(), 2, 0.001f) << "the steps go on from where they were, not from what was shown";
    object.SetLocalPosition({0, 0, 50});
    // Without this the jump to 50 would be blended with the place before it.
    smooth.ForgetPreviousTransforms();
    world.Advance(0.005);
    EXPECT_NEAR(z(), 50, 0.001f);
}

// The label is a child of the object, so the parent's turn by 90 would carry it to 120; in the
// world it has to stay at 30.
TEST_F(SceneHelpers, SomeThingsKeepTheirOrientation) {
    SceneObject& label = world.scenes.Active().Create("Label", &object);
    label.SetLocalRotation(Quaternion::FromEuler({0, 30, 0}));
    label.Add<FixRotation>();
    object.SetLocalRotation(Quaternion::FromEuler({0, 90, 0}));
    world.Advance(0.02);
    EXPECT_NEAR(label.WorldPose().rotation.ToEuler().y, 30, 0.01f);
}

// In 3.1 s the transition climbs from 0.25 to about 1.025, which gives 1000 * 1.375 = 1375, within
// 30 of 1350. The colour equals dayColor because its blend stops at 1. Another 4.1 s take it back
// to about 0, where 0.35 of the intensity is left.
TEST_F(SceneHelpers, DaysFollowNights) {
    auto& light = object.Add<Light>();
    light.intensity = 1000;
    auto& sky = object.Add<RotateSkyLight>();
    world.AdvanceFor(3.1, 0.1);
    EXPECT_FALSE(sky.sunrise);
    EXPECT_NEAR(light.intensity, 1350, 30);
    EXPECT_EQ(light.color, sky.dayColor);
    // A shorter frame doesn't bring it back below 1; it still goes down.
    world.AdvanceFor(4.1, 0.01);
    EXPECT_TRUE(sky.sunrise);
    EXPECT_NEAR(light.intensity, 350, 30);
}

// Both Wood parts bring a Material object of their own, and still they have to share one mesh of 2
// * 3 corners.
TEST_F(SceneHelpers, ModelsBecomeOne) {
    const auto triangle = [](const char* material) {
        return Model::FromMesh({.positions = {{0, 0, 0}, {0, 1, 0}, {1, 0, 0}},
                                .normals = {{0, 0, -1}, {0, 0, -1}, {0, 0, -1}},
                                .indices = {0, 1, 2}},
                               std::make_shared<Material>(Shader::Standard, material));
    };
    object.SetLocalPosition({10, 0, 0});
    int place = 0;
    for (const char* material : {"Wood", "Steel", "Wood"}) {
        SceneObject& part = world.scenes.Active().Create("Part", &object);
        part.SetLocalPosition({0, 0, static_cast<float>(++place)});
        part.Add<ModelView>().SetModel(triangle(material));
    }
    object.Add<CombineMeshes>().Combine();
    const Model& model = *object.Get<ModelView>()->GetModel();
    ASSERT_EQ(model.meshes.size(), 2u);
    EXPECT_EQ(model.materials[0]->Name(), "Wood");
    EXPECT_EQ(model.meshes[0].positions.size(), 6u);
    // The first corner of the third part: its own 3 along z counts, the object's 10 along x
    // doesn't.
    EXPECT_EQ(model.meshes[0].positions[3], Vector3(0, 0, 3));
}

TEST_F(SceneHelpers, StylesShowTheirOwnModels) {
    LogCapture log;
    for (const char* tag : {"Toon", "HD", ""}) {
        SceneObject& styled = world.scenes.Active().Create(std::string("Car") + tag);
        styled.SetTag(tag);
        styled.Add<ModelView>();
    }
    // The two tagged cars count as 2, which the message halves to 1.
    VisualStyleSwitcher::SwitchVisualStyle(VisualStyleSwitcher::VisualStyle::HD);
    EXPECT_FALSE(world.FindObject("CarToon"));
    EXPECT_TRUE(world.FindObject("CarHD") && world.FindObject("Car"));
    EXPECT_THAT(log.Texts(), testing::Contains("You have changed 1 prefabs to HD style"));
}

// What the adapter makes of frame rates that hold for five seconds each.
TEST(QualityAdapter, FollowsTheFrameRateUntilItIsStable) {
    // In the last row the level goes down to 1, up to 2 and down to 1 again; that makes three
    // turns, and the adapter goes. At a cap of 30 a rate of 22 is still above the limit of 20, so
    // level 2 stays.
    struct Case {
        int cap;
        int quality;
        std::vector<double> frameRates;
        int expectedQuality;
        bool remains;
    };
    for (const auto& [cap, quality, frameRates, expectedQuality, remains] : std::vector<Case>{
             {60, 2, {22}, 1, true},
             {30, 2, {22}, 2, true},
             {30, 1, {29.5}, 2, true},
             {60, 0, {10, 10}, 0, true},
             {60, 1, {30, 30, 30, 30, 30}, 1, true},
             {60, 1, {30, 30, 30, 30, 30, 30}, 1, false},
             {60, 2, {10, 60, 10}, 1, false},
         }) {
        LogCapture log;
        World world;
        world.clock.SetFrameCap(cap);
        System<ViewSettings>().quality = quality;
        SceneObject& camera = world.scenes.Active().Create("Camera");
        camera.Add<Camera>();
        camera.Add<QualityAdapter>();
        // Starts the component and so its first wait; each of the rates below then fills one
        // interval.
        world.Advance(1 / frameRates.front());
        for (const double frameRate : frameRates) world.AdvanceFor(5, 1 / frameRate);
        const std::string label = testing::PrintToString(frameRates) + " at " + std::to_string(cap);
        EXPECT_EQ(System<ViewSettings>().quality, expectedQuality) << label;
        EXPECT_EQ(camera.Get<QualityAdapter>() != nullptr, remains) << label;
    }
}

// 1024 is below the default threshold of 1536, so the component goes in its first frame and needs
// no Camera.
TEST(QualityAdapter, SparesSmallDevices) {
    World world;
    System<DeviceInfo>().memoryMegabytes = 1024;
    SceneObject& camera = world.scenes.Active().Create("Camera");
    camera.Add<QualityAdapter>();
    world.Advance(0.02);
    EXPECT_EQ(System<ViewSettings>().quality, 0);
    EXPECT_FALSE(camera.Get<QualityAdapter>());
}

} // namespace
} // namespace torvane
