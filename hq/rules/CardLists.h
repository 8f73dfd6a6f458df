#pragma once
#include "hq/rules/DepartmentSlots.h"
#include "player/buildings/ItemToBuildingMapper.h"

namespace torvane {

// The lists of cards that the buildings' screens show, in their order.
namespace CardLists {

// The cards at rest that the slot takes. For recycling, those with a copy to spare.
ItemList ForSlot(const DepartmentSlot& slot);

// A building's inventory: the player's cards of each group, and those that his divisions have revealed. Groups without
// cards are left out.
struct Section {
    InventoryGroup group{};
    ItemList cards;
};
std::vector<Section> OfBuilding(BuildingType building);

// One section of the inventory of all cards.
struct Collection {
    // Those at work first.
    ItemList owned;
    ItemList missing;
};
Collection Of(const FilterList& filters);

} // namespace CardLists

} // namespace torvane
