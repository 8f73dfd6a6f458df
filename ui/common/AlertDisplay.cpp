/*
 * Asks the device's alerts each frame and touches the window only when the presence of one
 * changes, so texts and listeners are set once per alert. Show reads the current alert without a
 * check and relies on OnFrame having found one.
 */
#include "ui/common/AlertDisplay.h"

#include "engine/device/Alerts.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(AlertDisplay)

void AlertDisplay::OnFrame() {
    const bool isAsked = System<Alerts>().Current() != nullptr;
    if (isAsked == m_isShown) return;
    m_isShown = isAsked;
    window->SetActive(isAsked);
    if (isAsked) Show();
}

void AlertDisplay::Show() {
    const Alert& alert = *System<Alerts>().Current();
    title->SetText(alert.title);
    message->SetText(alert.message);
    for (size_t i = 0; i < buttons.size(); ++i) {
        const bool isWanted = i < alert.buttons.size();
        buttons[i]->Object().SetActive(isWanted);
        if (!isWanted) continue;
        buttons[i]->Object().GetBelow<Label>(SceneObject::Including::Inactive)->SetText(alert.buttons[i]);
        buttons[i]->SetListener(*this, [this, i] {
            // The next alert, if there is one, is shown afresh.
            m_isShown = false;
            System<Alerts>().Press(static_cast<int>(i));
            // With m_isShown already false, OnFrame sees no change when no alert follows, so the
            // window has to be hidden here.
            window->SetActive(false);
        });
    }
}

} // namespace torvane
