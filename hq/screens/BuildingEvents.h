#pragma once
#include "hq/rules/SlotTable.h"

namespace torvane {

// The way into a building and out again is dark: BuildingVisit leads it, and the building's screen follows this news.

// It is dark: the screen of this building, or of the whole building around this department, is to stand when the
// picture comes back.
struct OnBuildingEntered {
    BuildingType building{};
    // For which the player wants to choose a card at once; none for a mere visit.
    const DepartmentSlot* slotToFill = nullptr;
};
// The screen is to go at once, behind the dark or because something else takes its place.
struct OnBuildingLeft {
    BuildingType building{};
};

} // namespace torvane
