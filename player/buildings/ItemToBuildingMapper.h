#pragma once
#include "player/cards/SlotFilter.h"

namespace torvane {

// How the inventory's screens group cards.
enum class InventoryGroup {
    DRIVER,
    DRIVER_ENGINEER,
    DRIVER_COACH,
    TRAINING,
    CHASSIS,
    ENGINE,
    AERODYNAMICS,
    FACTORY_HEAD,
    PUBLIC_RELATION,
    SPONSOR,
    MERCHANDISING,
    PITLANE_CREW,
    RACE_INTELLIGENCE,
    RESEARCH_TEAM,
    RECYCLING,
    OTHER,
};

// Where each card belongs in the headquarters.
namespace ItemToBuildingMapper {

// EMPTY for cars and all else that has no building.
BuildingType ItemToBuildingMapped(InventoryItem itemType);
InventoryGroup ItemToInventoryMapped(Subcategory subcategory);
// The departments whose slots take such a card.
std::vector<BuildingType> ItemToDepartmentsMapped(Subcategory subcategory);
// What a building's screen shows, in its order.
std::vector<InventoryGroup> BuildingToInventoryGroupMapped(BuildingType building);
// The cards that a building works with; none for a building that has no list of its own.
std::optional<FilterList> GetFilterList(BuildingType building);

} // namespace ItemToBuildingMapper

} // namespace torvane
