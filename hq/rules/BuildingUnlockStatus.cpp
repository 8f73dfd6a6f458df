/*
 * Tells a building's stage from its level and its construction job; of the buildings without a
 * job, levels 1 and 2 await an upgrade and those from 3 on are at the top.
 */
#include "hq/rules/BuildingUnlockStatus.h"

#include "hq/rules/CreationService.h"

namespace torvane {

BuildingUnlockStatus GetUnlockStatus(BuildingType building) {
    const int32_t level = System<UserService>().GetBuildingLevel(building);
    if (level < 1) return BuildingUnlockStatus::LOCKED;
    if (System<CreationService>().FindConstruction(building)) return BuildingUnlockStatus::INITIAL_CONSTRUCTION;
    return level <= 2 ? BuildingUnlockStatus::WAITING_UPGRADE : BuildingUnlockStatus::MAXLEVEL;
}

} // namespace torvane
