/*
 * Builds the lines of the standings from the model's shown order. TellStandings puts the retired
 * cars in order, and Describe then makes each line from the car, its team and its final place.
 */
#include "race/hud/standings/RaceRankingEntry.h"

#include "engine/base/Texts.h"
#include "race/model/RacePoints.h"

namespace torvane {
namespace {

// Retirement is tested first, so it wins over the pits. Positions count from 0 here: 2 gives "03".
std::string PositionText(const Race& race, int car, int position) {
    if (race.cars[car].retired) return System<Texts>().Get("RacingUI.Retired");
    return race.cars[car].pitstop ? System<Texts>().Get("RacingUI.InPits") : ToText(position + 1, "D2");
}

RaceRankingEntry Describe(const RaceModel& model, const RaceTicket& ticket, int car, int position) {
    using Owner = RaceRankingEntry::Owner;
    const Race& race = model.race;
    const RacePlayer& team = model.TeamOf(car);
    const bool isRivals = ticket.IsRanked() && team.Id == System<PlayerModel>().OpponentId;
    RaceRankingEntry entry{.CarIndex = car,
                           .Position = PositionText(race, car, position),
                           .DriverName = race.drivers[car].ShortName,
                           .owner = race.IsPlayers(car) ? Owner::Player
                                    : isRivals          ? Owner::Rival
                                                        : Owner::Others,
                           .IsRetired = race.cars[car].retired,
                           .ReachesObjective = ticket.IsObjective(position + 1),
                           .Tire = race.tires[car].Type,
                           .FillAmount = race.tires[car].tireDegradation};
    if (team.Type != RacePlayer::PlayerType::AI) {
        // Takes the position from 0, while IsObjective above takes it from 1. A retired player's
        // car has 0 points, not none.
        entry.RacePoints = race.cars[car].retired ? 0 : ComputeRacePoints(position);
    }
    return entry;
}

} // namespace

std::vector<RaceRankingEntry> TellStandings(const RaceModel& model, const RaceTicket& ticket) {
    const Race& race = model.race;
    // A copy, so the turning round below doesn't touch the model.
    RaceOrder order = model.shownOrder.Cars();
    // The first car to retire stands last.
    const auto end = order.begin() + race.CarCount;
    // Turns round everything from the first retired car on: A, B, X, Y with X and Y retired
    // becomes A, B, Y, X. With none retired the range is empty.
    std::reverse(std::find_if(order.begin(), end, [&](int car) { return race.cars[car].retired; }), end);
    std::vector<RaceRankingEntry> entries;
    for (int position = 0; position < race.CarCount; ++position) {
        entries.push_back(Describe(model, ticket, order[position], position));
    }
    return entries;
}

} // namespace torvane
