/*
 * Collects flat shapes in one mesh just above the ground and hands them to a view as a single
 * model. Everything has to be added before ShowIn, which takes the mesh.
 */
#include "devtools/bench/show/Drawing.h"

#include "race/sim/RacingTrackService.h"

namespace torvane {
namespace {

// Above the road and its marks.
constexpr float kHeight = 0.12f;
constexpr float kWidth = 0.16f;

} // namespace

void Drawing::AddWay(Vector2 from, Vector2 to, Color color) {
    const Vector2 way = to - from;
    const float length = Length(way);
    // Two equal places have no direction, and dividing by the length below would give no valid
    // number.
    if (length == 0) return;
    const Vector2 middle = (from + to) / 2;
    m_mesh.AddFloor({middle.x, kHeight, middle.y}, way / length, {kWidth, length}, color);
}

void Drawing::AddPoint(Vector2 place, float radius, Color color) {
    m_mesh.AddDiamond({place.x, kHeight, place.y}, radius, color);
}

// The corners go around the box, so joining each to the next, and the last to the first, gives its
// four edges. Half sizes of 1.5 and 3.5 make a frame 3 wide and 7 long.
void Drawing::AddFrame(const CollisionBox& box, Color color) {
    const Vector2 middle = GroundOf(box.center);
    const Vector2 ahead = GroundOf(box.ahead) * box.halfSize.y;
    const Vector2 left = LeftOf(GroundOf(box.ahead)) * box.halfSize.x;
    const std::array corners{middle + ahead + left, middle + ahead - left, middle - ahead - left,
                             middle - ahead + left};
    for (size_t i = 0; i < corners.size(); ++i) AddWay(corners[i], corners[(i + 1) % corners.size()], color);
}

void Drawing::ShowIn(ModelView& view) {
    const auto material = std::make_shared<Material>(Shader::Unlit, "Drawing");
    material->SetDoubleSided(true);
    view.SetModel(Model::FromMesh(m_mesh.Take(), material));
}

} // namespace torvane
