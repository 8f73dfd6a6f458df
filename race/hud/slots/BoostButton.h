#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace torvane {

// A driver's boost: how many charges are left, and how much of the running one.
class BoostButton : public Component, public PointerHandler {
public:
    void SetRemainingBoost(int count);
    // 0 while none runs.
    void SetFill(float amount);
    // Of the driver that the player looks at.
    void SetFollowed(bool value);
    // He has got a charge, or used one.
    void PlayAnim();
    void PlayUseBoostAnim();

    void OnTouched(const PointerEvent&) override;
    void OnReleased(const PointerEvent&) override { FadeFlash(); }

    Ref<Image> background;
    Ref<Image> fill;
    // Around it, for a blink.
    Ref<Image> flash;
    Ref<Graphic> icon;
    Ref<Label> text;
    std::vector<Ref<Image>> charges;
    Color idleColor;
    Color followedColor;
    // Below the light that drains.
    Color runningColor;
    Color idleSignColor;
    Color followedSignColor;
    Color idleTextColor;
    MEMBERS(background, fill, flash, icon, text, charges, idleColor, followedColor, runningColor, idleSignColor,
            followedSignColor, idleTextColor)

private:
    void ShowColors();
    void FadeFlash() const;

    int m_boostsLeft = -1;
    bool m_isFollowed = false;
    bool m_isRunning = false;
};

} // namespace torvane
