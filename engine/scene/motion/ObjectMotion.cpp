/*
 * Builds ready-made motions of a scene object on top of TweenTo and TweenFrom, which read the
 * starting value when the motion begins, after its delay, and not when the function is called.
 * From then on each frame's value is worked out from that start and the share of the way, so
 * rounding doesn't add up over the frames. The lambdas hold the object by reference and rely on
 * the tween ceasing to call them once its target is gone.
 */
#include "engine/scene/motion/ObjectMotion.h"

#include "engine/base/CatmullRom.h"

#include <numbers>

namespace torvane {
namespace {

constexpr float kPi = std::numbers::pi_v<float>;

// The sine makes half a wave for each swing, to alternate sides, while 1 - way lets it fade. With
// 5 swings the first peak comes at way 0.1 with 0.9 of the full blow. At way 1 the factor is
// exactly 0, whatever rounding leaves in the sine.
float Swing(float way, int swings) { return std::sin(way * kPi * static_cast<float>(swings)) * (1 - way); }

} // namespace

// Start and end are world positions, so a parent that moves meanwhile doesn't bend the path.
Tween MoveTo(SceneObject& object, Vector3 worldPosition, float seconds) {
    return TweenTo<Vector3>(
        object, [&object] { return object.WorldPose().position; },
        [&object](const Vector3& position) { object.SetWorldPosition(position); }, worldPosition, seconds);
}

Tween MoveLocalTo(SceneObject& object, Vector3 position, float seconds) {
    return TweenTo<Vector3>(
        object, [&object] { return object.LocalPose().position; },
        [&object](const Vector3& now) { object.SetLocalPosition(now); }, position, seconds);
}

Tween ScaleTo(SceneObject& object, Vector3 scale, float seconds) {
    return TweenTo<Vector3>(
        object, [&object] { return object.LocalPose().scale; },
        [&object](const Vector3& now) { object.SetLocalScale(now); }, scale, seconds);
}

Tween RotateBy(SceneObject& object, Vector3 degrees, float seconds) {
    return TweenFrom<Quaternion>(
        object, seconds, [&object] { return object.LocalPose().rotation; },
        [&object, degrees](const Quaternion& start, float way) {
            // The angles are scaled before they become a rotation: 720 degrees at way 0.125 give
            // 90. Mixing two finished rotations would lose the full turns. The turn is multiplied
            // on the right of the start, so it's made in the object's own axes.
            object.SetLocalRotation(start * Quaternion::FromEuler(degrees * way));
        });
}

Tween RotateTo(SceneObject& object, Quaternion localRotation, float seconds) {
    return TweenFrom<Quaternion>(
        object, seconds, [&object] { return object.LocalPose().rotation; },
        [&object, localRotation](const Quaternion& start, float way) {
            object.SetLocalRotation(Slerp(start, localRotation, way));
        });
}

Tween MoveAlong(SceneObject& object, std::vector<Vector3> points, float seconds) {
    return TweenFrom<Vector3>(
        object, seconds, [&object] { return object.WorldPose().position; },
        [&object, points = std::move(points)](const Vector3& start, float way) {
            const auto count = static_cast<int>(points.size());
            const auto point = [&](int i) {
                // Point 0 is the start and point i is points[i - 1]. Indices beyond either end
                // repeat the end point, which gives the curve the neighbours it needs there.
                return i <= 0 ? start : points[static_cast<size_t>(std::min(i, count) - 1)];
            };
            const float place = way * static_cast<float>(count);
            // Each stretch takes the same share of the way, however long it is. With 2 points, way
            // 0.5 gives place 1, the beginning of stretch 1 and so the first point. At way 1 place
            // is 2, but from stays 1, so the stretch ends at its share 1 on the last point.
            const int from = std::clamp(static_cast<int>(place), 0, std::max(0, count - 1));
            object.SetWorldPosition(CatmullRom(point(from - 1), point(from), point(from + 1), point(from + 2),
                                               place - static_cast<float>(from)));
        });
}

Tween PunchScale(SceneObject& object, Vector3 by, float seconds, int swings) {
    return TweenFrom<Vector3>(
        object, seconds, [&object] { return object.LocalPose().scale; },
        [&object, by, swings](const Vector3& start, float way) {
            object.SetLocalScale(start + by * Swing(way, swings));
        });
}

Tween PunchPosition(SceneObject& object, Vector3 by, float seconds, int swings) {
    return TweenFrom<Vector3>(
        object, seconds, [&object] { return object.LocalPose().position; },
        [&object, by, swings](const Vector3& start, float way) {
            object.SetLocalPosition(start + by * Swing(way, swings));
        });
}

Tween JumpTo(SceneObject& object, Vector3 localPosition, float height, int leaps, float seconds) {
    return TweenFrom<Vector3>(
        object, seconds, [&object] { return object.LocalPose().position; },
        [&object, localPosition, height, leaps](const Vector3& start, float way) {
            const float rise = std::abs(std::sin(way * kPi * static_cast<float>(leaps))) * height;
            // Just at the end the sine of a multiple of pi isn't exactly 0 in floats, so the rise
            // is dropped there and the object lands on the target itself.
            object.SetLocalPosition(Lerp(start, localPosition, way) + Vector3{0, way < 1 ? rise : 0, 0});
        });
}

} // namespace torvane
