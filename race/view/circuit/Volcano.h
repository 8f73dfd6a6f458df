#pragma once
#include "race/view/circuit/CircuitLook.h"
#include "race/view/circuit/CircuitShape.h"
#include "race/view/circuit/MeshBuilder.h"

namespace torvane {

// A mountain near the road, by itself. Its crater glows, and lava runs down from it towards the road.
class Volcano {
public:
    Volcano(const CircuitShape& shape, const CircuitLook& look);

    // Of the ground there, where other hills would be so high: they keep away from it.
    float HeightAmong(float hills, Vector2 ground) const;
    // Above the crater.
    Vector3 Top() const;
    void AddLava(MeshBuilder& lava) const;

private:
    float HeightAt(float distance) const;
    void AddStream(float turn, float length, MeshBuilder& lava) const;

    Vector2 m_out;
    Vector2 m_middle;
};

} // namespace torvane
