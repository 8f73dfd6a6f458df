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

Settings& StoredSettings() { return World::Current().System<Settings>(); }
User& ThePlayer() { return World::Current().System<UserService>().User; }

void Confirm() {
    if (SoundManager* sounds = SoundManager::Instance()) sounds->PlaySound("Card_Select", 0.7f);
}

void OpenAddress(const std::string& address) {
    World::Current().System<SystemActions>().OpenAddress(address);
    Confirm();
}

Task<> UntieAccount() {
    const std::string error = co_await World::Current().System<BackendAuthenticationService>().ExternalAccountLogOut();
    if (error.empty()) {
        ThePlayer().hYAuthentified = false;
        IdleManager::Instance().RestartApp();
        co_return;
    }
    Log::Information("[Options Menu] Error logging out 3rd Party");
    const PopupInfo* popup = PopupController::Instance().Open("ThirdPartyDisconnectPopup");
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
        [](bool on) { SoundManager::Instance()->MuteSound(on); });
    AddSwitch(
        music, [] { return StoredSettings().GetInt("MusicOn", 1) == 1; },
        [](bool on) { MusicManager::Instance()->MuteMusic(on); });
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
            World::Current().System<UserService>().RequestSaveUser();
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
    const Theme& theme = World::Current().System<Theme>();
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
    if (!World::Current().input.WentDown(Key::Escape) || !PopupController::Instance().OpenedPanel().empty()) return;
    const bool isPanelOpen = languagePanel->IsActive() || restorePanel->IsActive() || creditsPanel->IsActive();
    isPanelOpen ? ClosePanels() : CloseMenu();
}

void OptionsMenu::CloseMenu() {
    ClosePanels();
    StoredSettings().Save();
    Object().SetActive(false);
    if (SoundManager* sounds = SoundManager::Instance()) sounds->PlaySoundCancel();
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
    const std::string refusal = World::Current().System<Texts>().Get("Settings.InvalidUserId");
    MainMenuController::Instance()->OpenTimedMessageBox(refusal, 5, false);
}

void OptionsMenu::OpenHelp() { WriteToSupport(); }

void OptionsMenu::OpenChat() {
    OpenAddress(World::Current().System<RemoteConfiguration>().GetString("ChatInvite", "https://torvane.example/chat"));
}

void OptionsMenu::RateGame() { StoreService::OpenStoreWebPage(); }

void OptionsMenu::OpenTermsOfService() {
    OpenAddress(World::Current().System<Texts>().Get("Settings.TermsAndConditions"));
}

void OptionsMenu::OpenPrivacyPolicy() { OpenAddress(World::Current().System<Texts>().Get("Privacy.Policy")); }

void OptionsMenu::DeleteAccount() {
    PopupController::Instance().Open("DeleteAccountConfirmationPopup");
    Confirm();
}

void OptionsMenu::Disconnect() { Forget(UntieAccount()); }

} // namespace torvane
