#pragma once
#include "engine/ui/PointerHandler.h"
#include "engine/ui/Toggle.h"

namespace torvane {

// Lets a toggle give way under the finger, as buttons do.
class AnimateToggle : public Component, public PointerHandler {
public:
    void OnTouched(const PointerEvent&) override;
    void OnReleased(const PointerEvent&) override { Rise(); }
    void OnPointerEnter(const PointerEvent& event) override { OnTouched(event); }
    void OnPointerExit(const PointerEvent&) override;
    void OnDisabled() override { Rise(); }

private:
    void Rise();
};

} // namespace torvane
