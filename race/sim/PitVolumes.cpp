/*
 * Tells whether a car's straight way in one step enters a turned rectangle, by bringing both ends
 * into the rectangle's own axes and cutting the way down to the part that lies between both pairs
 * of sides.
 */
#include "race/sim/PitVolumes.h"

#include "engine/base/Trigonometry.h"

namespace torvane {
namespace {

bool IsInside(Vector2 place, Vector2 halfSize) {
    return std::abs(place.x) <= halfSize.x && std::abs(place.y) <= halfSize.y;
}

// Cuts the way [0, 1] down to its part between the two sides across one axis.
void Clip(float from, float way, float halfSize, float& begin, float& end) {
    // Here there is nothing to divide by; outside the sides, a begin of 2 lies past the largest
    // end, 1, so the way counts as a miss.
    if (way == 0) {
        if (std::abs(from) > halfSize) begin = 2;
        return;
    }
    // From -3 with a way of 4 and a half size of 1, the part is 0.5 to 1.
    const float one = (-halfSize - from) / way;
    const float other = (halfSize - from) / way;
    begin = std::max(begin, std::min(one, other));
    end = std::min(end, std::max(one, other));
}

} // namespace

bool EntersVolume(const PitVolume& volume, Vector2 from, Vector2 to) {
    const auto [sine, cosine] = SinCos(volume.angle);
    const auto toLocal = [&](Vector2 place) {
        const Vector2 way = place - volume.position;
        return Vector2{way.x * cosine - way.y * sine, way.x * sine + way.y * cosine};
    };
    const Vector2 start = toLocal(from);
    // Only coming in counts, so a start inside or on the border is no entry.
    if (IsInside(start, volume.halfSize)) return false;
    const Vector2 way = toLocal(to) - start;
    float begin = 0;
    float end = 1;
    Clip(start.x, way.x, volume.halfSize.x, begin, end);
    Clip(start.y, way.y, volume.halfSize.y, begin, end);
    return begin <= end;
}

} // namespace torvane
