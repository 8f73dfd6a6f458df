#pragma once
#include "engine/render/Owned.h"

#include <filament/Scene.h>

namespace torvane {

// An entity that stands in the scenes of those cameras that show it. They go by their numbers, from 0 to
// kMostScenes - 1.
class SceneEntity : public OwnedEntity {
public:
    static constexpr int kMostScenes = 32;

    using OwnedEntity::OwnedEntity;

    void SetShown(filament::Scene& scene, int place, bool isShown) {
        const uint32_t bit = 1u << place;
        if (isShown == ((m_scenes & bit) != 0)) return;
        m_scenes ^= bit;
        if (isShown) {
            scene.addEntity(*this);
        } else {
            scene.remove(*this);
        }
    }
    // The scene of that number is gone, or another one.
    void Forget(int place) { m_scenes &= ~(1u << place); }

private:
    uint32_t m_scenes = 0;
};

} // namespace torvane
