#pragma once
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "ui/common/SettingSwitches.h"

namespace torvane {

// The home's settings, on the whole screen: switches, links, and the small pages that open over them.
class OptionsMenu : public Component {
public:
    void CloseMenu();

    void OpenRestorePanel();
    void OpenCredits();
    // The small pages, and what one of them has answered.
    void ClosePanels();

    // Always refuses: no account can be found by its id.
    void Restore();
    void OpenHelp();
    void OpenChat();
    void RateGame();
    void OpenTermsOfService();
    void OpenPrivacyPolicy();
    void DeleteAccount();
    // Unties the account that the player has elsewhere.
    void Disconnect();

    void OnCreated() override;
    void OnEnabled() override;

    Ref<Toggle> sound;
    Ref<Toggle> music;
    Ref<Toggle> notifications;
    Ref<Toggle> batteryEco;
    Ref<Toggle> buddyRequest;
    Ref<Toggle> hapticFeedback;
    Ref<Label> userId;
    Ref<SceneObject> languagePanel;
    Ref<SceneObject> restorePanel;
    Ref<SceneObject> creditsPanel;
    Ref<TextInput> restoreInput;
    // For staff alone.
    Ref<SceneObject> disconnect;
    MEMBERS(sound, music, notifications, batteryEco, buddyRequest, hapticFeedback, userId, languagePanel, restorePanel,
            creditsPanel, restoreInput, disconnect)
    OPERATIONS(CloseMenu, OpenRestorePanel, OpenCredits, ClosePanels, Restore, OpenHelp, OpenChat, RateGame,
               OpenTermsOfService, OpenPrivacyPolicy, DeleteAccount, Disconnect)

private:
    SettingSwitches m_switches;
};

} // namespace torvane
