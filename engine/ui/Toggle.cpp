#include "engine/ui/Toggle.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(Toggle, "Rectangle")

void Toggle::Set(bool on) {
    if (on == isOn) return;
    SetSilently(on);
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
    if (tinted) tinted->color = isOn ? onColor : offColor;
}

bool Toggle::OnPointerClick(const PointerEvent&) {
    // The one that is on in a group stays on.
    if (isInteractable && !(group && isOn)) Set(!isOn);
    return true;
}

} // namespace torvane
