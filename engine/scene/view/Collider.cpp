/*
 * Answers where rays hit boxes and balls and whether two boxes touch. Both colliders first work
 * out their place in the world, with half their size as its scale, and then test against that.
 * CastRay goes through the enabled colliders and keeps the nearest hit; Overlap works on two such
 * places alone.
 */
#include "engine/scene/view/Collider.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(BoxCollider)
COMPONENT(SphereCollider)

namespace {

// Scales the extent axis by axis, before any rotation, so the result is a turned box with its half
// sizes in world units.
Pose PlaceOf(const SceneObject& object, Vector3 center, Vector3 extent) {
    const Pose& pose = object.WorldPose();
    return {pose.ToOuter(center), pose.rotation, pose.scale * extent};
}

} // namespace

Pose BoxCollider::Place() const { return PlaceOf(Object(), center, size * 0.5f); }

// Turns the ray into the box's own directions, where the sides lie square to the axes, and
// intersects the stretches between the three pairs of sides. What is left, if anything, is inside
// the box.
std::optional<float> BoxCollider::Hit(const Ray& ray) const {
    const Pose place = Place();
    const Quaternion back = place.rotation.Inverse();
    const Vector3 from = back * (ray.origin - place.position);
    const Vector3 along = back * ray.direction;
    // Starting at 0 makes a ray from inside hit at once, and rules out a box that lies behind.
    float enter = 0;
    float leave = std::numeric_limits<float>::max();
    // The stretch of the ray between each pair of opposite sides.
    const auto cut = [&](float start, float step, float extent) {
        if (step == 0) {
            // A ray parallel to these sides either stays between them or misses; a leave of -1 is
            // below any enter. This also avoids dividing by 0.
            if (std::abs(start) > extent) leave = -1;
            return;
        }
        const float a = (-extent - start) / step;
        const float b = (extent - start) / step;
        enter = std::max(enter, std::min(a, b));
        leave = std::min(leave, std::max(a, b));
    };
    // A mirrored object has a negative scale, which would put the sides the wrong way round.
    cut(from.x, along.x, std::abs(place.scale.x));
    cut(from.y, along.y, std::abs(place.scale.y));
    cut(from.z, along.z, std::abs(place.scale.z));
    return enter <= leave ? std::optional(enter) : std::nullopt;
}

Pose SphereCollider::Place() const { return PlaceOf(Object(), center, {radius, radius, radius}); }

// Solves the quadratic for a direction of length 1. From the origin along z to a ball of radius
// 0.5 at z = 20, half is -20, outside 399.75 and inside 0.25, which gives 20 - 0.5 = 19.5.
std::optional<float> SphereCollider::Hit(const Ray& ray) const {
    const Pose place = Place();
    // Uneven scales don't squash the ball: the largest one sets its radius.
    const float reach = std::max({std::abs(place.scale.x), std::abs(place.scale.y), std::abs(place.scale.z)});
    const Vector3 from = ray.origin - place.position;
    const float half = Dot(from, ray.direction);
    const float outside = Dot(from, from) - reach * reach;
    if (outside <= 0) return 0;
    const float inside = half * half - outside;
    // A half of 0 or more means that the ray starts outside and leads away or past.
    return half < 0 && inside >= 0 ? std::optional(-half - std::sqrt(inside)) : std::nullopt;
}

// Looks for a direction along which the boxes' shadows don't meet: three sides of each and the
// nine cross products between them. One gap is enough to tell them apart.
bool Overlap(const Pose& a, const Pose& b) {
    const Vector3 between = b.position - a.position;
    const float reach = Length(a.scale) + Length(b.scale);
    // The balls around both boxes don't meet, which spares the costlier tests.
    if (Dot(between, between) > reach * reach) return false;

    std::array<Vector3, 3> sidesA;
    std::array<Vector3, 3> sidesB;
    const auto sides = [](const Pose& box, std::array<Vector3, 3>& axes) {
        axes = {box.rotation * Vector3{1, 0, 0}, box.rotation * Vector3{0, 1, 0}, box.rotation * Vector3{0, 0, 1}};
    };
    sides(a, sidesA);
    sides(b, sidesB);
    const auto reachAlong = [](const Pose& box, const std::array<Vector3, 3>& axes, Vector3 axis) {
        return std::abs(Dot(axes[0], axis) * box.scale.x) + std::abs(Dot(axes[1], axis) * box.scale.y) +
               std::abs(Dot(axes[2], axis) * box.scale.z);
    };
    // Two boxes are apart when they are so along a side of one, or across a side of each.
    const auto isGapAlong = [&](Vector3 axis) {
        // The small allowance counts boxes that just touch as overlapping in spite of rounding. An
        // axis needn't have length 1, since both sides of the comparison grow with it.
        return std::abs(Dot(between, axis)) > reachAlong(a, sidesA, axis) + reachAlong(b, sidesB, axis) + 1e-6f;
    };
    if (std::ranges::any_of(sidesA, isGapAlong) || std::ranges::any_of(sidesB, isGapAlong)) return false;
    for (const Vector3 sideA : sidesA) {
        for (const Vector3 sideB : sidesB) {
            const Vector3 across = Cross(sideA, sideB);
            // Nearly parallel sides have a cross product close to zero, which gives no direction;
            // the tests along the sides cover that case.
            if (Dot(across, across) > 1e-6f && isGapAlong(across)) return false;
        }
    }
    return true;
}

std::optional<RayHit> CastRay(const Ray& ray, float distance, uint32_t layers) {
    std::optional<RayHit> nearest;
    for (Collider* collider : ActiveList<Collider>::Current()) {
        if (!(layers >> collider->Object().Layer() & 1)) continue;
        const std::optional<float> hit = collider->Hit(ray);
        if (!hit || *hit > distance) continue;
        // Each hit shortens the ray, so a later collider counts only if it's no farther away.
        distance = *hit;
        nearest = RayHit{collider, distance, ray.At(distance)};
    }
    return nearest;
}

} // namespace torvane
