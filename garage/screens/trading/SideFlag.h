#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Motion.h"

namespace torvane {

// A small flag that slides in from the screen's edge when it has something to say.
class SideFlag : public Component {
public:
    Tween Show(bool value);
    void StopAnim();

    void OnDisabled() override;

    Ref<Button> button;
    Ref<Rectangle> shownPos;
    Ref<Rectangle> hiddenPos;
    float showDuration = 0.3f;
    Ease showEasing = Ease::OutCubic;
    float hideDuration = 0.3f;
    Ease hideEasing = Ease::InCubic;
    MEMBERS(button, shownPos, hiddenPos, showDuration, showEasing, hideDuration, hideEasing)
};

} // namespace torvane
