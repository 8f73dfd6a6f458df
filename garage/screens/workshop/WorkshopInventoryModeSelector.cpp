/*
 * Turns a mode, a car and a tab into the contents of the mini inventory and the look of the tab
 * buttons. SetUp changes the mode and picks a first tab, a tapped button picks another, and both
 * go through Choose, which redraws the tabs and then the list. ShowCar swaps car and livery and
 * lists again under the tab that is open.
 */
#include "garage/screens/workshop/WorkshopInventoryModeSelector.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"
#include "player/record/UserService.h"

namespace torvane {

COMPONENT(WorkshopInventoryModeSelector)

void WorkshopInventoryModeSelector::OnCreated() {
    for (size_t i = 0; i < buttons.size(); ++i) buttons[i]->AddListener(*this, [this, i] { Choose(i); });
}

void WorkshopInventoryModeSelector::SetUp(Mode newMode) {
    // The same mode again changes nothing, so the tab that the player chose stays open. OnDisabled
    // sets HIDDEN directly, and so the next SetUp to a visible mode counts as a change.
    if (std::exchange(m_currentMode, newMode) == newMode) return;
    if (newMode == Mode::HIDDEN) return miniInventory->HideInventory();
    // A car of category 2 opens tab 2. ShowCar has to come first, as the car's category is read
    // here.
    Choose(newMode == Mode::CAR_CATEGORY ? static_cast<size_t>(m_car->GTcategory()) : 0);
}

void WorkshopInventoryModeSelector::ShowCar(const std::shared_ptr<Item>& car, int32_t livery) {
    m_car = car;
    m_livery = livery;
    if (m_currentMode != Mode::HIDDEN) List();
}

void WorkshopInventoryModeSelector::Choose(size_t tab) {
    m_tab = tab;
    ShowTabs();
    List();
}

// Paints are for staff.
void WorkshopInventoryModeSelector::ShowTabs() {
    constexpr size_t kPaints = 3;
    const bool hasPaints = System<UserService>().User.IsDebugWhitelisted;
    const bool isForCars = m_currentMode == Mode::CAR_CATEGORY;
    // For cars each button is a category; otherwise there are the liveries alone, or for
    // whitelisted users 1 + 3 = 4 tabs.
    const size_t count = isForCars ? buttons.size() : hasPaints ? 1 + kPaints : 1;
    for (size_t i = 0; i < buttons.size(); ++i) {
        auto& text = *buttons[i]->Object().GetBelow<Label>(SceneObject::Including::Inactive);
        buttons[i]->Object().SetActive(i < count);
        buttons[i]->Object().Get<Image>()->color = i == m_tab ? selectedButtonColor : unselectedButtonColor;
        text.color = i == m_tab ? selectedTextColor : unselectedTextColor;
        if (isForCars) {
            text.SetText(LocalizationHelpers::GetGRCategoryText(static_cast<int>(i)));
        } else {
            i == 0 ? text.SetKey("Cars.Livery") : text.SetKey("Cars.Paint", static_cast<int32_t>(i));
        }
    }
}

void WorkshopInventoryModeSelector::List() {
    if (!m_car) return;
    if (m_currentMode == Mode::CAR_CATEGORY) {
        miniInventory->ShowCarInventory(static_cast<int32_t>(m_tab), *m_car);
    } else if (m_tab == 0) {
        miniInventory->ShowLiveryInventory(m_car, m_livery);
    } else {
        miniInventory->ShowColorInventory();
    }
}

} // namespace torvane
