/*
 * Extends the common milestone by inheritance: id, points and gifts come from the base, and only
 * league matters are added. The base's unlocks member has track and car category lists of its own,
 * which are separate from the ones here.
 */
#pragma once
#include "backend/client/content/NewMilestoneContent.h"
#include "core/kinds/LeagueType.h"
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

struct JokersStruct {
    int32_t itemId = 0;
    MEMBERS(itemId)
};

// Wraps the name in a record, whereas the base's unlocks.tracks holds bare strings.
struct TrackStruct {
    std::string trackName;
    MEMBERS(trackName)
};

// A milestone of the leagues.
struct NewLeagueMilestonesContent : NewMilestoneContent {
    std::vector<int32_t> carCategories;
    std::vector<TrackStruct> tracks;
    int32_t season = 0;
    bool resetEachSeason = false;
    std::vector<JokersStruct> jokers;
    LeagueType leagueType{};
    DERIVED_MEMBERS(NewMilestoneContent, carCategories, tracks, season, resetEachSeason, jokers, leagueType)

    static constexpr const char* kContentType = "metadata.newMilestone.newLeagueMilestones";
};

} // namespace torvane
