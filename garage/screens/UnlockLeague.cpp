/*
 * Turns the league that the milestones give for a category into its name, or into an empty text
 * when there is none.
 */
#include "garage/screens/UnlockLeague.h"

#include "core/locale/LeagueName.h"
#include "player/progress/LeagueMilestones.h"

namespace torvane {

std::string UnlockLeagueOf(int32_t category) {
    const auto league = System<LeagueMilestones>().UnlockLeagueOf(category);
    return league ? LeagueName(*league) : "";
}

} // namespace torvane
