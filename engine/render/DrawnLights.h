#pragma once
#include "engine/render/SceneEntity.h"
#include "engine/scene/view/Camera.h"
#include "engine/scene/view/Light.h"
#include "engine/scene/view/ViewSettings.h"

#include <filament/LightManager.h>
#include <unordered_map>

namespace torvane {

// The world's lights, followed frame by frame.
class DrawnLights {
public:
    explicit DrawnLights(filament::Engine& engine) : m_engine(engine) {}

    // Shadows are shared out over the distance up to the far clip. Of the sun that share comes through the clouds.
    void Follow(const std::vector<Light*>& lights, const ViewSettings& settings, float farClip, float sunShare);
    void Fill(filament::Scene& scene, int place, const Camera& camera);
    void Forget(int place);

private:
    struct Drawn {
        Ref<Light> light;
        SceneEntity entity;
        Light::Kind kind;
        int64_t frame = 0;
    };

    Drawn Build(const Light& light) const;
    static filament::LightManager::ShadowOptions ShadowsOf(const Light& light, const ViewSettings& settings,
                                                           float farClip);
    void Update(const Drawn& drawn, const Light& light, const filament::LightManager::ShadowOptions& shadows) const;

    filament::Engine& m_engine;
    std::unordered_map<const Light*, Drawn> m_drawn;
    int64_t m_frame = 0;
    float m_sunShare = 1;
};

} // namespace torvane
