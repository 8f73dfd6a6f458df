#pragma once
#include "engine/scene/Signal.h"
#include "engine/scene/view/Collider.h"

namespace torvane {

// A box that tells which objects with its tag come in and go out. Rays pass through it.
class TriggerVolume : public Component {
public:
    Vector3 center;
    Vector3 size{1, 1, 1};
    // Of the collider's object; empty for any.
    std::string tag;
    MEMBERS(center, size, tag)

    Signal<SceneObject&> entered;
    Signal<SceneObject&> left;

    void OnFixedStep() override;

private:
    std::vector<Ref<SceneObject>> m_inside;
};

} // namespace torvane
