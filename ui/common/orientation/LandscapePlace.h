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
    // It then counts from the upper edge. For those that fill the screen otherwise.
    bool hangsFromTop = false;
    MEMBERS(landscapePosition, hangsFromTop)

private:
    void HearOrientation(const OnScreenOrientationChange& event) { SetOrientation(event.IsLandscape); }
    void SetOrientation(bool isLandscape);

    Vector2 m_portraitPosition;
    Anchors m_portraitAnchors;
};

} // namespace torvane
