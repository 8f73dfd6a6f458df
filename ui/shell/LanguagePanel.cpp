/*
 * Lists the languages whose texts are present and lets the player try them before anything is
 * final. Open remembers the language in use, each tap writes the choice to the user and draws the
 * list again, and closing the panel compares the two. Only a real change is applied and saved, and
 * the restart waits for that save.
 */
#include "ui/shell/LanguagePanel.h"

#include "core/boot/IdleManager.h"
#include "core/services/PlayerStatus.h"
#include "engine/base/Contains.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/DestroyChildren.h"
#include "engine/scene/Failure.h"
#include "engine/scene/TextResource.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "player/saving/PlayerSaver.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(LanguagePanel)

namespace {

using Language = LanguagePanel::Language;

constexpr std::array kLanguages{Language{"en", "gb", "English"}, Language{"fr", "fr", "Français"},
                                Language{"de", "de", "Deutsch"}, Language{"it", "it", "Italiano"},
                                Language{"es", "es", "Español"}, Language{"pt-BR", "br", "Português"},
                                Language{"tr", "tr", "Türkçe"},  Language{"ru", "ru", "Русский"},
                                Language{"ja", "jp", "日本語"},  Language{"ko", "kr", "한국어"}};

// The generic table stands for the whole language: French is listed only if "Texts/fr/generic" is
// found.
bool HasTexts(const Language& language) {
    const std::string table = std::string("Texts/") + language.code + "/generic";
    return System<Resources>().Find<TextResource>(table) != nullptr;
}

UserService& ThePlayer() { return System<UserService>(); }

} // namespace

std::vector<Language> LanguagePanel::Languages() {
    std::vector<Language> spoken;
    std::ranges::copy_if(kLanguages, std::back_inserter(spoken), HasTexts);
    return spoken;
}

void LanguagePanel::OnCreated() { ShowLanguages(); }

void LanguagePanel::Open() {
    if (!System<PlayerStatus>().IsMainTutorialDone()) return;
    // Must be noted before a row can be tapped. While it is empty, closing the panel changes
    // nothing.
    m_oldLanguage = ThePlayer().User.languageCode;
    Object().SetActive(true);
    ShowLanguages();
}

void LanguagePanel::ShowLanguages() {
    DestroyChildren(*list);
    const std::vector<Language> languages = Languages();
    const std::string& spoken = ThePlayer().User.languageCode;
    // What the game doesn't have is shown in English.
    const bool isKnown = Contains(languages, spoken, &Language::code);
    for (const Language& language : languages) {
        // If the user's code is "pl", which isn't in the list, the English row is highlighted.
        const bool isSpoken = (isKnown ? spoken : "en") == language.code;
        SceneObject& shown = Copy(*row, list.Get());
        shown.SetName(language.code);
        shown.Child("Flag")->Get<Image>()->picture = FlagPicture(language.country);
        shown.Child("Text")->Get<Label>()->SetText(language.name);
        shown.Child("Highlight")->SetActive(isSpoken);
        // The captured code points to a literal, so it outlives both the list of languages and
        // this row.
        shown.Get<Button>()->AddListener(*this, [this, code = language.code] { SwitchLanguage(code); });
        if (isSpoken) chosen->SetText(language.name);
    }
}

void LanguagePanel::SwitchLanguage(const std::string& language) {
    ThePlayer().User.languageCode = language;
    ShowLanguages();
}

void LanguagePanel::OnDisabled() {
    const std::string& language = ThePlayer().User.languageCode;
    // The exchange empties the old language, so one opening is settled once. Going from German to
    // French and back ends here, without a save or a restart.
    if (m_oldLanguage.empty() || language == std::exchange(m_oldLanguage, {})) return;
    System<Texts>().SetLanguage(language);
    ThePlayer().RequestSaveUser();
    Forget(BeginAnewIn(language));
}

// Takes its own copy, since the user's code may change during the wait and is compared with it
// afterwards.
Task<> LanguagePanel::BeginAnewIn(std::string language) {
    if (!co_await System<PlayerSaver>().Kept()) co_return;
    // The next start speaks it from the first line on.
    System<Settings>().SetString("gameLanguage", language);
    // He may have left for a race meanwhile, or have chosen again.
    if (Exists() && ThePlayer().User.languageCode == language) System<IdleManager>().CheckRestartApp();
}

} // namespace torvane
