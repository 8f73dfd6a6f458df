#include "ui/common/popups/PopupInfo.h"

#include "core/audio/SoundManager.h"
#include "core/services/PlayerStatus.h"
#include "engine/scene/ComponentClass.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(PopupInfo)
COMPONENT(PopUpClosableByConfirmButton)

void PopupInfo::OnFrame() {
    const World& world = World::Current();
    if (!world.input.WentDown(Key::Escape) || !World::Current().System<PlayerStatus>().IsMainTutorialDone()) return;
    PopupController& popups = PopupController::Instance();
    if (popups.isClosablePopUp()) popups.ExitPopup();
}

void PopupInfo::SoundConfirm() {
    if (SoundManager* sounds = SoundManager::Instance()) sounds->PlaySoundOK();
}

void PopupInfo::SoundCancel() {
    if (SoundManager* sounds = SoundManager::Instance()) sounds->PlaySoundCancel();
}

void PopUpClosableByConfirmButton::OnStarted() {
    confirmButton->SetListener(*this, [] { PopupController::Instance().ClosePopup(); });
}

} // namespace torvane
