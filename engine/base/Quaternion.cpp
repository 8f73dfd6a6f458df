/*
 * Builds rotations from an axis, Euler angles or a viewing direction, turns them back into angles,
 * and blends or compares them. In a product the right factor acts first, which gives FromEuler its
 * order. The formulas expect unit quaternions.
 */
#include "engine/base/Quaternion.h"

namespace torvane {

Quaternion Quaternion::AroundAxis(Vector3 axis, float degrees) {
    const float half = degrees * kDegrees / 2;
    const Vector3 v = Normalized(axis) * std::sin(half);
    return {v.x, v.y, v.z, std::cos(half)};
}

Quaternion Quaternion::FromEuler(Vector3 degrees) {
    return AroundAxis({0, 1, 0}, degrees.y) * AroundAxis({1, 0, 0}, degrees.x) * AroundAxis({0, 0, 1}, degrees.z);
}

Quaternion Quaternion::LookAlong(Vector3 forward, Vector3 up) {
    const Vector3 z = Normalized(forward);
    Vector3 x = Cross(up, z);
    // An `up` along `forward` makes the cross product vanish, so another axis stands in: looking
    // along (0, 1, 0), z is used and x becomes (-1, 0, 0).
    if (Dot(x, x) < 1e-8f) x = Cross(std::abs(z.y) > 0.5f ? Vector3{0, 0, 1} : Vector3{0, 1, 0}, z);
    x = Normalized(x);
    const Vector3 y = Cross(z, x);

    // The columns x, y, z as a rotation; the largest component is found first, which keeps the division stable.
    const float trace = x.x + y.y + z.z;
    // The trace is 4w² - 1, so s is 4w: without any turn the trace is 3, s is 4 and w is 1.
    if (trace > 0) {
        const float s = std::sqrt(trace + 1) * 2;
        return {(y.z - z.y) / s, (z.x - x.z) / s, (x.y - y.x) / s, s / 4};
    }
    if (x.x > y.y && x.x > z.z) {
        const float s = std::sqrt(1 + x.x - y.y - z.z) * 2;
        return {s / 4, (y.x + x.y) / s, (z.x + x.z) / s, (y.z - z.y) / s};
    }
    if (y.y > z.z) {
        const float s = std::sqrt(1 + y.y - x.x - z.z) * 2;
        return {(y.x + x.y) / s, s / 4, (z.y + y.z) / s, (z.x - x.z) / s};
    }
    const float s = std::sqrt(1 + z.z - x.x - y.y) * 2;
    return {(z.x + x.z) / s, (z.y + y.z) / s, s / 4, (x.y - y.x) / s};
}

Vector3 Quaternion::ToEuler() const {
    const auto turn = [](float radians) {
        // Adding a full turn first brings negative angles into range: -90 becomes 270.
        const float degrees = std::fmod(radians / kDegrees + 360.0f, 360.0f);
        return degrees < 360.0f ? degrees : 0.0f;
    };
    const float sinPitch = 2 * (w * x - y * z);
    // Near the poles both arguments of each atan2 below approach 0 and would give noise.
    if (std::abs(sinPitch) > 0.99999f) {
        // Looking straight up or down, turning and rolling are the same motion: call it turning.
        return {turn(std::copysign(90 * kDegrees, sinPitch)), turn(2 * std::atan2(y, w)), 0};
    }
    return {turn(std::asin(sinPitch)), turn(std::atan2(2 * (w * y + x * z), 1 - 2 * (x * x + y * y))),
            turn(std::atan2(2 * (w * z + x * y), 1 - 2 * (x * x + z * z)))};
}

Quaternion Normalized(Quaternion q) {
    const float length = std::sqrt(Dot(q, q));
    // A length of 0 can't be divided by and gives the identity.
    return length > 0 ? Quaternion{q.x / length, q.y / length, q.z / length, q.w / length} : Quaternion{};
}

Quaternion Slerp(Quaternion a, Quaternion b, float t) {
    float cosine = Dot(a, b);
    // q and -q are the same rotation; flipping the sign of b's weight takes the shorter way.
    const float side = cosine < 0 ? -1.0f : 1.0f;
    cosine *= side;
    float from = 1 - t;
    float to = t;
    // For nearly equal rotations sin(angle) approaches 0, so the plain linear weights stay.
    if (cosine < 0.9995f) {
        const float angle = std::acos(cosine);
        from = std::sin(from * angle) / std::sin(angle);
        to = std::sin(to * angle) / std::sin(angle);
    }
    to *= side;
    return Normalized({a.x * from + b.x * to, a.y * from + b.y * to, a.z * from + b.z * to, a.w * from + b.w * to});
}

float Angle(Quaternion a, Quaternion b) {
    // Rounding can lift the cosine above 1, where acos gives NaN.
    const float cosine = std::min(1.0f, std::abs(Dot(a, b)));
    return 2 * std::acos(cosine) / kDegrees;
}

} // namespace torvane
