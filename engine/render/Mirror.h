#pragma once
#include "engine/base/Color.h"
#include "engine/scene/view/Box.h"

#include <filament/Box.h>
#include <math/mat4.h>
#include <math/vec3.h>
#include <math/vec4.h>

namespace torvane {

// The renderer's x points to the other side than the world's. Everything that goes to it passes through here.

inline filament::math::float3 ToRenderer(Vector3 v) { return {-v.x, v.y, v.z}; }

inline filament::Box ToRenderer(const Box& box) {
    return {ToRenderer(box.center), {box.extent.x, box.extent.y, box.extent.z}};
}

inline filament::math::mat4f ToRenderer(const Pose& pose) {
    const auto column = [&](Vector3 axis, float scale, float side) {
        return filament::math::float4(ToRenderer(pose.rotation * axis) * (scale * side), 0);
    };
    return {column({1, 0, 0}, pose.scale.x, -1), column({0, 1, 0}, pose.scale.y, 1), column({0, 0, 1}, pose.scale.z, 1),
            filament::math::float4(ToRenderer(pose.position), 1)};
}

// As the renderer's light sees a colour that pictures store.
inline filament::math::float3 ToLight(Color color) {
    const auto light = [](float value) {
        return value <= 0.04045f ? value / 12.92f : std::pow((value + 0.055f) / 1.055f, 2.4f);
    };
    return {light(color.r), light(color.g), light(color.b)};
}

} // namespace torvane
