/*
 * Turns a position along the track into a place in the world, with whole numbers at the points and
 * a Catmull-Rom curve between them. Nearest goes the other way by trying positions through At.
 */
#include "engine/scene/view/DollyTrack.h"

#include "engine/base/CatmullRom.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(DollyTrack)

float DollyTrack::Length() const {
    const auto count = static_cast<float>(points.size());
    return isClosed ? count : std::max(count - 1, 0.0f);
}

Vector3 DollyTrack::Point(int index) const {
    const int count = static_cast<int>(points.size());
    // The curve asks for neighbours beyond the ends. A closed track of 3 wraps -1 to 2, where the
    // second addition makes up for the negative remainder; an open one repeats its end points.
    const int place = isClosed ? (index % count + count) % count : std::clamp(index, 0, count - 1);
    return points[static_cast<size_t>(place)];
}

Vector3 DollyTrack::At(float position) const {
    // Point needs at least one point, so an empty track is just its object's place.
    if (points.empty()) return Object().WorldPose().position;
    if (!isClosed) position = std::clamp(position, 0.0f, Length());
    const float start = std::floor(position);
    const float t = position - start;
    const int index = static_cast<int>(start);
    return Object().WorldPose().ToOuter(
        CatmullRom(Point(index - 1), Point(index), Point(index + 1), Point(index + 2), t));
}

// Tries sixteen positions for each stretch, so the answer is exact to about a sixteenth and the
// cost grows with the number of points.
float DollyTrack::Nearest(Vector3 point) const {
    constexpr int kStepsPerPoint = 16;
    const int steps = static_cast<int>(Length()) * kStepsPerPoint;
    float nearest = 0;
    float least = Distance(At(0), point);
    for (int i = 1; i <= steps; ++i) {
        const float position = static_cast<float>(i) / kStepsPerPoint;
        const float distance = Distance(At(position), point);
        // The earlier of equals stays, so the start of a closed track gives 0 and not its length.
        if (distance >= least) continue;
        least = distance;
        nearest = position;
    }
    return nearest;
}

} // namespace torvane
