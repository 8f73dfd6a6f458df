/*
 * Three floats with their arithmetic, for positions, directions and sizes in the world. The
 * operators work on each component, and the free functions build on them and on Dot. Everything
 * passes by value and keeps no state, so only the assigning operators change a vector.
 */
#pragma once
#include "engine/base/Members.h"

#include <algorithm>
#include <cmath>

namespace torvane {

// The world's axes: x to the right, y up, z ahead. A heading of 0 looks along +z and grows towards +x.
struct Vector3 {
    float x = 0;
    float y = 0;
    float z = 0;
    MEMBERS(x, y, z)

    constexpr Vector3 operator+(Vector3 o) const { return {x + o.x, y + o.y, z + o.z}; }
    constexpr Vector3 operator-(Vector3 o) const { return {x - o.x, y - o.y, z - o.z}; }
    constexpr Vector3 operator-() const { return {-x, -y, -z}; }
    constexpr Vector3 operator*(float s) const { return {x * s, y * s, z * s}; }
    // Scales each axis by its own factor; Dot and Cross are the products of directions.
    constexpr Vector3 operator*(Vector3 o) const { return {x * o.x, y * o.y, z * o.z}; }
    constexpr Vector3 operator/(float s) const { return {x / s, y / s, z / s}; }
    constexpr Vector3 operator/(Vector3 o) const { return {x / o.x, y / o.y, z / o.z}; }
    constexpr Vector3& operator+=(Vector3 o) { return *this = *this + o; }
    constexpr Vector3& operator-=(Vector3 o) { return *this = *this - o; }
    constexpr Vector3& operator*=(float s) { return *this = *this * s; }
    // Compares exactly, so computed positions rarely suit it.
    constexpr bool operator==(const Vector3&) const = default;
};

constexpr float Dot(Vector3 a, Vector3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
// At right angles to both. Right (1, 0, 0) with up (0, 1, 0) gives ahead (0, 0, 1); swapping the
// two turns the result around.
constexpr Vector3 Cross(Vector3 a, Vector3 b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
inline float Length(Vector3 v) { return std::sqrt(Dot(v, v)); }
inline float Distance(Vector3 a, Vector3 b) { return Length(b - a); }
inline Vector3 Normalized(Vector3 v) {
    const float length = Length(v);
    // Zero stays zero instead of becoming NaN, so a caller may get a result of length 0.
    return length > 0 ? v / length : Vector3{};
}
// The corners of the box around both.
constexpr Vector3 Min(Vector3 a, Vector3 b) { return {std::min(a.x, b.x), std::min(a.y, b.y), std::min(a.z, b.z)}; }
constexpr Vector3 Max(Vector3 a, Vector3 b) { return {std::max(a.x, b.x), std::max(a.y, b.y), std::max(a.z, b.z)}; }
// Goes beyond the ends where t lies outside 0 to 1.
constexpr Vector3 Lerp(Vector3 a, Vector3 b, float t) { return a + (b - a) * t; }

} // namespace torvane
