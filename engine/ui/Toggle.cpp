/*
 * Holds an on or off state and shows it through a mark, colours and a height. A click flips it
 * through Set, which also switches off the others of its group.
 */
#include "engine/ui/Toggle.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/UserInterface.h"

namespace torvane {

COMPONENT(Toggle, "Rectangle")

void Toggle::Set(bool on) {
    if (on == isOn) return;
    SetSilently(on);
    // The others report going off before this one reports going on. Their calls pass false and so
    // don't search the group again.
    if (on && group) {
        for (Toggle* other : group->GetAllBelow<Toggle>()) {
            if (other != this && other->group == group) other->Set(false);
        }
    }
    changed(on);
}

void Toggle::SetSilently(bool on) {
    isOn = on;
    Show();
}

void Toggle::Show() {
    if (mark) mark->SetActive(isOn);
    for (const Ref<Graphic>& graphic : tinted) {
        if (graphic) graphic->color = isOn ? onColor : offColor;
    }
    if (const float height = isOn ? onHeight : offHeight; height > 0) Object().Get<Rectangle>()->size.y = height;
}

bool Toggle::OnPointerClick(const PointerEvent&) {
    if (!CanBePressed()) return true;
    System<UserInterface>().pressed(Object());
    Set(!isOn);
    return true;
}

} // namespace torvane
