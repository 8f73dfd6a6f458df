#include "ui/shell/OptionsMenu.h"

#include "analytics/StoreService.h"
#include "core/audio/MusicManager.h"
#include "core/audio/SoundManager.h"
#include "core/boot/IdleManager.h"
#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "engine/device/RemoteConfiguration.h"
#include "engine/device/SystemActions.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "player/account/BackendAuthenticationService.h"
#include "ui/common/SupportMail.h"
#include "ui/common/home/MainMenuController.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(OptionsMenu)

namespace {

Settings& StoredSettings() { return System<Settings>(); }
User& ThePlayer() { return System<UserService>().User; }

void Confirm() { System<SoundManager>().PlaySound("Card_Select", 0.7f); }

void OpenAddress(const std::string& address) {
    System<SystemActions>().OpenAddress(address);
    Confirm();
}

Task<> UntieAccount() {
    const std::string error = co_await System<BackendAuthenticationService>().ExternalAccountLogOut();
    if (error.empty()) {
        ThePlayer().hYAuthentified = false;
        System<IdleManager>().RestartApp();
        co_return;
    }
    Log::Information("[Options Menu] Error logging out 3rd Party");
    const PopupInfo* popup = System<PopupController>().Open("ThirdPartyDisconnectPopup");
    if (popup && popup->mainText) popup->mainText->SetText(popup->mainText->text + "(" + error + ")");
}

} // namespace

void OptionsMenu::AddSwitch(const Ref<Toggle>& toggle, std::function<bool()> isOn, std::function<void(bool)> set) {
    m_switches.push_back({toggle, std::move(isOn)});
    toggle->changed.Add(*this, [this, set = std::move(set)](bool on) {
        set(on);
        ShowSwitches();
        Confirm();
    });
}

void OptionsMenu::AddStoredSwitch(const Ref<Toggle>& toggle, const char* key, int whenOn, int fallback) {
    AddSwitch(
        toggle, [=] { return StoredSettings().GetInt(key, fallback) == whenOn; },
        [=](bool on) { StoredSettings().SetInt(key, on ? whenOn : 1 - whenOn); });
}

void OptionsMenu::OnCreated() {
    AddSwitch(
        sound, [] { return StoredSettings().GetInt("SoundOn", 1) == 1; },
        [](bool on) { System<SoundManager>().MuteSound(on); });
    AddSwitch(
        music, [] { return StoredSettings().GetInt("MusicOn", 1) == 1; },
        [](bool on) { System<MusicManager>().MuteMusic(on); });
    AddStoredSwitch(notifications, "BlockNotification", 0, 0);
    AddStoredSwitch(hapticFeedback, "HapticFeedback", 1, 0);
    AddSwitch(
        batteryEco, [] { return StoredSettings().GetInt("BatteryEco") == 1; },
        [](bool on) {
            StoredSettings().SetInt("BatteryEco", on ? 1 : 0);
            World::Current().clock.SetFrameCap(on ? 30 : 60);
        });
    AddSwitch(
        buddyRequest, [] { return !ThePlayer().BlockFriendRequest; },
        [](bool on) {
            ThePlayer().BlockFriendRequest = !on;
            System<UserService>().RequestSaveUser();
        });
}

void OptionsMenu::OnEnabled() {
    if (!World::Current().screen.IsLandscape()) m_camerasOff.emplace();
    ClosePanels();
    ShowSwitches();
    userId->SetKey("Settings.PlayerId", ThePlayer().PlayerId);
    disconnect->SetActive(ThePlayer().IsDebugWhitelisted);
}

void OptionsMenu::ShowSwitches() {
    const Theme& theme = System<Theme>();
    for (const Switch& shown : m_switches) {
        const bool isOn = shown.isOn();
        shown.toggle->SetSilently(isOn);
        auto& state = *shown.toggle->Object().Child("State")->Get<Label>();
        state.SetKey(isOn ? "Settings.On" : "Settings.Off");
        state.color = theme.GetColor(isOn ? "good" : "danger");
    }
}

void OptionsMenu::OnFrame() {
    // An alert or a popup before it has the key first.
    if (!World::Current().input.WentDown(Key::Escape) || !System<PopupController>().OpenedPanel().empty()) return;
    const bool isPanelOpen = languagePanel->IsActive() || restorePanel->IsActive() || creditsPanel->IsActive();
    isPanelOpen ? ClosePanels() : CloseMenu();
}

void OptionsMenu::CloseMenu() {
    ClosePanels();
    StoredSettings().Save();
    Object().SetActive(false);
    System<SoundManager>().PlaySoundCancel();
}

void OptionsMenu::ClosePanels() {
    for (const auto& panel : {languagePanel, restorePanel, creditsPanel}) panel->SetActive(false);
}

void OptionsMenu::OpenRestorePanel() {
    restorePanel->SetActive(true);
    restoreInput->SetText("");
}

void OptionsMenu::OpenCredits() { creditsPanel->SetActive(true); }

void OptionsMenu::Restore() {
    restoreInput->SetText("");
    const std::string refusal = System<Texts>().Get("Settings.InvalidUserId");
    System<MainMenuController>().OpenTimedMessageBox(refusal, 5, false);
}

void OptionsMenu::OpenHelp() { WriteToSupport(); }

void OptionsMenu::OpenChat() {
    OpenAddress(System<RemoteConfiguration>().GetString("ChatInvite", "https://torvane.example/chat"));
}

void OptionsMenu::RateGame() { StoreService::OpenStoreWebPage(); }

void OptionsMenu::OpenTermsOfService() { OpenAddress(System<Texts>().Get("Settings.TermsAndConditions")); }

void OptionsMenu::OpenPrivacyPolicy() { OpenAddress(System<Texts>().Get("Privacy.Policy")); }

void OptionsMenu::DeleteAccount() {
    System<PopupController>().Open("DeleteAccountConfirmationPopup");
    Confirm();
}

void OptionsMenu::Disconnect() { Forget(UntieAccount()); }

} // namespace torvane
