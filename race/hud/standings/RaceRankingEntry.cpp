#include "race/hud/standings/RaceRankingEntry.h"

#include "engine/base/Format.h"
#include "race/model/RacePoints.h"

namespace torvane {
namespace {

std::string PositionText(const Race& race, int car, int position) {
    if (race.cars[car].retired) return "RET";
    return race.cars[car].pitstop ? "PIT" : ToText(position + 1, "D2");
}

} // namespace

std::vector<RaceRankingEntry> TellStandings(const RaceModel& model, const SceneTransitionController& transition) {
    using Owner = RaceRankingEntry::Owner;
    const Race& race = model.race;
    const std::string& rival = System<PlayerModel>().OpponentId;
    std::vector<RaceRankingEntry> entries;
    RaceOrder order = race.ranking.aiPosition;
    // The first car to retire stands last.
    const auto isRetired = [&](int car) { return race.cars[car].retired; };
    std::reverse(std::find_if(order.begin(), order.begin() + race.CarCount, isRetired), order.begin() + race.CarCount);
    for (int position = 0; position < race.CarCount; ++position) {
        const int car = order[position];
        const RacePlayer& team = model.TeamOf(car);
        RaceRankingEntry& entry = entries.emplace_back();
        entry = {.CarIndex = car,
                 .Position = PositionText(race, car, position),
                 .DriverName = race.drivers[car].ShortName,
                 .ReachesObjective = transition.IsDailyRace() && position < transition.DailyWinPosition,
                 .Tire = race.tires[car].Type,
                 .FillAmount = race.tires[car].tireDegradation};
        if (race.IsPlayers(car)) {
            entry.owner = Owner::Player;
        } else if (transition.IsRankedRace() && team.Id == rival) {
            entry.owner = Owner::Rival;
        }
        if (team.Type != RacePlayer::PlayerType::AI) {
            entry.RacePoints = isRetired(car) ? 0 : ComputeRacePoints(position);
        }
    }
    return entries;
}

} // namespace torvane
