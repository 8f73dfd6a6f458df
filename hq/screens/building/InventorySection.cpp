/*
 * Fills a section with a title, colours and cards. GenerateSection puts the section back to its
 * plain state, without a count or a way to the building, so callers add those afterwards.
 */
#include "hq/screens/building/InventorySection.h"

#include "core/config/Configuration.h"
#include "engine/scene/ComponentClass.h"
#include "hq/screens/BuildingLook.h"

namespace torvane {

COMPONENT(InventorySection, "Rectangle")

void InventorySection::GenerateSection(const std::string& titleKey, BuildingType building, ItemList cards) {
    title->SetKey(titleKey);
    for (const auto& image : tinted) image->color = Configuration::GetBuildingColors(building).front();
    // Unfolds a section that TogglePanel had folded before it was filled again.
    grid->Object().SetActive(true);
    grid->SetCards(std::move(cards));
    count->SetText("");
    ShowWay(nullptr);
}

void InventorySection::ShowCount(size_t owned, size_t all) {
    count->SetText(std::to_string(owned) + "/" + std::to_string(all));
}

void InventorySection::ShowWay(std::function<void()> goToBuilding) {
    goToBuildingButton->Object().SetActive(goToBuilding != nullptr);
    // With no way given the old listener is left alone, on a button that is hidden.
    if (goToBuilding) goToBuildingButton->SetListener(*this, std::move(goToBuilding));
}

} // namespace torvane
