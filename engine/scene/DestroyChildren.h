#pragma once
#include "engine/scene/World.h"

namespace torvane {

// For whoever fills a list anew.
inline void DestroyChildren(const SceneObject& parent) {
    // Each one leaves its parent's list at once.
    for (SceneObject* child : std::vector<SceneObject*>(parent.Children())) Destroy(*child);
}

} // namespace torvane
