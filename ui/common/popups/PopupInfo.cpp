/*
 * An open popup polls the back key in its own frame step and closes by way of the controller,
 * which also serves the confirm button.
 */
#include "ui/common/popups/PopupInfo.h"

#include "core/audio/SoundManager.h"
#include "core/services/PlayerStatus.h"
#include "engine/scene/ComponentClass.h"
#include "ui/common/BackKey.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(PopupInfo)
COMPONENT(PopUpClosableByConfirmButton)

void PopupInfo::OnFrame() {
    PopupController& popups = System<PopupController>();
    // Checked before Take, so a press that may not close anything isn't taken here.
    if (!System<PlayerStatus>().IsMainTutorialDone() || !popups.isClosablePopUp()) return;
    if (System<BackKey>().Take()) popups.ExitPopup();
}

void PopupInfo::SoundConfirm() { System<SoundManager>().PlaySoundOK(); }

void PopupInfo::SoundCancel() { System<SoundManager>().PlaySoundCancel(); }

void PopUpClosableByConfirmButton::OnStarted() {
    confirmButton->SetListener(*this, [] { System<PopupController>().ClosePopup(); });
}

} // namespace torvane
