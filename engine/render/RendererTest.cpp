/*
 * Draws small scenes off-screen, reads the pixels back and compares single ones with the colours
 * expected there. The fixture sets up a world with one camera, a square and a canvas; a test
 * changes what it needs, calls Draw, which moves the world on and captures it, and then looks at
 * points of the copied pixels. Pictures are 200 by 100 with the middle at (100, 50), and the
 * points in the tests rest on that size. The renderer has no window and so waits for its pictures,
 * which makes one Draw enough to see them.
 */
#include "engine/platform/Display.h"
#include "engine/render/Renderer.h"
#include "engine/scene/ContentSource.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/scene/effects/LensEffects.h"
#include "engine/scene/view/Camera.h"
#include "engine/scene/view/ModelView.h"
#include "engine/scene/view/Photographer.h"
#include "engine/scene/view/Preparation.h"
#include "engine/ui/Image.h"
#include "engine/ui/UserInterface.h"

#include <gmock/gmock.h>
#include <thread>

namespace torvane {
namespace {

class WithDisplay : public testing::Environment {
public:
    void SetUp() override { EnsureDisplay(); }
};
// GoogleTest takes over the object and deletes it. Registered while globals are set up, it runs
// its SetUp once before the first test, and so before a fixture builds its renderer.
[[maybe_unused]] testing::Environment* const g_withDisplay = testing::AddGlobalTestEnvironment(new WithDisplay);

// A red square to the right of the middle and above it, in front of black, and a blue panel in the lower left corner.
class Drawing : public testing::Test {
protected:
    Drawing() {
        world.screen.Resize({200, 100});
        UseContent(OpenContent());
        System<UserInterface>();
        paint->SetColor("_Color", {1, 0, 0, 1});
        // Seen from the camera at z = -5, it covers x and y from 0 to 2 and so fills a part of the
        // upper right quarter only.
        Mesh square{.positions = {{0, 0, 0}, {0, 2, 0}, {2, 2, 0}, {2, 0, 0}},
                    .normals = std::vector<Vector3>(4, {0, 0, -1}),
                    .indices = {0, 2, 1, 0, 3, 2}};
        // Has to be there before the template is copied, which asks for it by name.
        System<Resources>().Put<Model>("Square", Model::FromMesh(square, paint));
        Copy(Template("Stage.xml", R"(
            <Object name="Stage">
                <Camera name="Camera" position="0 0 -5" background="Color" backgroundColor="#000"/>
                <ModelView name="Square" model="Square"/>
                <Canvas name="Canvas">
                    <Image name="Monitor" anchors="fill" active="false"/>
                    <Image name="Panel" color="#0080FF" anchors="bottomLeft" size="300 300"/>
                </Canvas>
            </Object>)"));
    }

    void Draw() {
        world.Advance(0.02);
        picture = renderer.Capture(world);
        pixels = picture->Pixels();
    }
    // Counted from the upper left; red, green and blue.
    std::array<int, 3> At(int x, int y) const {
        // Four bytes a pixel and 200 pixels a row: (3, 97) starts at byte (97 * 200 + 3) * 4 =
        // 77612. Nothing checks the range, so x has to stay below 200 and y below 100.
        const uint8_t* pixel = &pixels[(static_cast<size_t>(y) * 200 + static_cast<size_t>(x)) * 4];
        return {pixel[0], pixel[1], pixel[2]};
    }
    // The dark points mirror the red one across the middle, so a picture flipped either way fails.
    // The scene's colours go through the grading, hence limits instead of exact values.
    void ExpectSquare() const {
        EXPECT_GT(At(115, 40)[0], 150) << "to the right and above the middle";
        EXPECT_LT(At(115, 40)[1], 30);
        EXPECT_LT(At(85, 40)[0], 3) << "nothing to the left";
        EXPECT_LT(At(115, 60)[0], 3) << "nor below";
    }

    // Declared first and so destroyed last, after the paint and the renderer that work with it.
    World world;
    const std::shared_ptr<Material> paint = std::make_shared<Material>(Shader::Unlit);
    Renderer renderer{nullptr, {200, 100}};
    std::shared_ptr<const Picture> picture;
    std::vector<uint8_t> pixels;
};

TEST_F(Drawing, ShowsTheWorldThroughItsCamerasWithCanvasesAbove) {
    Draw();
    ExpectSquare();
    EXPECT_EQ(At(3, 97), (std::array{0, 128, 255})) << "the canvas keeps its colours";

    // Holds until the test ends. The camera has no target and is skipped, which leaves the black
    // that the frame is cleared to, with the canvas above it.
    const SceneCamerasOff off;
    Draw();
    EXPECT_EQ(At(115, 40), (std::array{0, 0, 0}));
    EXPECT_EQ(At(3, 97), (std::array{0, 128, 255}));
}

TEST_F(Drawing, CamerasDrawIntoPicturesThatCanvasesShow) {
    Camera& camera = *world.Find<Camera>();
    // With a target the camera no longer draws to the screen, so red can only get there through
    // the monitor.
    camera.target = Picture::ForCamera(200, 100);
    Image& monitor = *world.Find<Image>(SceneObject::Including::Inactive);
    monitor.picture = camera.target;
    monitor.Object().SetActive(true);
    Draw();
    ExpectSquare();
    EXPECT_EQ(At(3, 97), (std::array{0, 128, 255}));
}

TEST_F(Drawing, WhatStandsInAPolishedFloorIsLitAsTheThingItself) {
    // The normal leans upwards by 0.8 because the sun shines along the vertical; one that points
    // straight at the camera would get none of its light.
    const Mesh slope{.positions = {{0, 0, 0}, {0, 2, 0}, {2, 2, 0}, {2, 0, 0}},
                     .normals = std::vector<Vector3>(4, Vector3{0, 0.8f, -0.6f}),
                     .indices = {0, 2, 1, 0, 3, 2}};
    System<Resources>().Put<Model>("Slope", Model::FromMesh(slope, std::make_shared<Material>(Shader::Paint)));
    Copy(Template("Hall.xml", R"(
        <Object name="Hall">
            <Object name="Floor"><FloorMirror/></Object>
            <Light name="Sun" kind="Sun" intensity="60000" rotation="90 0 0"/>
            <ModelView name="Slope" model="Slope" position="-2 0 0"/>
        </Object>)"));
    Draw();
    const int thing = At(85, 40)[1];
    // Without this, two black points would pass as equal.
    EXPECT_GT(thing, 50);
    EXPECT_NEAR(At(85, 60)[1], thing, 3);
}

TEST_F(Drawing, TakesSinglePicturesWithCamerasThatAreOff) {
    Draw();
    Camera& camera = *world.Find<Camera>();
    camera.SetEnabled(false);
    pixels = System<Photographer>().Take(camera, 200, 100)->Pixels();
    ExpectSquare();
    EXPECT_LT(At(3, 97)[2], 3) << "canvases aren't in it";
    // The single picture must not have switched the camera on again.
    Draw();
    EXPECT_EQ(At(115, 40), (std::array{0, 0, 0}));
}

TEST_F(Drawing, ClipsFollowTheirShapeAndGlowsAddLight) {
    // 450 units are 40 pixels.
    Copy(Template("More.xml", R"(
        <Canvas name="More" order="1">
            <Rectangle name="Frame" anchors="bottomLeft" size="450 450" shape="Cut" corner="225"><Clip/>
                <Image name="Content" anchors="fill" color="#FF0000"/></Rectangle>
            <Rectangle name="Hole" anchors="bottomRight" size="450 450" shape="Round" corner="225"><Clip/>
                <Image name="Content" anchors="fill" color="#FF0000"/></Rectangle>
            <Image name="Ground" anchors="topLeft" size="225 225" color="#404040"/>
            <Image name="Glow" anchors="topLeft" size="225 225" color="#FF000080" addsLight="true"/>
            <Image name="Flag" anchors="topRight" size="225 225" picture="Flags/de" color="#00FF00" isSilhouette="true"/>
        </Canvas>)"));
    Draw();
    EXPECT_EQ(At(20, 80), (std::array{255, 0, 0}));
    EXPECT_EQ(At(2, 62), (std::array{0, 0, 0})) << "the upper left is cut off";
    EXPECT_EQ(At(180, 80), (std::array{255, 0, 0}));
    // The corner of 225 units is 20 pixels, which makes a circle around (180, 80); this point is
    // about 25 away from there.
    EXPECT_EQ(At(198, 98), (std::array{0, 0, 0})) << "outside of the circle";
    // The ground is 64 in each channel. Red at 128 of 255 adds 128 to the first, 192, and nothing
    // to the others.
    EXPECT_EQ(At(10, 10), (std::array{192, 64, 64})) << "nothing gets darker in a glow";
    EXPECT_EQ(At(190, 10), (std::array{0, 255, 0}));
}

TEST_F(Drawing, GetsPicturesAndModelsReadyBesideTheGame) {
    constexpr const char* kCar = "Prefabs/3DModels/Cars/Default";
    Preparation& preparation = System<Preparation>();
    EXPECT_TRUE(preparation.IsPictureReady("Flags/gb")) << "what no window shows is always whole";
    renderer.SetPatience(false);
    EXPECT_FALSE(preparation.IsModelReady(kCar));
    // The first question must come back without having loaded the model on this thread.
    EXPECT_FALSE(System<Resources>().Has<Model>(kCar));
    while (!preparation.IsModelReady(kCar) || !preparation.IsPictureReady("Flags/de")) std::this_thread::yield();
    EXPECT_TRUE(System<Resources>().Has<Model>(kCar));
    EXPECT_TRUE(preparation.IsModelReady("Missing")) << "nothing to wait for";
}

TEST_F(Drawing, PreparesItsShadersUnseen) {
    renderer.PrepareShaders(world);
    Draw();
    ExpectSquare();
}

TEST_F(Drawing, LensEffectsKeepThePictureUpright) {
    world.Find<Camera>()->Object().Add<LensJitter>();
    Draw();
    ExpectSquare();
}

TEST_F(Drawing, FineLensesKeepThinLinesBesideBrightPaint) {
    // Half a pixel of 2 and half a pixel of black still average 1, a full red, so the thin gap
    // gets lost without the lens.
    paint->SetColor("_Color", {2, 0, 0, 1});
    // Half a pixel of black is left between them.
    Copy(Template("Other.xml", R"(<ModelView name="Other" model="Square" position="-2.029 0 0"/>)"));
    // A metre is about 17 pixels here, so the gap of 0.029 lies in column 99, just left of the
    // middle.
    Draw();
    const int outshone = At(99, 40)[0];
    world.Find<Camera>()->Object().Add<FineLens>();
    Draw();
    EXPECT_LT(At(99, 40)[0], outshone - 30);
}

} // namespace
} // namespace torvane
