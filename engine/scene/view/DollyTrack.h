#pragma once
#include "engine/scene/SceneObject.h"

namespace torvane {

// A smooth path through points, as its object sees them, for cameras and whatever else travels.
class DollyTrack : public Component {
public:
    std::vector<Vector3> points;
    bool isClosed = false;
    MEMBERS(points, isClosed)

    // The position at the last point, or back at the first of a closed track.
    float Length() const;
    // In the world; position 1.5 lies half-way between the second and the third point.
    Vector3 At(float position) const;
    // The position nearest to a point of the world.
    float Nearest(Vector3 point) const;

private:
    Vector3 Point(int index) const;
};

} // namespace torvane
