#pragma once
#include "engine/base/Quaternion.h"

namespace torvane {

// Where something is, how it is turned and how large, seen from what it hangs on.
struct Pose {
    Vector3 position;
    Quaternion rotation;
    Vector3 scale{1, 1, 1};

    constexpr Vector3 ToOuter(Vector3 point) const { return position + rotation * (scale * point); }
    constexpr Vector3 ToInner(Vector3 point) const { return Unscaled(rotation.Inverse() * (point - position)); }
    // The inner pose as seen from outside this one.
    constexpr Pose operator*(const Pose& inner) const {
        return {ToOuter(inner.position), rotation * inner.rotation, scale * inner.scale};
    }
    // The other way round: what this one has to hold to stand there.
    constexpr Pose ToInner(const Pose& outer) const {
        return {ToInner(outer.position), rotation.Inverse() * outer.rotation, Unscaled(outer.scale)};
    }
    constexpr bool operator==(const Pose&) const = default;

private:
    // What is scaled to nothing stays there.
    constexpr Vector3 Unscaled(Vector3 size) const {
        const auto divide = [](float value, float by) { return by != 0 ? value / by : 0; };
        return {divide(size.x, scale.x), divide(size.y, scale.y), divide(size.z, scale.z)};
    }
};

} // namespace torvane
