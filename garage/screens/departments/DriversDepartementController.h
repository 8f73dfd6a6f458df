#pragma once
#include "garage/screens/departments/CategoryGrid.h"
#include "garage/screens/departments/CategoryTabs.h"
#include "garage/screens/departments/Drivers3DViewController.h"

namespace torvane {

// All drivers of the game by category, below the two who race. A tapped one takes their place.
class DriversDepartementController : public Component {
public:
    // Of the settings that mark a category with a new driver.
    static constexpr const char* kNewsKey = "DRIVERhasNewCard";

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    // Seats, tabs and cards.
    Ref<SceneObject> department;
    Ref<Drivers3DViewController> drivers3DViewController;
    std::vector<Ref<DriverSeatUI>> seats;
    Ref<CategoryTabs> categories;
    Ref<CategoryGrid> grid;
    std::shared_ptr<const Template> driverCard;
    MEMBERS(department, drivers3DViewController, seats, categories, grid, driverCard)

private:
    void BuildGrid();
    void ShowNearPictures();
    void OpenCategories();
    void ShowDepartment();
    void OpenDriver(const std::shared_ptr<Item>& driver);

    std::vector<Ref<DriverCardUI>> m_cards;
    int32_t m_category = 0;
};

} // namespace torvane
