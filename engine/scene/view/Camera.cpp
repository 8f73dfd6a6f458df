/*
 * Converts between world, viewport and pixels and decides what a camera shows. HalfSize is the
 * common base: the conversions, the side planes in Sees and ShareOfHeight take the lens from it,
 * so perspective, orthographic and keepsWidth are told apart there. Points are first turned into
 * the camera's own axes, where z is the distance ahead. Boxes are tested by the sphere around
 * them, which is quick but may let through a box that lies just outside the picture.
 */
#include "engine/scene/view/Camera.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(Camera)

Rect Camera::PixelRect() const {
    const Vector2 size = target ? target->Size() : World::Current().screen.Size();
    return {viewport.x * size.x, viewport.y * size.y, viewport.width * size.x, viewport.height * size.y};
}

float Camera::Aspect() const {
    const Rect rect = PixelRect();
    // A rect without height counts as square, so that nothing is divided by 0.
    return rect.height > 0 ? rect.width / rect.height : 1;
}

Vector2 Camera::HalfSize(float distance) const {
    const float half = orthographic ? orthographicSize : distance * std::tan(fieldOfView * kDegrees / 2);
    // At 90 degrees and distance 10 half is 10. With an aspect of 2 that gives 20 by 10, or 10 by
    // 5 when the width is kept.
    return keepsWidth ? Vector2{half, half / Aspect()} : Vector2{half * Aspect(), half};
}

float Camera::Widen(float fieldOfView, float times) {
    // What is seen of a wall grows with the tangent and not with the angle: twice as much as at 90
    // degrees takes about 127, not 180.
    return 2 * std::atan(std::tan(fieldOfView * kDegrees / 2) * times) / kDegrees;
}

Vector3 Camera::WorldToViewport(Vector3 point) const {
    const Pose& pose = Object().WorldPose();
    const Vector3 seen = pose.rotation.Inverse() * (point - pose.position);
    // The absolute distance keeps points behind the camera from being mirrored; the sign of z
    // tells them apart. At distance 0 a perspective view has no size, and the share becomes the
    // middle.
    const Vector2 half = HalfSize(std::abs(seen.z));
    const auto share = [](float value, float by) { return by > 0 ? value / by / 2 + 0.5f : 0.5f; };
    return {share(seen.x, half.x), share(seen.y, half.y), seen.z};
}

Vector3 Camera::WorldToScreen(Vector3 point) const {
    const Vector3 seen = WorldToViewport(point);
    const Rect rect = PixelRect();
    return {rect.x + seen.x * rect.width, rect.y + seen.y * rect.height, seen.z};
}

Vector3 Camera::ViewportToWorld(Vector3 point) const {
    const Pose& pose = Object().WorldPose();
    const Vector2 half = HalfSize(point.z);
    return pose.position + pose.rotation * Vector3{(point.x * 2 - 1) * half.x, (point.y * 2 - 1) * half.y, point.z};
}

Ray Camera::ViewportPointToRay(Vector2 point) const {
    const Vector3 from = ViewportToWorld({point.x, point.y, nearClip});
    // The direction comes from two points one unit apart in depth, which leans the ray in
    // perspective and keeps it parallel in an orthographic view.
    return {from, Normalized(ViewportToWorld({point.x, point.y, nearClip + 1}) - from)};
}

Ray Camera::ScreenPointToRay(Vector2 pixel) const {
    const Rect rect = PixelRect();
    return ViewportPointToRay({(pixel.x - rect.x) / rect.width, (pixel.y - rect.y) / rect.height});
}

bool Camera::Reaches(const Box& box, int layer) const {
    if (!ShowsLayer(layer)) return false;
    // The layer must be from 0 to 31, as it's both a bit of the mask and an index here.
    const float limit = layerDistances[static_cast<size_t>(layer)];
    // Measured to the near side of the sphere: a box 120 away with radius 30 is still within a
    // limit of 100.
    return Distance(box.center, Object().WorldPose().position) - box.Radius() <= (limit > 0 ? limit : farClip);
}

bool Camera::Sees(const Box& box, int layer) const {
    if (!Reaches(box, layer)) return false;
    const Pose& pose = Object().WorldPose();
    const float radius = box.Radius();
    const Vector3 seen = pose.rotation.Inverse() * (box.center - pose.position);
    if (seen.z + radius < nearClip || seen.z - radius > farClip) return false;

    // How far the centre lies outside the plane of a side, which leans outwards unless the camera is orthographic.
    const Vector2 half = HalfSize(1);
    const auto isOutside = [&](float across, float halfSide) {
        if (orthographic) return std::abs(across) - radius > halfSide;
        // The square root turns the sideways excess into the distance from the leaning plane. With
        // halfSide 1, a centre 12 across and 10 ahead lies about 1.4 outside, so radius 2 is seen
        // and radius 1 isn't.
        return (std::abs(across) - seen.z * halfSide) / std::sqrt(1 + halfSide * halfSide) > radius;
    };
    return !isOutside(seen.x, half.x) && !isOutside(seen.y, half.y);
}

float Camera::ShareOfHeight(Vector3 center, float radius) const {
    // The straight distance doesn't change when the camera turns, so neither does the share. The
    // near clip as its lower bound avoids a division by 0 at the camera itself.
    const float distance = std::max(Distance(center, Object().WorldPose().position), nearClip);
    return radius / HalfSize(distance).y;
}

// Holders are counted, so when several screens overlap, the cameras stay off until the last one
// lets go.
SceneCamerasOff::SceneCamerasOff() { ++System<Count>().holders; }

SceneCamerasOff::~SceneCamerasOff() { --System<Count>().holders; }

bool SceneCamerasOff::IsHeld() { return System<Count>().holders > 0; }

} // namespace torvane
