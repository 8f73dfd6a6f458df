/*
 * Turns a press of Escape into a click on the first listed button that can be pressed.
 */
#include "ui/common/BackKey.h"

#include "engine/base/FindIn.h"
#include "engine/ui/Button.h"
#include "engine/ui/UserInterface.h"
#include "ui/common/BackButton.h"

namespace torvane {

void BackKey::BeginFrame() {
    const bool isTyping = System<UserInterface>().GetPointer().Focus() != nullptr;
    // Set anew each frame, so a press that nobody took doesn't last into the next.
    m_isLeft = World::Current().input.WentDown(Key::Escape) && !isTyping;
    if (!m_isLeft) return;
    const std::vector<BackButton*>& buttons = ActiveList<BackButton>::Current();
    const auto* foremost = FindWhere(buttons, &BackButton::CanBePressed);
    if (!foremost) return;
    // Cleared before the click, so that what the click runs finds nothing to take.
    m_isLeft = false;
    (*foremost)->Object().Get<Button>()->Click();
}

} // namespace torvane
