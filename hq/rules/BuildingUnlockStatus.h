#pragma once
#include "core/kinds/BuildingType.h"

namespace torvane {

// How far a building or department is. From WAITING_UPGRADE on it can be used.
enum class BuildingUnlockStatus {
    LOCKED = 0,
    INITIAL_CONSTRUCTION = 1,
    // It stands, and isn't as high as one could be.
    WAITING_UPGRADE = 2,
    UPGRADE_CONSTRUCTION = 3,
    MAXLEVEL = 4
};
BuildingUnlockStatus GetUnlockStatus(BuildingType building);

} // namespace torvane
