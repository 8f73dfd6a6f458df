/*
 * A button in two steps: the first press asks for confirmation, the second shows a loading text
 * and locks the button.
 */
#include "social/screens/ReplaceMyAccountButton.h"

#include "engine/scene/ComponentClass.h"
#include "player/record/UserService.h"

namespace torvane {

COMPONENT(ReplaceMyAccountButton)

void ReplaceMyAccountButton::Init(std::string playerId) {
    if (!System<UserService>().User.IsDebugWhitelisted) return;
    // The id must be set before the object is activated, because OnEnabled hides it again while
    // the id is empty.
    m_playerId = std::move(playerId);
    m_isAsked = false;
    button->isInteractable = true;
    label->SetText("Replace my account");
    Object().SetActive(true);
}

void ReplaceMyAccountButton::OnEnabled() {
    if (m_playerId.empty()) Object().SetActive(false);
}

void ReplaceMyAccountButton::Press() {
    // The exchange yields the old value: false on the first press, true on the second.
    const bool isSure = std::exchange(m_isAsked, true);
    label->SetText(isSure ? "Loading..." : "Are you sure?");
    button->isInteractable = !isSure;
}

} // namespace torvane
