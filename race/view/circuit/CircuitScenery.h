#pragma once
#include "engine/scene/SceneObject.h"
#include "race/view/circuit/CircuitLook.h"
#include "race/view/circuit/MeshBuilder.h"

namespace torvane {

// Builds the circuit that is raced on as a place, from the same lines that the race is computed with.
class CircuitScenery : public Component, public CircuitLook {
public:
    void OnCreated() override;

private:
    void Show(const char* name, Mesh mesh, Shader shader, bool castsShadows);
};

} // namespace torvane
