#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/Rectangle.h"

namespace torvane {

// Gives its object another place while the screen lies on its side.
class LandscapePlace : public Component {
public:
    void OnCreated() override;
    void OnEnabled() override { Follow(); }
    void OnFrame() override { Follow(); }

    Vector2 landscapePosition;
    // It then counts from the upper edge. For those that fill the screen otherwise.
    bool hangsFromTop = false;
    // In units of the canvas. On screens as low as this or lower, and on higher ones, it stays where it is.
    float lowestScreen = 0;
    float highestScreen = 10000;
    MEMBERS(landscapePosition, hangsFromTop, lowestScreen, highestScreen)

private:
    void Follow();

    Vector2 m_portraitPosition;
    Anchors m_portraitAnchors;
    bool m_isMoved = false;
};

} // namespace torvane
