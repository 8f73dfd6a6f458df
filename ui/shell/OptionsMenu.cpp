/*
 * Ties the switches to their settings once, when the menu is created, and brings them up to date
 * each time it is enabled. The buttons open small pages over the menu, hand addresses to the
 * system, or pass account matters on to popups and other services. Closing the menu closes its
 * pages and saves the settings.
 */
#include "ui/shell/OptionsMenu.h"

#include "analytics/StoreService.h"
#include "core/audio/MusicManager.h"
#include "core/audio/SoundManager.h"
#include "engine/base/Texts.h"
#include "engine/device/RemoteConfiguration.h"
#include "engine/device/SystemActions.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "player/record/UserService.h"
#include "player/social/FriendsService.h"
#include "ui/common/SupportMail.h"
#include "ui/common/home/MainMenuController.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/UntieAccount.h"

namespace torvane {

COMPONENT(OptionsMenu)

namespace {

Settings& StoredSettings() { return System<Settings>(); }
User& ThePlayer() { return System<UserService>().User; }

void Confirm() { System<SoundManager>().PlaySound("Card_Select", 0.7f); }

// For the legal pages, which answer a tap with a sound as well.
void OpenAddress(const std::string& address) {
    System<SystemActions>().OpenAddress(address);
    Confirm();
}

} // namespace

void OptionsMenu::OnCreated() {
    m_switches.AddSound(sound);
    m_switches.AddMusic(music);
    m_switches.AddNotifications(notifications);
    m_switches.AddStored(hapticFeedback, "HapticFeedback");
    m_switches.AddBatteryEco(batteryEco);
    // This one has no key here: it reads and writes through the friends' service.
    m_switches.Add(
        buddyRequest, [] { return System<FriendsService>().TakesInvites(); },
        [](bool on) { System<FriendsService>().TakeInvites(on); });
}

void OptionsMenu::OnEnabled() {
    // A page left open when the menu was last switched off must not greet the player again.
    ClosePanels();
    m_switches.Show();
    userId->SetKey("Settings.PlayerId", ThePlayer().PlayerId);
    disconnect->SetActive(ThePlayer().IsDebugWhitelisted);
}

void OptionsMenu::CloseMenu() {
    ClosePanels();
    StoredSettings().Save();
    Object().SetActive(false);
    System<SoundManager>().PlaySoundCancel();
}

// Also runs where there is no main menu controller, hence the search that may find none.
void OptionsMenu::ClosePanels() {
    for (const auto& panel : {languagePanel, restorePanel, creditsPanel}) panel->SetActive(false);
    // A refusal goes with the panel that it answers: it lies over the settings.
    if (MainMenuController* home = FindSystem<MainMenuController>()) home->CloseMessageBox();
}

// Starts with an empty field, whatever was typed before.
void OptionsMenu::OpenRestorePanel() {
    restorePanel->SetActive(true);
    restoreInput->SetText("");
}

void OptionsMenu::OpenCredits() {
    creditsPanel->SetActive(true);
    Confirm();
}

// What was typed is dropped unread. The message lies over the settings until its time is up or
// ClosePanels takes it away.
void OptionsMenu::Restore() {
    restoreInput->SetText("");
    const std::string refusal = System<Texts>().Get("Settings.InvalidUserId");
    System<MainMenuController>().OpenTimedMessageBox(refusal, 5, false);
}

void OptionsMenu::OpenHelp() { WriteToSupport(); }

// The remote configuration can replace the address; the one given here is the default.
void OptionsMenu::OpenChat() {
    System<SystemActions>().OpenAddress(
        System<RemoteConfiguration>().GetString("ChatInvite", "https://torvane.example/chat"));
}

void OptionsMenu::RateGame() { StoreService::OpenStoreWebPage(); }

void OptionsMenu::OpenTermsOfService() { OpenAddress(System<Texts>().Get("Settings.TermsAndConditions")); }

void OptionsMenu::OpenPrivacyPolicy() { OpenAddress(System<Texts>().Get("Privacy.Policy")); }

// Deletes nothing by itself, but only opens the popup that asks for confirmation.
void OptionsMenu::DeleteAccount() {
    System<PopupController>().Open("DeleteAccountConfirmationPopup");
    Confirm();
}

// Nobody waits for the result here, so the menu stays usable meanwhile.
void OptionsMenu::Disconnect() { Forget(UntieAccount()); }

} // namespace torvane
