#pragma once
#include "engine/ui/Rectangle.h"

namespace torvane {

// A background that is as wide as the text on it.
class BadgeScript : public Component {
public:
    float padding = 20;
    // The first text and the first picture below it, unless the layout names others.
    Ref<Rectangle> textRt;
    Ref<Rectangle> backgroundRt;
    MEMBERS(padding, textRt, backgroundRt)

    void OnStarted() override;
    void OnFrame() override;

private:
    float m_height = 0;
};

} // namespace torvane
