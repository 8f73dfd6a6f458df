#pragma once
#include "engine/base/Quaternion.h"

namespace torvane {

// Where something is, how it is turned and how large, seen from what it hangs on.
struct Pose {
    Vector3 position;
    Quaternion rotation;
    Vector3 scale{1, 1, 1};

    constexpr Vector3 ToOuter(Vector3 point) const { return position + rotation * (scale * point); }
    constexpr Vector3 ToInner(Vector3 point) const {
        const Vector3 turned = rotation.Inverse() * (point - position);
        const auto divide = [](float value, float by) { return by != 0 ? value / by : 0; };
        return {divide(turned.x, scale.x), divide(turned.y, scale.y), divide(turned.z, scale.z)};
    }
    // The inner pose as seen from outside this one.
    constexpr Pose operator*(const Pose& inner) const {
        return {ToOuter(inner.position), rotation * inner.rotation, scale * inner.scale};
    }
    constexpr bool operator==(const Pose&) const = default;
};

} // namespace torvane
