/*
 * Shows who heads the crew, and points once to the slot of the weather expert. GenerateInformation
 * reads the card in the building's first slot and switches between the manager's view and the
 * empty one. Welcome may open a guide over the screen, and a flag remembers that, so that
 * OnDisabled can clear it away when the panel goes.
 */
#include "hq/screens/building/RacingCrewPanelController.h"

#include "cards/items/FakeCardLevel.h"
#include "cards/rules/StatLines.h"
#include "engine/base/EnumNames.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "hq/screens/BuildingLook.h"
#include "hq/screens/building/BuildingUIController.h"
#include "ui/common/OnboardingGuide.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(RacingCrewPanelController, "Rectangle")

void RacingCrewPanelController::GenerateInformation() {
    GenericPanelController::GenerateInformation();
    const DepartmentSlots& slots = System<DepartmentSlots>();
    const std::shared_ptr<Item> manager = slots.CardIn(*slots.SlotsOf(building).front());
    managerView->SetActive(manager != nullptr);
    emptyView->SetActive(!manager);
    if (manager) ShowManager(*manager);
}

void RacingCrewPanelController::ShowManager(const Item& manager) {
    managerPhoto->picture = PersonPicture(manager.Id());
    managerName->SetText(manager.DisplayName());
    managerRole->SetKey("BuildingUI.RoleAndLevel",
                        System<Texts>().Get("ItemSubCat." + std::string(EnumName(manager.ItemSubCategory()))),
                        GetFakeLevel(manager));
    const std::vector<StatLine> lines = StatLinesOf(manager);
    // The number of rows is fixed, that of the lines depends on the card. With 4 rows and 2 lines
    // the last two are blanked, or they would still show the manager before. Each value row needs
    // a name row at the same index.
    for (size_t i = 0; i < managerStats.size(); ++i) {
        const bool isShown = i < lines.size();
        managerStats[i]->SetText(isShown ? lines[i].value : "");
        isShown ? managerStatNames[i]->SetKey(lines[i].nameKey) : managerStatNames[i]->SetText("");
    }
}

void RacingCrewPanelController::Welcome() {
    System<Settings>().FirstTime("HasSeenRacingCrew");
    GenericPanelController::Welcome();
    IntroduceWeatherExpert();
}

// Whoever has none at work is shown where he belongs, once.
void RacingCrewPanelController::IntroduceWeatherExpert() {
    constexpr const char* kIntroduced = "WeatherCardIntroducedInBuilding";
    const DepartmentSlots& table = System<DepartmentSlots>();
    const DepartmentSlot& slot = *table.SlotsOf(BuildingType::PITLANE_CREW).back();
    SlotController* const shown = FindSlot(slot);
    Settings& settings = System<Settings>();
    OnboardingGuide& guide = System<OnboardingGuide>();
    const bool isDue = shown && !table.CardIn(slot) && settings.GetInt(kIntroduced) == 0;
    // The setting is written after the guide has taken the message, so a refusal leaves the
    // introduction due at the next welcome. A filled slot, or one that no controller here shows,
    // also leaves it due.
    if (!isDue || !guide.ShowMessage("METEOROLOGIST_INTRO")) return;
    settings.SetInt(kIntroduced, 1);
    guide.Lift(shown->Object(), {});
    // He may also go without.
    if (auto* screen = Object().GetAbove<BuildingUIController>())
        guide.Lift(*screen->cancelButton, {.hasFrame = false, .isAlone = false});
    m_isIntroducing = true;
}

void RacingCrewPanelController::OnDisabled() {
    // The guide is shared with other screens, so it is closed here just when this panel opened it.
    // The exchange also keeps a second call from closing it again.
    if (!std::exchange(m_isIntroducing, false)) return;
    System<OnboardingGuide>().CloseMessage();
    System<OnboardingGuide>().CloseOverlay();
}

void RacingCrewPanelController::ChangeManager() {
    const DepartmentSlots& slots = System<DepartmentSlots>();
    auto* screen = Object().GetAbove<BuildingUIController>();
    if (screen) screen->ChooseCardFor(*slots.SlotsOf(building).front());
}

} // namespace torvane
