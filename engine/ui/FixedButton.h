#pragma once
#include "engine/ui/Button.h"

namespace torvane {

// A button that ignores a press which has moved away, as in lists that scroll.
class FixedButton : public Button {
public:
    // In pixels of the screen.
    float sensitivity = 10;
    DERIVED_MEMBERS(Button, sensitivity)

    bool OnPointerClick(const PointerEvent& event) override {
        return Distance(event.position, event.start) > sensitivity || Button::OnPointerClick(event);
    }
};

} // namespace torvane
