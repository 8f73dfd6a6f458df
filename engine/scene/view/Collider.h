#pragma once
#include "engine/scene/view/ActiveList.h"
#include "engine/scene/view/Box.h"
#include "engine/scene/view/Ray.h"

#include <optional>

namespace torvane {

// A shape around its object that rays hit and that trigger volumes notice.
class Collider : public Listed<Collider> {
public:
    Vector3 center;

    // The distance along the ray, in the world; nothing for a miss. A ray that starts inside hits at once.
    virtual std::optional<float> Hit(const Ray& ray) const = 0;
    // Where it stands in the world, with its size as scale: a box from -1 to 1 to each side, or the box around a ball.
    virtual Pose Place() const = 0;
};

class BoxCollider : public Collider {
public:
    Vector3 size{1, 1, 1};
    MEMBERS(center, size)

    std::optional<float> Hit(const Ray& ray) const override;
    Pose Place() const override;
};

class SphereCollider : public Collider {
public:
    float radius = 0.5f;
    MEMBERS(center, radius)

    std::optional<float> Hit(const Ray& ray) const override;
    Pose Place() const override;
};

// Whether two such boxes touch.
bool Overlap(const Pose& a, const Pose& b);

struct RayHit {
    Collider* collider;
    float distance;
    Vector3 point;
};
// The nearest collider on one of the layers; a bit for each.
std::optional<RayHit> CastRay(const Ray& ray, float distance = 10000, uint32_t layers = UINT32_MAX);

} // namespace torvane
