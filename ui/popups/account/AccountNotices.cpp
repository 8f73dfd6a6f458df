/*
 * Fills the notices about signing in, a lost connection and signing out from the request that
 * opened them, and decides where their button leads. A notice that carries a next popup gives way
 * to it through OpenInPlaceOf; without one, it restarts the game or just closes.
 */
#include "ui/popups/account/AccountNotices.h"

#include "core/boot/IdleManager.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(ThirdPartyAuthPopup)
COMPONENT(LostInternetConnexionPopup)
COMPONENT(ThirdPartyDisconnectPopup)

void OpenInPlaceOf(PopupInfo& popup, const PopupRequest& next) {
    // Hidden before the next one opens, so that a task still waiting on this popup finds it
    // inactive.
    popup.Object().SetActive(false);
    System<PopupController>().Open(next);
}

void ThirdPartyAuthPopup::Show(const ThirdPartyAuth& notice) {
    // The news is part of the key: "NoTeam" gives "ThirdPartyAuthPopup.NoTeam.Title".
    const std::string texts = "ThirdPartyAuthPopup." + notice.news;
    title->SetKey(texts + ".Title");
    mainText->SetKey(texts + ".MainText");
    confirmButtonText->SetKey(texts + ".ConfirmText");
    confirmButton->SetListener(
        *this, [this, next = notice.next] { next ? OpenInPlaceOf(*this, *next) : System<IdleManager>().RestartApp(); });
    // Not while the team waits for its name, nor once the device has another one.
    isClosedByBackKey = System<Settings>().GetInt(SignIn::kWaitsForName) == 0 && notice.news != "CopySuccess";
    System<PopupController>().EnableQuitButton(isClosedByBackKey);
}

void LostInternetConnexionPopup::Show(const LostInternetConnexion& notice) {
    // The listener keeps its own copy of next, since the tap comes after Show has returned.
    confirmButton->SetListener(*this, [this, next = notice.next] {
        next ? OpenInPlaceOf(*this, *next) : System<PopupController>().ExitPopup();
    });
}

void ThirdPartyDisconnectPopup::Show(const ThirdPartyDisconnect& notice) {
    mainText->SetKey("ThirdPartyDisconnectPopup.MainText", notice.error);
    confirmButton->SetListener(*this, [] { System<PopupController>().ExitPopup(); });
}

} // namespace torvane
