/*
 * Lets staff set the team's name and language. OnCreated fills the fields from the user, OnFrame
 * guards the continue button, and ValidateProfile stores the choice. A new name alone just closes
 * the page, but a new language also saves the user and restarts the app.
 */
#include "devtools/lobby/ProfileMenu.h"

#include "core/boot/IdleManager.h"
#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/base/TypedText.h"
#include "engine/scene/ComponentClass.h"
#include "player/account/AccountPopups.h"
#include "player/record/UserService.h"
#include "ui/common/popups/PopupController.h"
#include "ui/shell/LanguagePanel.h"

namespace torvane {

COMPONENT(ProfileMenu)

void ProfileMenu::Open() {
    if (!World::Current().Find<ProfileMenu>()) {
        Copy(*System<Resources>().Load<Template>("Prefabs/Devtools/ProfileMenu"));
    }
}

void ProfileMenu::OnCreated() {
    constexpr int32_t kFirstGuest = 10000;
    constexpr int32_t kLastGuest = 999999;
    const User& user = System<UserService>().User;
    const int32_t guest = World::Current().random.Range(kFirstGuest, kLastGuest);
    nameInputField->SetText(user.username.empty() ? Format("Guest{0}", guest) : user.username);
    std::vector<std::string> names;
    const auto languages = LanguagePanel::Languages();
    for (const auto& language : languages) names.emplace_back(language.name);
    countryDropdown->SetOptions(std::move(names));
    // The options stand in the order of Languages(), so an index means the same in both;
    // ValidateProfile relies on that. A language that isn't listed selects the first.
    const auto spoken = std::ranges::find(languages, user.languageCode, &LanguagePanel::Language::code);
    countryDropdown->SetSilently(spoken == languages.end() ? 0 : static_cast<int>(spoken - languages.begin()));
    // Until the main tutorial is done, the page offers no way to cancel.
    cancelButton->Object().SetActive(user.IsMainTutorialDone());
}

// Spaces alone don't count as a name, since ValidateProfile stores the trimmed text.
void ProfileMenu::OnFrame() { continueButton->isInteractable = !TrimTyped(nameInputField->text).empty(); }

void ProfileMenu::SocialNetworkAuthentication() {
    Skip();
    System<PopupController>().Open(OnlineSignIn{});
}

void ProfileMenu::FirstTimeSkipSocialNetwork() {
    firstTimePanel->SetActive(false);
    setInitialDataPanel->SetActive(true);
}

void ProfileMenu::ValidateProfile() {
    UserService& player = System<UserService>();
    player.ChangeUsername(TrimTyped(nameInputField->text));
    // Read before Skip, which destroys the page with its fields.
    const std::string language = LanguagePanel::Languages().at(static_cast<size_t>(countryDropdown->value)).code;
    Skip();
    // Stores the new code and compares the old one in one step; the same language needs no
    // restart.
    if (std::exchange(player.User.languageCode, language) == language) return;
    System<Texts>().SetLanguage(language);
    player.RequestSaveUser();
    System<IdleManager>().RestartApp();
}

} // namespace torvane
