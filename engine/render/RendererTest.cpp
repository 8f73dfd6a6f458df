#include "engine/platform/Display.h"
#include "engine/render/Renderer.h"
#include "engine/scene/ContentSource.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/scene/view/Camera.h"
#include "engine/scene/view/ModelView.h"
#include "engine/ui/UserInterface.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

class WithDisplay : public testing::Environment {
public:
    void SetUp() override {
        std::vector<std::string> given = testing::internal::GetArgvs();
        std::vector<char*> arguments;
        for (std::string& argument : given) arguments.push_back(argument.data());
        arguments.push_back(nullptr);
        EnsureDisplay(arguments.data());
    }
};
[[maybe_unused]] testing::Environment* const g_withDisplay = testing::AddGlobalTestEnvironment(new WithDisplay);

class Drawing : public testing::Test {
protected:
    Drawing() {
        world.screen.Resize({200, 100});
        UseContent(OpenContent());
        world.System<UserInterface>();
    }

    void Draw() {
        world.Advance(0.02);
        m_pixels = renderer.Capture(world)->Pixels();
    }
    // Counted from the upper left; red, green and blue.
    std::array<int, 3> At(int x, int y) const {
        const uint8_t* pixel = &m_pixels[(static_cast<size_t>(y) * 200 + static_cast<size_t>(x)) * 4];
        return {pixel[0], pixel[1], pixel[2]};
    }

    World world;
    Renderer renderer{nullptr, {200, 100}};

private:
    std::vector<uint8_t> m_pixels;
};

TEST_F(Drawing, ShowsTheWorldThroughItsCamerasWithCanvasesAbove) {
    auto paint = std::make_shared<Material>(Shader::Unlit);
    paint->SetColor("_Color", {1, 0, 0, 1});
    Mesh square{.positions = {{0, 0, 0}, {0, 2, 0}, {2, 2, 0}, {2, 0, 0}},
                .normals = std::vector<Vector3>(4, {0, 0, -1}),
                .indices = {0, 1, 2, 0, 2, 3}};
    world.System<Resources>().Put<Model>("Square", Model::FromMesh(square, paint));
    Copy(Template("Stage.xml", R"(
        <Object name="Stage">
            <Camera name="Camera" position="0 0 -5" background="Color" backgroundColor="#000"/>
            <ModelView name="Square" model="Square"/>
            <Canvas name="Canvas"><Image name="Panel" color="#0080FF" anchors="bottomLeft" size="300 300"/></Canvas>
        </Object>)"));
    Draw();
    EXPECT_GT(At(115, 40)[0], 150) << "to the right and above the middle";
    EXPECT_LT(At(115, 40)[1], 30);
    EXPECT_LT(At(85, 40)[0], 3) << "nothing to the left";
    EXPECT_LT(At(115, 60)[0], 3) << "nor below";
    EXPECT_EQ(At(3, 97), (std::array{0, 128, 255})) << "the canvas keeps its colours";

    const SceneCamerasOff off;
    Draw();
    EXPECT_EQ(At(115, 40), (std::array{0, 0, 0}));
    EXPECT_EQ(At(3, 97), (std::array{0, 128, 255}));
}

} // namespace
} // namespace torvane
