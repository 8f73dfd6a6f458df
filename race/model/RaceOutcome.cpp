/*
 * Turns a finished race into a RaceOutcome of values copied from the RaceModel. TellOutcome takes
 * the ranked teams, the duel's two teams, best laps and statistics, then has Describe build one
 * entry for each car. Only when all entries exist are they sorted by place and the teams given
 * their times. The model itself is left as it was.
 */
#include "race/model/RaceOutcome.h"

#include "engine/base/FindIn.h"
#include "race/model/RaceModel.h"
#include "race/model/RacePoints.h"

namespace torvane {
namespace {

// The number is the id's index in the car's own list: with liveries 40, 41 and 42, the id 41 gives
// 1. An id that is not in the list gives 0, the same as the first one.
int LiveryNumber(const CarVO& car, int liveryId) {
    const auto found = std::ranges::find(car.Liveries, liveryId);
    return found == car.Liveries.end() ? 0 : static_cast<int>(found - car.Liveries.begin());
}

// Places stay counted from 0 here, as ComputeRacePoints expects them. It looks at the place alone,
// so the check for a retired car has to be made here.
RaceResultEntry Describe(const RaceModel& model, int car) {
    const Race& race = model.race;
    const PlayerModel& player = System<PlayerModel>();
    const RacePlayer& team = model.TeamOf(car);
    const CarOrders& orders = race.orders[car];
    const RacingBoost& boost = race.boosts[car];
    const int position = GetPositionByIndex(race, car);
    const bool isRetired = race.cars[car].retired;
    return {.CarIndex = car,
            .DriverPosition = position,
            .Retired = isRetired,
            .TotalLapTime = model.ShownTime(race.progress[car].carLapTimerSum),
            .Distance = race.progress[car].carProgressDistance,
            .Points = isRetired ? 0 : ComputeRacePoints(position),
            .UserId = team.Id,
            .IsPlayerDriver = team.Id == player.Id,
            .IsOpponent = team.Id == player.OpponentId,
            .DriverId = race.drivers[car].Id,
            .DriverName = race.drivers[car].ShortName,
            .CarId = race.stats[car].Id,
            .CarLivery = LiveryNumber(race.stats[car], team.LiveryItemID),
            .TiresUsed = orders.racingTiresUsed,
            .TiresUsedLap = orders.racingTiresUsedLap,
            .FillAmount = race.tires[car].tireDegradation,
            .TirePerformance = race.tires[car].tireEfficiency,
            .PitStopTime = model.ShownTime(orders.pitStopSum),
            .DriveModeMinusTwoTime = model.ShownTime(orders.driveModeMinusTwoTime),
            .DriveModeNeutralTime = model.ShownTime(orders.driveModeNeutralTime),
            .DriveModePlusTwoTime = model.ShownTime(orders.driveModePlusTwoTime),
            .BoostCount = boost.BoostCount,
            .TotalBoostCount = boost.TotalBoostCount,
            .TotalBoostRefillCount = boost.TotalBoostRefillCount};
}

// Compares by the team's Id and hands back a copy, so that the outcome does not point into the
// model's Participants.
std::optional<RacePlayer> FindTeam(const RaceModel& model, const std::string& id) {
    const auto* found = FindIn(model.Participants, id, &RacePlayer::Id);
    return found ? std::optional(*found) : std::nullopt;
}

} // namespace

RaceOutcome TellOutcome(const RaceModel& model) {
    const PlayerModel& player = System<PlayerModel>();
    RaceOutcome outcome{.CircuitId = model.CircuitId,
                        .LapNb = model.race.LapNb,
                        .Teams = model.RankTeams(),
                        .Player = FindTeam(model, player.Id),
                        .Rival = FindTeam(model, player.OpponentId),
                        .Drivers = model.race.driversStats,
                        .bestLaps = model.bestLaps,
                        .statistics = model.statistics};
    for (int car = 0; car < model.race.CarCount; ++car) {
        outcome.Results.push_back(Describe(model, car));
        // Best laps count places from 1, the entries from 0: DriverPosition 0 is written as 1.
        // Only the outcome's copy changes, and a car without a best lap is passed over.
        if (auto& lap = outcome.bestLaps.Of(car)) lap->Position = outcome.Results.back().DriverPosition + 1;
    }
    // Up to here an entry's index was its car; from here on it is the order of places, and
    // CarIndex alone leads back to the car.
    std::ranges::sort(outcome.Results, {}, &RaceResultEntry::DriverPosition);
    // ShownTime is applied once to the team's sum, not to each car's time.
    for (TeamInfo& team : outcome.Teams) team.time = model.ShownTime(GetTeamTime(model.race, team));
    return outcome;
}

} // namespace torvane
