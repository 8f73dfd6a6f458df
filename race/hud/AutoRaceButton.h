#pragma once
#include "engine/ui/PointerHandler.h"
#include "engine/ui/Rectangle.h"

namespace torvane {

// The race runs fast while it is held, and for half a second at least.
class AutoRaceButton : public Component, public PointerHandler {
public:
    float minPressTime = 0.5f;
    MEMBERS(minPressTime)

    bool OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override;
    void OnFrame() override;
    void OnDisabled() override { Release(); }

private:
    void Release();

    bool m_isPressed = false;
    bool m_isReleasedEarly = false;
    // Real seconds: the game's own run fast meanwhile.
    float m_elapsed = 0;
};

} // namespace torvane
