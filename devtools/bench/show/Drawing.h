#pragma once
#include "engine/scene/view/ModelView.h"
#include "race/sim/CollisionBox.h"
#include "race/view/circuit/MeshBuilder.h"

namespace torvane {

// Lines and points on the road, as bright at night as by day. Places are on the ground: x is the world's x, y its z.
class Drawing {
public:
    void AddWay(Vector2 from, Vector2 to, Color color);
    void AddPoint(Vector2 place, float radius, Color color);
    // The outline of a box as cars have them.
    void AddFrame(const CollisionBox& box, Color color);
    void ShowIn(ModelView& view);

private:
    MeshBuilder m_mesh;
};

} // namespace torvane
