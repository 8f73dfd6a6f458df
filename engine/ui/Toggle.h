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
    // Takes one of two colours.
    Ref<Graphic> tinted;
    Color onColor;
    Color offColor;
    MEMBERS(isOn, isInteractable, mark, group, tinted, onColor, offColor)

    Signal<bool> changed;

    void Set(bool on);
    void SetSilently(bool on);

    void OnEnabled() override { Show(); }
    bool OnPointerClick(const PointerEvent&) override;

private:
    void Show();
};

} // namespace torvane
