#pragma once
#include "core/time/UnixTime.h"
#include "engine/base/Members.h"

#include <string>
#include <vector>

namespace torvane {

// What the player's document keeps of his way up.
struct CareerMemory {
    // The ids of all claimed milestones.
    std::vector<std::string> ReachedMilestones;
    UnixTime LastMilestoneDate;
    // The division that he has newly reached, until he has seen all that is told of it.
    std::string DivisionToCelebrate;
    // As of the last save.
    int32_t League = 0;
    int32_t Division = 0;
    // That of the last league.
    bool HasPurchasedLeaguePack = false;
    UnixTime StartCareerDate;
    int32_t ActiveDayCount = 0;
    // The load has begun another day.
    bool DailyReset = false;
    MEMBERS(ReachedMilestones, LastMilestoneDate, DivisionToCelebrate, League, Division, HasPurchasedLeaguePack,
            StartCareerDate, ActiveDayCount, DailyReset)
};

} // namespace torvane
