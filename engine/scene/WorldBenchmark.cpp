/*
 * Times one frame of a scene whose objects keep turning and sliding, with the set-up left out of
 * the measurement.
 */
#include "engine/scene/World.h"
#include "engine/scene/motion/ObjectMotion.h"

#include <benchmark/benchmark.h>

namespace torvane {
namespace {

class Turning : public Component {
public:
    // The angle grows by one each frame, so that no frame sets the rotation of the one before.
    void OnFrame() override { Object().SetLocalRotation(Quaternion::FromEuler({0, m_angle += 1, 0})); }

private:
    float m_angle = 0;
};

// A busy scene: 5,000 objects, 1,000 of them moving by themselves and 200 by tweens.
void FrameOfABusyScene(benchmark::State& state) {
    World world;
    for (int i = 0; i < 1000; ++i) {
        SceneObject& parent = world.scenes.Active().Create("parent");
        parent.Add<Turning>();
        for (int j = 0; j < 4; ++j) world.scenes.Active().Create("child", &parent);
    }
    for (int i = 0; i < 200; ++i) {
        SceneObject& moved = world.scenes.Active().Create("moved");
        MoveLocalTo(moved, {1, 2, 3}, 1).SetLoops(-1, Tween::Repeat::ThereAndBack);
    }
    // This frame runs untimed because StartAwake starts the 1,000 new components in it and puts
    // them into the frame list.
    world.Advance(0.016);
    for (auto _ : state) world.Advance(0.016);
}
BENCHMARK(FrameOfABusyScene)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace torvane
