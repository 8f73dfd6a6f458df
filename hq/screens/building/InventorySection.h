#pragma once
#include "core/kinds/BuildingType.h"
#include "engine/ui/Button.h"
#include "hq/screens/building/CardGrid.h"

namespace torvane {

// One kind of cards in an inventory, under a header in its building's colour.
class InventorySection : public Component {
public:
    void GenerateSection(const std::string& titleKey, BuildingType building, ItemList cards);
    // "8/44"
    void ShowCount(size_t owned, size_t all);
    // None hides the way there.
    void ShowWay(std::function<void()> goToBuilding);
    CardGrid& Grid() const { return *grid; }

    // Folds its cards, or shows them again.
    void TogglePanel() { grid->Object().SetActive(!grid->Object().IsSelfActive()); }
    OPERATIONS(TogglePanel)

    Ref<Label> title;
    Ref<Label> count;
    // In the building's colour.
    std::vector<Ref<Image>> tinted;
    Ref<Button> goToBuildingButton;
    Ref<CardGrid> grid;
    MEMBERS(title, count, tinted, goToBuildingButton, grid)
};

} // namespace torvane
