#pragma once
#include "core/events/ScreenEvents.h"
#include "engine/scene/Component.h"
#include "engine/ui/Rectangle.h"

namespace torvane {

// Gives its object another place while the screen lies on its side.
class LandscapePlace : public Component {
public:
    void OnCreated() override;

    Vector2 landscapePosition;
    MEMBERS(landscapePosition)

private:
    void HearOrientation(const OnScreenOrientationChange& event) { SetOrientation(event.IsLandscape); }
    void SetOrientation(bool isLandscape);

    Vector2 m_portraitPosition;
};

} // namespace torvane
