#pragma once
#include "core/events/EventService.h"
#include "engine/scene/view/Material.h"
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
    struct Surface {
        Shader shader = Shader::Standard;
        float smoothness = 0.15f;
        // Of its colours.
        float brightness = 1;
        bool castsShadows = false;
        int layer = 0;
    };

    void ShowGround(const CircuitShape& shape, const CircuitDataVO& data, MeshBuilder& land);
    void ShowMasts(const CircuitShape& shape, CircuitBuildings& buildings);
    void ShowSurroundings(const CircuitShape& shape, Random& random, CircuitBuildings& buildings);
    void ShowVolcano(const CircuitShape& shape);
    void ShowBuildings(CircuitBuildings& buildings);
    void ShowLamps(CircuitBuildings& buildings);
    void AddGlow(Vector3 place, Vector2 size, Color color);
    static std::shared_ptr<Material> MakeMaterial(const char* name, const Surface& surface);
    // As an object with the material's name.
    SceneObject& Show(std::shared_ptr<const Material> material, MeshBuilder& mesh, const Surface& surface);
    SceneObject& Show(const char* name, MeshBuilder& mesh, const Surface& surface) {
        return Show(MakeMaterial(name, surface), mesh, surface);
    }

    // The gantry's lamps are lit with those of the screen, and go out with them.
    void HearLight(const OnRacingLightTurningOn& event);
    void HearCountdownFinished(const OnRaceCountdownFinished&);

    std::vector<Ref<SceneObject>> m_startLamps;
};

} // namespace torvane
