#pragma once
#include "engine/base/Color.h"
#include "engine/scene/Signal.h"
#include "engine/scene/motion/Tween.h"
#include "engine/ui/PointerHandler.h"
#include "engine/ui/Rectangle.h"

namespace torvane {

// The pedal below the wheel. It counts as held until the finger that pressed it goes, wherever that is, and whatever
// other fingers do.
class WheelPedal : public Component, public PointerHandler {
public:
    Signal<> pressed;
    Signal<> released;

    bool OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnFocus(bool hasFocus) override;

private:
    void Release();
    Tween Move(float height, Color color, float seconds);

    // The one that holds it.
    std::optional<int> m_touch;
};

} // namespace torvane
