/*
 * Works out the cups of a race and takes the possible loss in advance, from the league points and
 * from the category's own cups. Both amounts are kept, since each is limited in its own way.
 */
#include "race/entry/rules/RankedStart.h"

#include "core/kinds/CarCategories.h"
#include "player/progress/LeagueUpService.h"
#include "player/races/RaceMemory.h"
#include "player/time/ActivitiesService.h"
#include "race/entry/rules/RaceEntry.h"
#include "race/model/RaceTicket.h"

namespace torvane {

int32_t CupsOfRace(bool isEndurance, int32_t category, bool isWon) {
    const ActivitiesService& tables = System<ActivitiesService>();
    const auto league = static_cast<int32_t>(System<LeagueUpService>().PlayerLeague());
    return CupsFor(tables.PayToPlayParametersOf(isEndurance), tables.CupsPerLeague, category, league, isWon);
}

void ChargeRankedStart() {
    RaceTicket& race = System<RaceTicket>();
    UserService& player = System<UserService>();
    RaceMemory& memory = player.Part<RaceMemory>();
    User& user = player.User;
    const int32_t loss = CupsOfRace(race.IsEndurance(), race.category, false);
    const int32_t points = user.LeaguePoints();
    // With 505 points, a loss of -20 and a floor of 500, the player keeps 500 and
    // InRaceLeaguePoints becomes 5, not 20.
    user.SetLeaguePoints(std::max(System<LeagueUpService>().FloorFromPoints(points), points + loss));
    memory.InRaceLeaguePoints = points - user.LeaguePoints();

    memory.LpPerCategory.resize(std::max<size_t>(kCarCategories, memory.LpPerCategory.size()));
    int32_t& cups = memory.LpPerCategory.at(static_cast<size_t>(race.category));
    // No category falls below 0: of 37 cups, a loss of -40 stakes 37.
    race.stakedCups = std::min(cups, -loss);
    cups -= race.stakedCups;
    ++memory.TotalRankedRaces;
    player.RequestSaveUser();
    RecordEntryFee();
}

} // namespace torvane
