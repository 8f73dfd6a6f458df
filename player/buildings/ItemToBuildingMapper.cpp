/*
 * Sorts cards and buildings into each other's terms through fixed switches, without any state. An
 * item type leads to a whole building, while a subcategory leads first to an inventory group and
 * from there to the departments that take it. The way back, from a building to the groups on its
 * screen, is a table of its own and not computed from the others, so a new subcategory, group or
 * building has to be entered in each switch it concerns. What a switch doesn't name falls to its
 * default: EMPTY, OTHER or an empty list.
 */
#include "player/buildings/ItemToBuildingMapper.h"

namespace torvane {

// Goes by item type alone, so the four kinds of car part share FACTORY here; only
// ItemToDepartmentsMapped tells their departments apart.
BuildingType ItemToBuildingMapper::ItemToBuildingMapped(InventoryItem itemType) {
    switch (itemType) {
        case InventoryItem::DRIVER: return BuildingType::DRIVER;
        case InventoryItem::ENGINE:
        case InventoryItem::AERO:
        case InventoryItem::CHASSIS:
        case InventoryItem::BRAKES: return BuildingType::FACTORY;
        case InventoryItem::RACING_CREW: return BuildingType::RACING_CREW;
        case InventoryItem::MARKETING: return BuildingType::MARKETING;
        case InventoryItem::RESEARCH: return BuildingType::RESEARCH;
        default: return BuildingType::EMPTY;
    }
}

// Several subcategories fold into one group, and a caller can't get the subcategory back from it.
// ItemToDepartmentsMapped switches on this result, so moving a subcategory to another group also
// moves its cards to another department. RECYCLING is never returned here; it comes up only in the
// lists by building.
InventoryGroup ItemToBuildingMapper::ItemToInventoryMapped(Subcategory subcategory) {
    using enum Subcategory;
    switch (subcategory) {
        case DRIVER: return InventoryGroup::DRIVER;
        case DRIVER_ENGINEER: return InventoryGroup::DRIVER_ENGINEER;
        case SPORT_COACH:
        case PHYSIOTHERAPIST:
        case MENTAL_COACH: return InventoryGroup::DRIVER_COACH;
        case SIMULATOR:
        case SPORT_ROOM:
        case TRAINING_RACE:
        case STRATEGY_LEARNING:
        case RELAX_ROOM: return InventoryGroup::TRAINING;
        case HEAD_OF_CHASSIS:
        case HEAD_OF_ENGINE:
        case HEAD_OF_AERO: return InventoryGroup::FACTORY_HEAD;
        case SUSPENSION:
        case BRAKE:
        case STEERING: return InventoryGroup::CHASSIS;
        case ENGINE_BLOCK:
        case EXHAUST:
        case GEARBOX: return InventoryGroup::ENGINE;
        case REAR_WING:
        case FRONT_SPOILER:
        case DIFFUSER: return InventoryGroup::AERODYNAMICS;
        case BUSINESS_DEVELOPER:
        case SPONSOR: return InventoryGroup::SPONSOR;
        case MERCHANDISING:
        case MARKETING_DEVELOPER: return InventoryGroup::MERCHANDISING;
        case PUBLIC_RELATION: return InventoryGroup::PUBLIC_RELATION;
        case PITSTOP_CREW:
        case TYRE_ENGINEER:
        case STRATEGY_MANAGER:
        case METEOROLOGIST: return InventoryGroup::PITLANE_CREW;
        case CHASSIS_ENGINEER:
        case ENGINE_ENGINEER:
        case AERO_ENGINEER:
        case BRAKE_ENGINEER: return InventoryGroup::RACE_INTELLIGENCE;
        case RESEARCHER:
        case RESEARCHER_CHASSIS:
        case RESEARCHER_ENGINE:
        case RESEARCHER_AERO: return InventoryGroup::RESEARCH_TEAM;
        default: return InventoryGroup::OTHER;
    }
}

// Takes the group from ItemToInventoryMapped and looks at the subcategory again only where the
// group is too coarse. More than one department can come back: SPORT_COACH becomes DRIVER_COACH
// and so gives both FIRST_DRIVER and SECOND_DRIVER. OTHER gives an empty list, so callers can't
// count on a first element.
std::vector<BuildingType> ItemToBuildingMapper::ItemToDepartmentsMapped(Subcategory subcategory) {
    using enum BuildingType;
    switch (ItemToInventoryMapped(subcategory)) {
        case InventoryGroup::DRIVER:
        case InventoryGroup::DRIVER_ENGINEER:
        case InventoryGroup::DRIVER_COACH: return {FIRST_DRIVER, SECOND_DRIVER};
        case InventoryGroup::TRAINING: return {TRAINING};
        case InventoryGroup::CHASSIS: return {CHASSIS};
        case InventoryGroup::ENGINE: return {ENGINE};
        case InventoryGroup::AERODYNAMICS: return {AERODYNAMICS};
        // The three heads share a group but not a department. HEAD_OF_AERO is what remains after
        // the two tests, so a fourth head added to the group would land in AERODYNAMICS unless it
        // is tested for here.
        case InventoryGroup::FACTORY_HEAD:
            if (subcategory == Subcategory::HEAD_OF_CHASSIS) return {CHASSIS};
            return {subcategory == Subcategory::HEAD_OF_ENGINE ? ENGINE : AERODYNAMICS};
        case InventoryGroup::SPONSOR: return {SPONSOR};
        case InventoryGroup::MERCHANDISING: return {MERCHANDISING};
        case InventoryGroup::PUBLIC_RELATION: return {SPONSOR, MERCHANDISING};
        case InventoryGroup::PITLANE_CREW: return {PITLANE_CREW};
        case InventoryGroup::RACE_INTELLIGENCE: return {RACE_INTEL};
        case InventoryGroup::RESEARCH_TEAM: return {RESEARCH};
        default: return {};
    }
}

// Bare names are inventory groups here, the reverse of ItemToDepartmentsMapped, where they are
// buildings; both enums have a CHASSIS or an ENGINE. A main building such as FACTORY gathers the
// groups of its departments. An unnamed building still gives one entry, OTHER, and not an empty
// list.
std::vector<InventoryGroup> ItemToBuildingMapper::BuildingToInventoryGroupMapped(BuildingType building) {
    using enum InventoryGroup;
    switch (building) {
        case BuildingType::FACTORY: return {FACTORY_HEAD, CHASSIS, ENGINE, AERODYNAMICS};
        case BuildingType::CHASSIS: return {FACTORY_HEAD, CHASSIS};
        case BuildingType::ENGINE: return {FACTORY_HEAD, ENGINE};
        case BuildingType::AERODYNAMICS: return {FACTORY_HEAD, AERODYNAMICS};
        case BuildingType::DRIVER: return {DRIVER_ENGINEER, DRIVER_COACH, TRAINING};
        case BuildingType::FIRST_DRIVER:
        case BuildingType::SECOND_DRIVER: return {DRIVER, DRIVER_COACH};
        case BuildingType::TRAINING: return {TRAINING};
        case BuildingType::RACING_CREW: return {PITLANE_CREW, RACE_INTELLIGENCE};
        case BuildingType::PITLANE_CREW: return {PITLANE_CREW};
        case BuildingType::RACE_INTEL: return {RACE_INTELLIGENCE};
        case BuildingType::MARKETING: return {SPONSOR, MERCHANDISING, PUBLIC_RELATION};
        case BuildingType::SPONSOR: return {SPONSOR, PUBLIC_RELATION};
        case BuildingType::MERCHANDISING: return {MERCHANDISING, PUBLIC_RELATION};
        case BuildingType::RESEARCH: return {RESEARCH_TEAM, RECYCLING};
        case BuildingType::RESEARCH_TEAM: return {RESEARCH_TEAM};
        case BuildingType::RECYCLING: return {RECYCLING};
        default: return {OTHER};
    }
}

// Searches a short table and wraps the item type found in a single filter. Departments such as
// FIRST_DRIVER aren't in it and give nullopt. FACTORY stands for cars here, although
// ItemToBuildingMapped gives EMPTY for a car.
std::optional<FilterList> ItemToBuildingMapper::GetFilterList(BuildingType building) {
    static constexpr std::array<std::pair<BuildingType, InventoryItem>, 8> kTypes{{
        {BuildingType::DRIVER, InventoryItem::DRIVER},
        {BuildingType::FACTORY, InventoryItem::CAR},
        {BuildingType::RACING_CREW, InventoryItem::RACING_CREW},
        {BuildingType::CHASSIS, InventoryItem::CHASSIS},
        {BuildingType::AERODYNAMICS, InventoryItem::AERO},
        {BuildingType::ENGINE, InventoryItem::ENGINE},
        {BuildingType::MARKETING, InventoryItem::MARKETING},
        {BuildingType::RESEARCH, InventoryItem::RESEARCH},
    }};
    for (const auto& [type, itemType] : kTypes) {
        // DEFAULT lets every subcategory of the type through. An empty list wouldn't do the same
        // everywhere: FilterList::MatchesFilters by type, subcategory and category turns down a
        // filter without subcategories.
        if (type == building) return FilterList{{{itemType, {Subcategory::DEFAULT}}}, building};
    }
    return std::nullopt;
}

} // namespace torvane
