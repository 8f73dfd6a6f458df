/*
 * Compares, at each fixed step, the colliders that touch the box with those remembered from
 * before. Changes are gathered first and signalled after the loop.
 */
#include "engine/scene/view/TriggerVolume.h"

#include "engine/base/Contains.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(TriggerVolume)

void TriggerVolume::OnFixedStep() {
    const Pose& pose = Object().WorldPose();
    // Halved, as the place reaches from its middle to each side: a size of 2 goes 1 either way.
    const Pose place{pose.ToOuter(center), pose.rotation, pose.scale * size * 0.5f};
    // A listener may destroy colliders, so they're told about afterwards.
    std::vector<Ref<SceneObject>> news;
    for (const Collider* collider : ActiveList<Collider>::Current()) {
        SceneObject& object = collider->Object();
        if (!tag.empty() && object.Tag() != tag) continue;
        const auto known = std::ranges::find(m_inside, &object, &Ref<SceneObject>::Get);
        const bool wasInside = known != m_inside.end();
        if (Overlap(place, collider->Place()) == wasInside) continue;
        if (wasInside) {
            m_inside.erase(known);
        } else {
            m_inside.emplace_back(object);
        }
        news.emplace_back(object);
    }
    for (const Ref<SceneObject>& object : news) {
        if (!object) continue;
        // The news don't say which way an object went; being in the list means that it came in.
        const bool isInside = Contains(m_inside, object);
        (isInside ? entered : left)(*object);
    }
    // Whoever was destroyed or switched off is forgotten here without a call of left.
    std::erase_if(m_inside, [](const Ref<SceneObject>& object) { return !object || !object->IsActive(); });
}

} // namespace torvane
