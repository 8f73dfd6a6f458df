/*
 * Shows the stats of a department in bars and previews a swap of cards. ComputeStats has to run
 * first, as it remembers the type that TestBonusValue reckons with.
 */
#include "hq/screens/building/GenericStatContainer.h"

#include "engine/scene/ComponentClass.h"
#include "player/record/UserService.h"

namespace torvane {

COMPONENT(GenericStatContainer, "Rectangle")

void GenericStatContainer::ComputeStats(BuildingType type) {
    m_type = type;
    m_stats = DepartmentStats::Of(type);
    const bool hasOwn = type == BuildingType::FACTORY;
    // Only the factory has a share of its own: its stats are taken again with the current car's
    // inventory in the place where TestBonusValue passes the removed cards.
    const DepartmentStats own =
        hasOwn ? DepartmentStats::Of(type, System<UserService>().Inventory.GetCurrentCarInventory())
               : DepartmentStats();
    // The stats need at least as many bars as there are widgets, as the same index serves both.
    for (size_t i = 0; i < statBars.size(); ++i) {
        statBars[i]->SetValues(m_stats.bars[i], own.bars[i].value, m_stats.IsAtCeiling());
    }
}

void GenericStatContainer::TestBonusValue(const std::shared_ptr<Item>& newItem, const std::shared_ptr<Item>& oldItem) {
    if (!newItem) return ResetBonusValues();
    // An empty slot gives an empty list, so the new card is added and nothing is taken out.
    const ItemList removed = oldItem ? ItemList{oldItem} : ItemList();
    const DepartmentStats changed = DepartmentStats::Of(m_type, removed, {newItem});
    for (size_t i = 0; i < statBars.size(); ++i) statBars[i]->SetBonusValue(changed.bars[i].value);
}

void GenericStatContainer::ResetBonusValues() {
    for (const auto& bar : statBars) bar->ResetBonusValue();
}

} // namespace torvane
