/*
 * Computes a building's progress from the slots that are open and the fake levels of the usable
 * cards at work there, averaged over all its slots.
 */
#include "hq/rules/BuildingProgress.h"

#include "cards/items/FakeCardLevel.h"
#include "hq/rules/DepartmentSlots.h"
#include "player/buildings/ItemToBuildingMapper.h"

namespace torvane {

float GetBuildingProgress(BuildingType building) {
    const UserService& player = System<UserService>();
    const DepartmentSlots& departments = System<DepartmentSlots>();
    const DepartmentSlots::Slots slots = departments.SlotsOf(building);
    // Without slots the division below would be by zero.
    if (player.GetBuildingLevel(building) < 1 || slots.empty()) return 0;
    const auto open = std::ranges::count_if(slots, [&](const auto* slot) { return departments.IsOpen(*slot); });
    const auto count = static_cast<float>(slots.size());
    if (building == BuildingType::RESEARCH) return static_cast<float>(open) / count;
    int32_t levels = 0;
    for (const auto& card : player.Inventory.Items) {
        const bool isHere =
            card->IsUsed && card->IsUsable && ItemToBuildingMapper::ItemToBuildingMapped(card->ItemType()) == building;
        if (isHere) levels += GetFakeLevel(*card);
    }
    // With 4 slots, 3 of them open, and levels adding up to 20 this gives (2.4 + 0.4) / 4 = 0.7.
    return (0.8f * static_cast<float>(open) + 0.02f * static_cast<float>(levels)) / count;
}

} // namespace torvane
