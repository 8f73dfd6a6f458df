#pragma once
#include "core/events/ScreenEvents.h"
#include "engine/ui/Canvas.h"

namespace torvane {

// A dark surface over all else on its canvas, which comes and goes on that event.
class FadeToBlack : public Component {
public:
    void OnCreated() override;

    float fadeInTime = 0.3f;
    float fadeOutTime = 0.3f;
    float waitTime = 0.2f;
    MEMBERS(fadeInTime, fadeOutTime, waitTime)

private:
    void Hear(const OnFadeToBlack& news);
};

} // namespace torvane
