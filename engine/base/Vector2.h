/*
 * A pair of floats with its arithmetic, for points, directions and sizes in the plane. Operators
 * work on each component and give new values; the assigning ones are built on them. Length and
 * Distance rest on Dot, and Normalized on Length.
 */
#pragma once
#include "engine/base/Members.h"

#include <algorithm>
#include <cmath>

namespace torvane {

struct Vector2 {
    float x = 0;
    float y = 0;
    MEMBERS(x, y)

    constexpr Vector2 operator+(Vector2 o) const { return {x + o.x, y + o.y}; }
    constexpr Vector2 operator-(Vector2 o) const { return {x - o.x, y - o.y}; }
    constexpr Vector2 operator-() const { return {-x, -y}; }
    constexpr Vector2 operator*(float s) const { return {x * s, y * s}; }
    // Component by component, unlike Dot: (2, 3) * (4, 5) is (8, 15), while their Dot is 23.
    constexpr Vector2 operator*(Vector2 o) const { return {x * o.x, y * o.y}; }
    constexpr Vector2 operator/(float s) const { return {x / s, y / s}; }
    constexpr Vector2 operator/(Vector2 o) const { return {x / o.x, y / o.y}; }
    constexpr Vector2& operator+=(Vector2 o) { return *this = *this + o; }
    constexpr Vector2& operator-=(Vector2 o) { return *this = *this - o; }
    constexpr Vector2& operator*=(float s) { return *this = *this * s; }
    // Exact, without tolerance: results that differ by a rounding are unequal.
    constexpr bool operator==(const Vector2&) const = default;
};

constexpr float Dot(Vector2 a, Vector2 b) { return a.x * b.x + a.y * b.y; }
// Positive when b lies anticlockwise of a.
constexpr float Cross(Vector2 a, Vector2 b) { return a.x * b.y - a.y * b.x; }
inline float Length(Vector2 v) { return std::sqrt(Dot(v, v)); }
inline float Distance(Vector2 a, Vector2 b) { return Length(b - a); }
inline Vector2 Normalized(Vector2 v) {
    const float length = Length(v);
    // A vector without length has no direction and stays zero, where dividing would give NaN.
    return length > 0 ? v / length : Vector2{};
}
// The corners of the area around both.
constexpr Vector2 Min(Vector2 a, Vector2 b) { return {std::min(a.x, b.x), std::min(a.y, b.y)}; }
constexpr Vector2 Max(Vector2 a, Vector2 b) { return {std::max(a.x, b.x), std::max(a.y, b.y)}; }
// t isn't clamped: from 2 to 6, 0.25 gives 3 and 1.5 gives 8.
constexpr Vector2 Lerp(Vector2 a, Vector2 b, float t) { return a + (b - a) * t; }

} // namespace torvane
