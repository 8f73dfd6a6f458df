#pragma once
#include "engine/scene/Pose.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <span>

namespace torvane {

// A box along the axes, around its centre. An empty one reaches less than nothing to each side.
struct Box {
    Vector3 center;
    // To each side of the centre.
    Vector3 extent{-1, -1, -1};

    static constexpr Box FromCorners(Vector3 low, Vector3 high) { return {(low + high) * 0.5f, (high - low) * 0.5f}; }

    // An empty one around nothing.
    static constexpr Box Around(std::span<const Vector3> points) {
        if (points.empty()) return {};
        Vector3 low = points.front();
        Vector3 high = low;
        for (const Vector3 point : points) {
            low = Min(low, point);
            high = Max(high, point);
        }
        return FromCorners(low, high);
    }
    constexpr bool IsEmpty() const { return extent.x < 0; }
    constexpr Vector3 Low() const { return center - extent; }
    constexpr Vector3 High() const { return center + extent; }
    float Radius() const { return IsEmpty() ? 0 : Length(extent); }

    void Include(const Box& other) {
        if (other.IsEmpty()) return;
        *this = IsEmpty() ? other : Around(std::array{Low(), High(), other.Low(), other.High()});
    }
    // The box around this one when it stands there.
    Box In(const Pose& pose) const {
        if (IsEmpty()) return *this;
        const auto reach = [&](Vector3 side) {
            const Vector3 turned = pose.rotation * side;
            return Vector3{std::abs(turned.x), std::abs(turned.y), std::abs(turned.z)};
        };
        const Vector3 scaled = extent * pose.scale;
        return {pose.ToOuter(center), reach({scaled.x, 0, 0}) + reach({0, scaled.y, 0}) + reach({0, 0, scaled.z})};
    }
    constexpr bool operator==(const Box&) const = default;
};

} // namespace torvane
