#pragma once
#include "engine/ui/Rectangle.h"

namespace torvane {

// Stands around something at its lower edge, and shows it smaller where it would be higher than the screen.
class ShrinkToHeight : public Component {
public:
    void OnLateFrame() override;

    Ref<Rectangle> content;
    MEMBERS(content)
};

} // namespace torvane
