#pragma once
#include "engine/scene/SceneSystem.h"
#include "engine/scene/System.h"
#include "engine/scene/Template.h"

namespace torvane {

// Draws the eye to controls: a light in the shape of each runs over it until somebody takes it away.
class CallToActionManager : public SceneSystem {
public:
    // In place of those that were lit before.
    void CreateNew(const std::vector<Ref<SceneObject>>& parents);
    void DestroyLast();

    std::shared_ptr<const Template> highlight;
    MEMBERS(highlight)
    OPERATIONS(CreateNew, DestroyLast)

private:
    std::vector<Ref<SceneObject>> m_lastCreated;
};

} // namespace torvane
