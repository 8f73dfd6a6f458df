/*
 * Extends the common milestone with a player level and what it opens. Buildings are named by text
 * here, but by BuildingType in the base's unlocks member, so the two lists can't be compared
 * directly.
 */
#pragma once
#include "backend/client/content/NewMilestoneContent.h"
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

struct BuildingStruct {
    std::string buildingName;
    MEMBERS(buildingName)
};

struct BlueprintsStruct {
    int32_t itemId = 0;
    MEMBERS(itemId)
};

// A milestone of the player's level.
struct NewLevelMilestonesContent : NewMilestoneContent {
    int32_t level = 0;
    std::vector<BuildingStruct> buildings;
    std::vector<BlueprintsStruct> blueprints;
    // This flag and the three after it also exist in unlocks; setting one leaves its namesake
    // unchanged.
    bool dailyRaces = false;
    bool enduranceRaces = false;
    bool fourtyEightHoursRace = false;
    bool tradingFeature = false;
    DERIVED_MEMBERS(NewMilestoneContent, level, buildings, blueprints, dailyRaces, enduranceRaces, fourtyEightHoursRace,
                    tradingFeature)

    static constexpr const char* kContentType = "metadata.newMilestone.newLevelMilestones";
};

} // namespace torvane
