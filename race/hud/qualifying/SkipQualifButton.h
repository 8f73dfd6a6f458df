#pragma once
#include "engine/ui/PointerHandler.h"
#include "engine/ui/Rectangle.h"

namespace torvane {

// Goes straight to the results of the practice lap.
class SkipQualifButton : public Component, public PointerHandler {
public:
    bool OnPointerDown(const PointerEvent&) override;
};

} // namespace torvane
