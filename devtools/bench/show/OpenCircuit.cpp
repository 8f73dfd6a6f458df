/*
 * Loads a circuit's scene next to the open ones and finishes once its components have started. The
 * race model gets the circuit's id before loading begins, and a scene without a car display ends
 * in an exception before it becomes active.
 */
#include "devtools/bench/show/OpenCircuit.h"

#include "core/content/RacingContent.h"
#include "engine/scene/World.h"
#include "race/model/RaceModel.h"
#include "race/view/cars/CarDisplay.h"

namespace torvane {

Task<> OpenCircuit(int circuitId) {
    World& world = World::Current();
    const std::string scene = System<RacingContent>().circuits.Get(circuitId).SceneName;
    System<RaceModel>().CircuitId = circuitId;
    const SceneOperation opening = world.scenes.Load(scene, LoadMode::Additive);
    co_await Until([opening] { return opening.IsDone(); });
    if (!FindSystem<CarDisplay>()) throw std::runtime_error("No race can be shown in " + scene);
    world.scenes.SetActive(scene);
    // Its components have started then.
    co_await NextFrame();
}

} // namespace torvane
