/*
 * Holds the level of each type and keeps buildings in step with their first departments. Stored
 * levels are first brought into range, then raise their buildings, and the buildings at last set
 * their first departments. SetBuildingLevel repeats the last two steps for a single change.
 */
#include "player/buildings/BuildingLevels.h"

#include "engine/base/EnumNames.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"

#include <algorithm>

namespace torvane {

BuildingLevels::BuildingLevels(std::span<const int32_t> stored) {
    for (const BuildingType type : BuildingHelper::kAll) {
        const auto index = static_cast<size_t>(type);
        // A stored -2 becomes 0, a 3 becomes 1 with an error, and a missing entry is 0.
        int32_t level = index < stored.size() ? std::max(0, stored[index]) : 0;
        if (level > 1) {
            Log::Error(
                "player has a building with level higher than 1. This should not happen, setting level back to "
                "1");
            level = 1;
        }
        m_levels[index] = level;
    }
    // Any department lifts its building: RECYCLING at 1 makes RESEARCH 1. This has to precede the
    // alignment, which would otherwise set a lone CHASSIS back to its factory's 0.
    for (const BuildingType type : BuildingHelper::kAll) {
        int32_t& parent = m_levels[static_cast<size_t>(BuildingHelper::GetParentBuilding(type))];
        parent = std::max(parent, GetBuildingLevel(type));
    }
    AlignFirstDepartments();
}

bool BuildingLevels::SetBuildingLevel(BuildingType type, int32_t level) {
    int32_t& current = m_levels[static_cast<size_t>(type)];
    // An equal level passes, but returns false at the end because nothing new was built.
    if (level < current) {
        Log::Information(Format("Player tried to downgrade {0} building, the action was canceled", EnumName(type)));
        return false;
    }
    const bool isNew = level > current;
    current = level;
    // Without this, the alignment below would undo a first department whose building is still at
    // 0. Other departments don't raise their building here.
    if (BuildingHelper::IsFirstDepartment(type)) {
        int32_t& parent = m_levels[static_cast<size_t>(BuildingHelper::GetParentBuilding(type))];
        parent = std::max(parent, level);
    }
    AlignFirstDepartments();
    return isNew;
}

void BuildingLevels::AlignFirstDepartments() {
    for (const BuildingType type : BuildingHelper::kAll) {
        if (!BuildingHelper::IsFirstDepartment(type)) continue;
        m_levels[static_cast<size_t>(type)] = GetBuildingLevel(BuildingHelper::GetParentBuilding(type));
    }
}

std::vector<BuildingType> BuildingLevels::GetOwnedBuildings() const {
    std::vector<BuildingType> owned;
    // The result follows the order of kAll, not that of the enum.
    std::ranges::copy_if(BuildingHelper::kAll, std::back_inserter(owned),
                         [this](BuildingType type) { return GetBuildingLevel(type) >= 1; });
    return owned;
}

} // namespace torvane
