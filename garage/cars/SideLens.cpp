#include "garage/cars/SideLens.h"

namespace torvane {

float SideLens(const Pose& car, Vector3 camera, float least) {
    constexpr float kWidest = 1.3f;
    // Sines of the angle to the car's long axis, where it begins to be too long and where all of it is seen.
    constexpr float kCorner = 0.54f;
    constexpr float kSide = 0.9f;
    const Vector3 way = camera - car.position;
    const float sine = std::abs(Dot(way, car.rotation * Vector3{1, 0, 0})) / std::hypot(way.x, way.z);
    const float share = std::max(std::clamp((sine - kCorner) / (kSide - kCorner), 0.0f, 1.0f), least);
    return std::lerp(1.0f, kWidest, share * share * (3 - 2 * share));
}

float ShareOnWayRound(float degreesLeft) {
    constexpr float kChangesWithin = 45;
    return std::clamp(std::min(degreesLeft, 360 - degreesLeft) / kChangesWithin, 0.0f, 1.0f);
}

} // namespace torvane
