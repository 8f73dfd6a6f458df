#pragma once
#include "engine/scene/view/Light.h"

namespace torvane {

// Lets its object's light swing between night and day.
class RotateSkyLight : public Component {
public:
    // 0 at night, 1 by day.
    float transition = 0.25f;
    // A second.
    float transitionSpeed = 0.25f;
    bool sunrise = true;
    Color nightColor{0.2f, 0.25f, 0.45f, 1};
    Color dayColor{1, 0.95f, 0.85f, 1};
    MEMBERS(transition, transitionSpeed, sunrise, nightColor, dayColor)

    void OnStarted() override;
    void OnFrame() override;

private:
    Ref<Light> m_light;
    // As the layout has it.
    float m_fullIntensity = 0;
};

} // namespace torvane
