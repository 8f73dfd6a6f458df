#pragma once
#include "engine/scene/Component.h"

namespace torvane {

// Drops that run down the lens of its object's camera.
class RainOnLens : public Component {
public:
    // How far the picture shows through, how many drops there are, how fast they run and how much they bend the light.
    float fade = 1;
    float intensity = 0;
    float speed = 1;
    float distortion = 0.5f;
    MEMBERS(fade, intensity, speed, distortion)
};

// A disturbed transmission: lines that jump to the side, and colours that drift apart.
class LensJitter : public Component {
public:
    float scanLineJitter = 0;
    float colorDrift = 0;
    MEMBERS(scanLineJitter, colorDrift)
};

// For cameras that look closely at things that stand still: thin lines don't look dashed in small pictures either.
class FineLens : public Component {};

} // namespace torvane
