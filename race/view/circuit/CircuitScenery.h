#pragma once
#include "core/events/EventService.h"
#include "engine/scene/SceneObject.h"
#include "race/model/RaceFlowEvents.h"
#include "race/view/circuit/CircuitLook.h"
#include "race/view/circuit/CircuitParts.h"

namespace torvane {

// Builds the circuit that is raced on as a place, from the same lines that the race is computed with.
class CircuitScenery : public Component, public CircuitLook {
public:
    // So that cameras can leave out what is too small to be seen.
    static constexpr int kPeopleLayer = 8;
    static constexpr int kTreesLayer = 9;

    void OnCreated() override;

private:
    void ShowBuildings(CircuitBuildings buildings);
    // The gantry's lamps are lit with those of the screen, and go out with them.
    void HearLight(const OnRacingLightTurningOn& event);
    void HearCountdownFinished(const OnRaceCountdownFinished&);
    void AddGlow(Vector3 place);
    SceneObject& Show(const char* name, Mesh mesh, Shader shader, bool castsShadows, int layer = 0);
    // As an object with the material's name.
    SceneObject& Show(std::shared_ptr<const Material> material, Mesh mesh, bool castsShadows, int layer = 0);

    std::vector<Ref<SceneObject>> m_startLamps;
};

} // namespace torvane
