#pragma once
#include "engine/ui/PointerHandler.h"
#include "engine/ui/Rectangle.h"

namespace torvane {

// The race screen shows this step while its control is held; -1 when it is let go.
struct OnStepChanged {
    int step = -1;
};

// Something to press and hold.
class Holdable : public Component, public PointerHandler {
public:
    int step = 0;
    MEMBERS(step)

    bool OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override;
};

} // namespace torvane
