#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/Rectangle.h"

namespace torvane {

// Stands on what fills the width of an upright screen from its lower edge on. While the screen lies on its side, it is
// a column at the right edge, as large as the height allows.
class LandscapeColumn : public Component {
public:
    // The share of a lying screen's width that a column of that height leaves free.
    static float ShareBeside(float height);

    void OnCreated() override;
    void OnEnabled() override { Follow(); }
    void OnFrame() override { Follow(); }

    // Fills the width, and ends where the column begins.
    Ref<Rectangle> beside;
    MEMBERS(beside)

private:
    void Follow();

    Anchors m_portraitAnchors;
    // The screen for which that is right.
    Vector2 m_screen;
};

} // namespace torvane
