#include "engine/render/DrawnLights.h"

#include "engine/render/Mirror.h"

#include <filament/LightManager.h>

namespace torvane {

using filament::LightManager;

void DrawnLights::Follow(const std::vector<Light*>& lights, const ViewSettings& settings, float farClip,
                         float sunShare) {
    ++m_frame;
    m_sunShare = sunShare;
    for (Light* light : lights) {
        auto found = m_drawn.find(light);
        // What the library can't change on a light takes a new one.
        if (found != m_drawn.end() && (found->second.light != light || found->second.kind != light->kind)) {
            m_drawn.erase(found);
            found = m_drawn.end();
        }
        if (found == m_drawn.end()) found = m_drawn.emplace(light, Build(*light)).first;
        Update(found->second, *light, ShadowsOf(*light, settings, farClip));
        found->second.frame = m_frame;
    }
    std::erase_if(m_drawn, [this](const auto& entry) { return entry.second.frame != m_frame; });
}

DrawnLights::Drawn DrawnLights::Build(const Light& light) const {
    Drawn drawn{const_cast<Light&>(light), SceneEntity(m_engine), light.kind};
    const auto type = light.kind == Light::Kind::Sun    ? LightManager::Type::SUN
                      : light.kind == Light::Kind::Spot ? LightManager::Type::FOCUSED_SPOT
                                                        : LightManager::Type::POINT;
    LightManager::Builder(type).sunAngularRadius(0.6f).build(m_engine, drawn.entity);
    return drawn;
}

LightManager::ShadowOptions DrawnLights::ShadowsOf(const Light& light, const ViewSettings& settings, float farClip) {
    LightManager::ShadowOptions shadows;
    shadows.mapSize = settings.IsHighestQuality() ? 2048 : 1024;
    if (light.kind != Light::Kind::Sun) return shadows;
    // Maps that get ever coarser reach as far as the shadows are wanted; one for what is right before the camera pays
    // only where they reach far. The last one has the rest; the library's own limit for shadows takes them all away.
    // They stay put while the camera moves, or their edges would crawl.
    shadows.stable = true;
    shadows.polygonOffsetSlope = 0.5f;
    shadows.normalBias = 0.3f;
    constexpr float kWorthAMap = 20;
    const float reach = std::min(settings.shadowDistance / farClip, 0.9f);
    int maps = 0;
    for (const float share : {0.07f, 0.28f, 1.0f}) {
        if (settings.shadowDistance * share > kWorthAMap) shadows.cascadeSplitPositions[maps++] = reach * share;
    }
    shadows.shadowCascades = static_cast<uint8_t>(maps + 1);
    return shadows;
}

void DrawnLights::Update(const Drawn& drawn, const Light& light, const LightManager::ShadowOptions& shadows) const {
    auto& lights = m_engine.getLightManager();
    const auto instance = lights.getInstance(drawn.entity);
    const Pose& pose = light.Object().WorldPose();
    lights.setDirection(instance, ToRenderer(pose.rotation * Vector3{0, 0, 1}));
    lights.setColor(instance, ToLight(light.color));
    lights.setIntensity(instance, light.intensity * (light.kind == Light::Kind::Sun ? m_sunShare : 1));
    lights.setShadowCaster(instance, light.castsShadows);
    if (light.castsShadows) lights.setShadowOptions(instance, shadows);
    if (light.kind == Light::Kind::Sun) return;
    lights.setPosition(instance, ToRenderer(pose.position));
    lights.setFalloff(instance, light.range);
    if (light.kind == Light::Kind::Spot) {
        const float outer = light.angle * kDegrees / 2;
        lights.setSpotLightCone(instance, outer * 0.7f, outer);
    }
}

void DrawnLights::Fill(filament::Scene& scene, int place, const Camera& camera) {
    for (auto& [light, drawn] : m_drawn) {
        drawn.entity.SetShown(scene, place, camera.ShowsLayer(light->Object().Layer()));
    }
}

void DrawnLights::Forget(int place) {
    for (auto& [light, drawn] : m_drawn) drawn.entity.Forget(place);
}

} // namespace torvane
