#pragma once
#include "core/events/ScreenEvents.h"
#include "engine/scene/view/VirtualCamera.h"

namespace torvane {

// Stands on a virtual camera, and gives it a wider view while the screen is upright.
class FieldOfViewChanger : public Component {
public:
    void OnEnabled() override;

    // In degrees.
    float landscape = 45;
    float portrait = 65;
    MEMBERS(landscape, portrait)

private:
    void Hear(const OnScreenOrientationChange& news) { Set(news.IsLandscape); }
    void Set(bool isLandscape);
};

} // namespace torvane
