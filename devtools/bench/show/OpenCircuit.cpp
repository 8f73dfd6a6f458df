#include "devtools/bench/show/OpenCircuit.h"

#include "core/content/RacingContent.h"
#include "engine/scene/World.h"
#include "race/model/SceneTransitionController.h"

namespace torvane {

Task<> OpenCircuit(int circuitId) {
    World& world = World::Current();
    const std::string scene = world.System<RacingContent>().circuits.Get(circuitId).SceneName;
    world.System<SceneTransitionController>().RaceID = circuitId;
    const SceneOperation opening = world.scenes.Load(scene, LoadMode::Additive);
    co_await Until([opening] { return opening.IsDone(); });
    world.scenes.SetActive(scene);
    // Its components have started then.
    co_await NextFrame();
}

} // namespace torvane
