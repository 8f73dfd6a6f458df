#pragma once
#include "engine/base/Vector3.h"

#include <cmath>
#include <numbers>

namespace torvane {

inline constexpr float kDegrees = std::numbers::pi_v<float> / 180.0f;

struct Quaternion {
    float x = 0;
    float y = 0;
    float z = 0;
    float w = 1;
    MEMBERS(w, x, y, z)

    // Degrees; rolls about z first, then pitches about x, then turns about y.
    static Quaternion FromEuler(Vector3 degrees);
    static Quaternion AroundAxis(Vector3 axis, float degrees);
    // The rotation that looks along `forward` with its head towards `up`.
    static Quaternion LookAlong(Vector3 forward, Vector3 up = {0, 1, 0});

    // Each angle in [0, 360).
    Vector3 ToEuler() const;

    constexpr Quaternion Inverse() const { return {-x, -y, -z, w}; }
    constexpr Quaternion operator*(Quaternion o) const {
        return {w * o.x + x * o.w + y * o.z - z * o.y, w * o.y - x * o.z + y * o.w + z * o.x,
                w * o.z + x * o.y - y * o.x + z * o.w, w * o.w - x * o.x - y * o.y - z * o.z};
    }
    constexpr Vector3 operator*(Vector3 v) const {
        const Vector3 axis{x, y, z};
        const Vector3 t = Cross(axis, v) * 2.0f;
        return v + t * w + Cross(axis, t);
    }
    constexpr bool operator==(const Quaternion&) const = default;
};

constexpr float Dot(Quaternion a, Quaternion b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w; }
Quaternion Normalized(Quaternion q);
// The shorter way round, at constant speed.
Quaternion Slerp(Quaternion a, Quaternion b, float t);
// The angle between two rotations, in degrees.
float Angle(Quaternion a, Quaternion b);

} // namespace torvane
