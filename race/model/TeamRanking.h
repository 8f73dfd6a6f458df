#pragma once
#include "race/model/BestLaps.h"
#include "race/model/RacePlayer.h"
#include "race/model/TeamInfo.h"
#include "race/sim/Race.h"

namespace torvane {

// Where the teams stand in that order of the cars, the leading one first: by the points of both cars and of the fastest
// lap, then by the better car's place.
std::vector<TeamInfo> RankTeams(const Race& race, const RaceOrder& order, const std::vector<RacePlayer>& participants,
                                const BestLaps& bestLaps);

// Seconds that both cars of a team needed, once the race is over.
float GetTeamTime(const Race& race, const TeamInfo& team);

} // namespace torvane
