/*
 * Fills a grid with a card for each driver in the database and keeps the category tabs in step
 * with it: a chosen tab scrolls the grid, and a scroll that reaches a category selects its tab.
 * Both store the category in m_category. A tap on a seat or card swaps the department for the 3D
 * view, and closing that view refreshes the department and returns to the stored category.
 */
#include "garage/screens/departments/DriversDepartementController.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/UserInterface.h"
#include "garage/rules/GarageManager.h"

namespace torvane {

COMPONENT(DriversDepartementController, "Rectangle")

void DriversDepartementController::OnCreated() {
    categories->chosen.Add(*this, [this](int32_t category) {
        m_category = category;
        categories->SelectCategory(category);
        grid->ScrollToCategory(category);
    });
    // Only the tab follows here. Scrolling the grid in answer would pull it away from where the
    // player's own scroll has brought it.
    grid->reached.Add(*this, [this](int32_t category) {
        m_category = category;
        categories->SelectCategory(category);
    });
    grid->Object().Get<ScrollView>()->scrolled.Add(*this, [this](Vector2) { ShowNearPictures(); });
    drivers3DViewController->closed.Add(*this, [this] { ShowDepartment(); });
    for (const auto& seat : seats) {
        seat->driver->OnButtonInvoke.Add(*this, [this](const auto& driver) { OpenDriver(driver); });
    }
}

void DriversDepartementController::OnEnabled() {
    if (m_cards.empty()) BuildGrid();
    ShowDepartment();
    // Nearness depends on where the cards lie, so the layout has to be settled before the pictures
    // are chosen.
    RebuildLayout(Object());
    ShowNearPictures();
}

// They are large.
void DriversDepartementController::OnDisabled() {
    for (const auto& card : m_cards) {
        if (card) card->ShowPicture(false);
    }
}

void DriversDepartementController::ShowNearPictures() {
    for (const auto& card : m_cards) card->ShowPicture(grid->IsNear(card->Object()));
}

void DriversDepartementController::BuildGrid() {
    for (const auto& driver : System<DatabaseService>().GetAllDrivers()) {
        auto& card = *grid->AddCard(*driverCard, driver->FakeGTcategory()).Get<DriverCardUI>();
        // A new card starts without its picture; ShowNearPictures turns on the near ones later.
        card.ShowPicture(false);
        card.Setup(driver);
        card.OnButtonInvoke.Add(*this, [this](const auto& tapped) { OpenDriver(tapped); });
        m_cards.push_back(card);
    }
}

// One is closed while none of its drivers can be found and the player has none.
void DriversDepartementController::OpenCategories() {
    // Many cards share a category, and one driver in another state than WAITING_CATEGORY_UNLOCK is
    // enough to open it.
    std::set<int32_t> open;
    for (const auto& card : m_cards) {
        const Item& driver = *card->GetDriverItem();
        const DriverUnlockStatus status = System<GarageManager>().GetDriverUnlockStatus(driver);
        if (status != DriverUnlockStatus::WAITING_CATEGORY_UNLOCK) open.insert(driver.FakeGTcategory());
    }
    categories->Open(open);
}

void DriversDepartementController::ShowDepartment() {
    drivers3DViewController->Object().SetActive(false);
    department->SetActive(true);
    for (const auto& seat : seats) seat->Show();
    for (const auto& card : m_cards) card->UpdateState();
    OpenCategories();
    categories->SelectCategory(m_category);
    grid->ScrollToCategory(m_category);
}

void DriversDepartementController::OpenDriver(const std::shared_ptr<Item>& driver) {
    // ShowDepartment comes back to this category, also when the driver was tapped on a seat.
    m_category = driver->FakeGTcategory();
    department->SetActive(false);
    drivers3DViewController->Open(driver);
}

} // namespace torvane
