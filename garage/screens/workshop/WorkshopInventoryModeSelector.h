#pragma once
#include "engine/ui/Button.h"
#include "garage/screens/workshop/MiniInventoryController.h"

namespace torvane {

// What the strip over the podium lists: the cars of a class, the liveries of the one on the podium, or paints. Tabs
// above it choose.
class WorkshopInventoryModeSelector : public Component {
public:
    enum class Mode { HIDDEN, CAR_CATEGORY, CUSTOMISATION };

    void SetUp(Mode newMode);
    void Hide() { SetUp(Mode::HIDDEN); }
    OPERATIONS(Hide)
    // What stands on the podium from now on.
    void ShowCar(const std::shared_ptr<Item>& car, int32_t livery);

    void OnCreated() override;
    void OnDisabled() override { m_currentMode = Mode::HIDDEN; }

    std::vector<Ref<Button>> buttons;
    Ref<MiniInventoryController> miniInventory;
    Color selectedButtonColor;
    Color unselectedButtonColor;
    Color selectedTextColor;
    Color unselectedTextColor;
    MEMBERS(buttons, miniInventory, selectedButtonColor, unselectedButtonColor, selectedTextColor, unselectedTextColor)

private:
    void Choose(size_t tab);
    void ShowTabs();
    void List();

    Mode m_currentMode = Mode::HIDDEN;
    size_t m_tab = 0;
    std::shared_ptr<Item> m_car;
    int32_t m_livery = 0;
};

} // namespace torvane
