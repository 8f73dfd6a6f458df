/*
 * Builds the teams' table from the cars' places. RankTeams describes each participant with its
 * places and points, sorts them and numbers them from 1. The team's time is left at 0 there;
 * GetTeamTime works it out separately and needs the final positions of the race.
 */
#include "race/model/TeamRanking.h"

#include "engine/scene/World.h"
#include "race/model/PlayerModel.h"
#include "race/model/RacePoints.h"
#include "race/sim/Progress.h"

namespace torvane {
namespace {

// Takes a place from 1 and passes it on from 0, so the winner's 1 becomes index 0. A missing or
// retired car brings nothing.
int PointsOf(const Race& race, int car, int place) {
    return car == -1 || race.cars[car].retired ? 0 : ComputeRacePoints(place - 1);
}

TeamInfo Describe(const Race& race, const RaceOrder& order, const RacePlayer& team, const BestLaps& bestLaps) {
    const PlayerModel& player = System<PlayerModel>();
    TeamInfo info{.Id = team.Id,
                  .Name = team.Name,
                  .isHuman = team.Type == RacePlayer::PlayerType::Real,
                  .isPlayer = team.Id == player.Id,
                  .isRival = team.Id == player.OpponentId};
    // Fills one of the two car slots through the references. Without a car for the slot it returns
    // early, which leaves index and position at -1 and adds no points.
    const auto place = [&](size_t slot, int& car, int& position) {
        if (slot >= team.Positions.size()) return;
        car = team.Positions[slot];
        position = GetPositionByIndex(race, car, order) + 1;
        info.racePoints += PointsOf(race, car, position);
        // The bonus for the fastest lap comes on top, whatever place the car has.
        const BestLapData* fastest = bestLaps.CurrentBestLap();
        if (fastest && fastest->CarIndex == car) info.racePoints += BestLaps::BonusPoint;
    };
    place(0, info.firstCarIndex, info.firstCarPosition);
    place(1, info.secondCarIndex, info.secondCarPosition);
    return info;
}

} // namespace

std::vector<TeamInfo> RankTeams(const Race& race, const RaceOrder& order, const std::vector<RacePlayer>& participants,
                                const BestLaps& bestLaps) {
    std::vector<TeamInfo> teams;
    for (const RacePlayer& team : participants) teams.push_back(Describe(race, order, team, bestLaps));
    // A team of one car wins a draw.
    std::ranges::stable_sort(teams, {}, [](const TeamInfo& team) {
        // Points are negated so that the ascending sort puts the most first. On equal points the
        // better place decides, and the -1 of a missing second car comes before all real places:
        // with 25 points each, (-25, -1) stands before (-25, 1).
        return std::pair(-team.racePoints, std::min(team.firstCarPosition, team.secondCarPosition));
    });
    for (size_t i = 0; i < teams.size(); ++i) teams[i].globalPosition = static_cast<int>(i) + 1;
    return teams;
}

float GetTeamTime(const Race& race, const TeamInfo& team) {
    // All cars but the winner keep what they lost to him.
    const int winner = race.ranking.finalPositions[0];
    const auto delay = [&](int car) { return car == winner ? 0 : race.progress[car].carLapTimerSum; };
    // Whoever has given up was as slow as the last one to finish.
    float longest = 0;
    for (int car = 0; car < race.CarCount; ++car) {
        if (!race.cars[car].retired) longest = std::max(longest, delay(car));
    }
    const auto delayOf = [&](int car) { return car == -1 ? 0 : race.cars[car].retired ? longest : delay(car); };
    // Both cars are counted as the winner's time plus their delay: if he needed 100 seconds and
    // they lost 5 and 8, the team has 213. A missing second car adds no delay, but the winner's
    // time still counts twice, so teams of one and two cars can be compared.
    return 2 * race.progress[winner].carLapTimerSum + delayOf(team.firstCarIndex) + delayOf(team.secondCarIndex);
}

} // namespace torvane
