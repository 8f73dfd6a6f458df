/*
 * Evaluates a curve as cubic Hermite pieces between keys, which have to be sorted by time.
 */
#include "engine/scene/motion/Curve.h"

#include <algorithm>

namespace torvane {

float Curve::At(float time) const {
    if (keys.empty()) return 0;
    const auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (next == keys.begin()) return keys.front().value;
    if (next == keys.end()) return keys.back().value;
    const Key& from = *(next - 1);
    // Above 0, since next is later than the time and from isn't; it also scales the slopes, as t
    // runs from 0 to 1.
    const float length = next->time - from.time;
    const float t = (time - from.time) / length;
    const float t2 = t * t;
    const float t3 = t2 * t;
    return (2 * t3 - 3 * t2 + 1) * from.value + (t3 - 2 * t2 + t) * length * from.slope +
           (3 * t2 - 2 * t3) * next->value + (t3 - t2) * length * next->slope;
}

} // namespace torvane
