#pragma once
#include "engine/scene/Signal.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/PointerHandler.h"

namespace torvane {

// On or off. `changed` tells of every change but those that SetSilently makes; setting the same value again is none.
class Toggle : public Component, public PointerHandler {
public:
    bool isOn = false;
    bool isInteractable = true;
    // Shown while it is on.
    Ref<SceneObject> mark;
    // The object above that holds toggles of which one is on at a time; none for a toggle on its own.
    Ref<SceneObject> group;
    // Take one of two colours.
    std::vector<Ref<Graphic>> tinted;
    Color onColor;
    Color offColor;
    // Its rectangle has one of two heights; 0 leaves it as it is.
    float onHeight = 0;
    float offHeight = 0;
    MEMBERS(isOn, isInteractable, mark, group, tinted, onColor, offColor, onHeight, offHeight)

    Signal<bool> changed;

    void Set(bool on);
    void SetSilently(bool on);

    // The one that is on in a group stays on.
    bool CanBePressed() const { return isInteractable && !(group && isOn); }

    void OnEnabled() override { Show(); }
    bool OnPointerClick(const PointerEvent&) override;

private:
    void Show();
};

} // namespace torvane
