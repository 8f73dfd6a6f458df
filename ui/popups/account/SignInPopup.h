#pragma once
#include "engine/scene/Task.h"
#include "player/account/AccountPopups.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// Offers a reward for signing in. A team from the first run is kept as soon as this opens, whatever the player then
// chooses.
class SignInPopup : public PopupFor<SignIn> {
public:
    void Show(const SignIn& order) override;

    Ref<Button> guestSignIn;
    Ref<Label> cashRewardText;
    Ref<Label> creditsRewardText;
    DERIVED_MEMBERS(PopupInfo, guestSignIn, cashRewardText, creditsRewardText)

private:
    Task<> KeepTeam();
    void EnableButtons(bool enable);
    void OnlineSignIn();
    void GuestSignIn();

    SignIn m_order;
    // The device has one that counts; the new one is dropped.
    bool m_hasOlderTeam = false;
};

} // namespace torvane
