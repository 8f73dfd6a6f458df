#pragma once
#include "player/cards/SlotFilter.h"

namespace torvane {

// A place for a card in the headquarters.
struct DepartmentSlot {
    BuildingType building{};
    BuildingType department{};
    // In its building's list, by which it is locked and bought.
    int32_t place = 0;
    // By this a card remembers where it sits. Below 0 for a driver's seat, which is bought with the first slot of his
    // department.
    int32_t number = 0;
    // It takes only cards of the category of the car in use.
    bool isForOwnCategory = false;
    FilterList filters;
    MEMBERS(building, department, place, number, isForOwnCategory, filters)

    bool IsSeat() const { return number < 0; }
    // The only ones that take any kind of card.
    bool IsForRecycling() const { return department == BuildingType::RECYCLING; }
};

// All slots, building by building in their order. art/content/build.py writes them.
struct SlotTable {
    std::vector<DepartmentSlot> slots;
    MEMBERS(slots)
};

} // namespace torvane
