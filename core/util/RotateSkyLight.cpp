#include "core/util/RotateSkyLight.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(RotateSkyLight)

void RotateSkyLight::OnStarted() {
    m_light = Object().Get<Light>();
    m_fullIntensity = m_light->intensity;
}

void RotateSkyLight::OnFrame() {
    const float change = World::Current().clock.FrameTime() * transitionSpeed;
    transition += sunrise ? change : -change;
    // It may go a little beyond, so the way back is set rather than flipped.
    if (transition < 0) sunrise = true;
    if (transition > 1) sunrise = false;
    m_light->intensity = m_fullIntensity * (transition + 0.35f);
    m_light->color = Lerp(nightColor, dayColor, std::clamp(transition, 0.0f, 1.0f));
}

} // namespace torvane
