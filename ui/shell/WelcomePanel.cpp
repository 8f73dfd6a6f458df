#include "ui/shell/WelcomePanel.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "ui/common/home/MainMenuController.h"

namespace torvane {

COMPONENT(WelcomePanel)

void WelcomePanel::OnCreated() {
    for (const auto& emblem : System<Resources>().LoadAll<Picture>("Inventory/TeamsLogos")) {
        SceneObject& tile = Copy(*logoTemplate, logoList.Get());
        auto& logo = *tile.Get<Image>();
        logo.picture = emblem;
        tile.Get<Button>()->AddListener(*this, [this, &logo] { SwitchLogo(logo); });
        m_logos.emplace_back(logo);
    }
    if (!m_logos.empty()) SwitchLogo(*m_logos.front());
}

void WelcomePanel::SwitchLogo(const Image& selected) {
    constexpr Color kGrey{0.5f, 0.5f, 0.5f, 1};
    for (const Ref<Image>& logo : m_logos) logo->color = logo.Get() == &selected ? Color{1, 1, 1, 1} : kGrey;
}

void WelcomePanel::OnSubmit() {
    MainMenuController* home = FindSystem<MainMenuController>();
    if (home && nameInputField->text.empty())
        home->OpenTimedMessageBox(System<Texts>().Get("Welcome.NameMissing"), 5, false);
}

} // namespace torvane
