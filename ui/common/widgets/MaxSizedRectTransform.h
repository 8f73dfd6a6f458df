#pragma once
#include "engine/ui/Rectangle.h"

namespace torvane {

// Keeps a rectangle that fills its parent's width from growing too wide on a tablet: it then stands in the middle.
class MaxSizedRectTransform : public Component {
public:
    void OnFrame() override;

    float preferredWidth = 1126;
    float leftPadding = 0;
    float rightPadding = 0;
    MEMBERS(preferredWidth, leftPadding, rightPadding)
};

} // namespace torvane
