#pragma once
#include "engine/scene/SceneObject.h"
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
    void AddGlow(Vector3 place);
    SceneObject& Show(const char* name, Mesh mesh, Shader shader, bool castsShadows, int layer = 0);
    // As an object with the material's name.
    SceneObject& Show(std::shared_ptr<const Material> material, Mesh mesh, bool castsShadows, int layer = 0);
};

} // namespace torvane
