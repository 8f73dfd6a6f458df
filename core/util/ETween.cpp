#include "core/util/ETween.h"

#include "engine/scene/World.h"

namespace torvane::ETween {
namespace {

// What is left of the way after this frame.
float Rest(float omega) { return std::min(1.0f, std::exp(-omega * World::Current().clock.FrameTime())); }

} // namespace

float Step(float current, float target, float omega) { return target + (current - target) * Rest(omega); }

Vector3 Step(Vector3 current, Vector3 target, float omega) { return Lerp(target, current, Rest(omega)); }

Quaternion Step(Quaternion current, Quaternion target, float omega) {
    constexpr float kAlike = 0.999999f;
    const float likeness = Dot(current, target);
    if (likeness > kAlike) return target;
    // A rotation and its opposite are the same; the nearer one gives the shorter way.
    const float rest = Rest(omega);
    const float share = likeness < 0 ? -rest : rest;
    const auto mix = [&](float from, float to) { return to * (1 - rest) + from * share; };
    return Normalized(
        {mix(current.x, target.x), mix(current.y, target.y), mix(current.z, target.z), mix(current.w, target.w)});
}

} // namespace torvane::ETween
