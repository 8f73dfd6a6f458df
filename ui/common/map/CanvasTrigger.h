#pragma once
#include "engine/ui/Rectangle.h"

namespace torvane {

// A label that gives way to others and to pins.
class CanvasTrigger : public Component {
public:
    void OnFrame() override;

    Ref<Rectangle> ownPin;
    MEMBERS(ownPin)
};

} // namespace torvane
