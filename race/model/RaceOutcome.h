#pragma once
#include "core/content/DriverVO.h"
#include "engine/base/FindIn.h"
#include "race/model/BestLaps.h"
#include "race/model/RacePlayer.h"
#include "race/model/RaceResultEntry.h"
#include "race/model/RaceStatistics.h"
#include "race/model/TeamInfo.h"

namespace torvane {

// All that is left of a race when its scene has gone: results, rewards and quests read it. RaceModel completes it
// before it tells that the race is over, and keeps it until the next one begins.
struct RaceOutcome {
    int CircuitId = 0;
    int LapNb = 0;
    // One for each car, in the order of DriverPosition.
    std::vector<RaceResultEntry> Results;
    // The winning team first.
    std::vector<TeamInfo> Teams;
    // The duel's two as they entered the race; none without such a team.
    std::optional<RacePlayer> Player;
    std::optional<RacePlayer> Rival;
    // By car.
    PerCar<DriverVO> Drivers;
    BestLaps bestLaps;
    RaceStatistics statistics;

    // None without such a team.
    const TeamInfo* GetPlayerTeamInfo() const { return FindTeam(&TeamInfo::isPlayer); }
    const TeamInfo* GetRivalTeamInfo() const { return FindTeam(&TeamInfo::isRival); }

private:
    const TeamInfo* FindTeam(bool TeamInfo::* role) const { return FindIn(Teams, true, role); }
};

class RaceModel;
// Of the race that has just ended.
RaceOutcome TellOutcome(const RaceModel& model);

} // namespace torvane
