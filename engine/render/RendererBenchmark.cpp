#include "engine/platform/Display.h"
#include "engine/render/Renderer.h"
#include "engine/scene/ContentSource.h"
#include "engine/scene/Resources.h"
#include "engine/scene/view/Camera.h"
#include "engine/scene/view/ModelView.h"

#include <benchmark/benchmark.h>

namespace torvane {
namespace {

// A cube of two metres.
std::shared_ptr<const Model> Cube() {
    Mesh cube;
    for (const Vector3 turn : {Vector3{0, 0, 0}, {0, 90, 0}, {0, 180, 0}, {0, 270, 0}, {90, 0, 0}, {270, 0, 0}}) {
        const Mesh side{.positions = {{-1, -1, -1}, {-1, 1, -1}, {1, 1, -1}, {1, -1, -1}},
                        .normals = std::vector<Vector3>(4, {0, 0, -1}),
                        .indices = {0, 2, 1, 0, 3, 2}};
        cube.Append(side, {.rotation = Quaternion::FromEuler(turn)});
    }
    return Model::FromMesh(cube, std::make_shared<Material>());
}

// What a frame with so many moving objects costs the main thread: its processor time, without the wait for the picture,
// which makes sure that no frame is left out.
void DrawMovingObjects(benchmark::State& state) {
    EnsureDisplay();
    World world;
    UseContent(OpenContent());
    world.screen.Resize({16, 16});
    Renderer renderer(nullptr, world.screen.Size());
    Scene& scene = world.scenes.Active();
    SceneObject& camera = scene.Create("Camera");
    camera.SetLocalPosition({0, 0, -100});
    camera.Add<Camera>();
    const auto model = Cube();
    std::vector<SceneObject*> objects;
    for (int i = 0; i < state.range(0); ++i) {
        objects.push_back(&scene.Create("Object"));
        objects.back()->Add<ModelView>().SetModel(model);
    }
    float turn = 0;
    for (auto _ : state) {
        turn += 0.01f;
        for (size_t i = 0; i < objects.size(); ++i) {
            const auto place = static_cast<float>(i);
            objects[i]->SetLocalPosition(
                {std::sin(place + turn) * 40, std::cos(place * 0.37f + turn) * 40, place * 0.1f});
        }
        renderer.Capture(world);
    }
}
BENCHMARK(DrawMovingObjects)->Arg(0)->Arg(800)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace torvane
