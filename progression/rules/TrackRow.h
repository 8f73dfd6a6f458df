#pragma once
#include "backend/client/content/NewLeagueMilestonesContent.h"
#include "backend/client/content/NewLevelMilestonesContent.h"

namespace torvane {

// A row of the level or league track. Its milestone is known by its id, for each load makes the milestones anew.
struct TrackRow {
    enum class Look { Reward, Division, ClosedLeague, Start, Top };

    std::string id;
    Look look = Look::Reward;
    int32_t points = 0;
    // Of the row below it, from which its part of the road comes.
    int32_t previousPoints = -1;

    // How much of its part of the road lies behind the player.
    float Share(int32_t playersPoints) const;
};

// The lowest first.
std::vector<TrackRow> MakeLevelRows(const std::vector<NewLevelMilestonesContent>& milestones);
// All of the player's league, one row for each other league, and the rewards that still wait in those below.
std::vector<TrackRow> MakeLeagueRows(const std::vector<NewLeagueMilestonesContent>& milestones,
                                     LeagueType playersLeague);

} // namespace torvane
