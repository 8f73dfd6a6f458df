#pragma once
#include "engine/scene/Component.h"

namespace torvane {

// Lets the logo of the start-up screen appear, and grow a little while the player looks.
class WelcomeScreenLogoTween : public Component {
public:
    void OnStarted() override;

    float timeBeforeAppearance = 0.2f;
    float growingTime = 3;
    float growingRatio = 1.04f;
    MEMBERS(timeBeforeAppearance, growingTime, growingRatio)
};

} // namespace torvane
