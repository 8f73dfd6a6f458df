/*
 * Puts together who races: the player's team from his selection, and teams of stored opponents on
 * the places still free. The lists of a team run in parallel, one entry for each car, and its
 * positions index the qualifying times. GenerateAIs first completes those times, then finds the
 * free places, and only then adds teams, which read their times by place.
 */
#include "race/model/Participants.h"

#include "engine/base/Contains.h"
#include "engine/base/FindIn.h"
#include "engine/base/Guid.h"

#include <algorithm>
#include <ranges>

namespace torvane {

namespace {

// Seconds by which drawn times may lie outside of the driven ones, and which each further place adds.
constexpr float kStep = 0.25f;

template <class Range>
std::optional<float> FirstTime(Range&& times) {
    const auto* found = FindWhere(times, [](const auto& time) { return time.has_value(); });
    return found ? *found : std::nullopt;
}

void DrawMissingTimes(QualificationTimes& times, Random& random) {
    // An empty optional compares less than any time, so the maximum is the slowest driven time, or
    // 0 when nobody has driven.
    const float slowest = std::ranges::max(times).value_or(0);
    float fastest = slowest;
    for (const auto& time : times) fastest = std::min(fastest, time.value_or(fastest));

    float upper = slowest + kStep;
    // Goes from the front, so that a time drawn for one place can bound the draws for later ones.
    for (int i = 0; i < MAX_CARS; ++i) {
        if (times[i]) continue;
        const std::span before(times.begin() + 1, times.begin() + std::max(i, 1));
        const std::span behind(times.begin() + i, times.begin() + std::max(i, MAX_CARS - i));
        times[i] = random.Range(FirstTime(std::views::reverse(before)).value_or(fastest - kStep),
                                FirstTime(behind).value_or(upper));
        // With a slowest time of 80, the bound is 82.5 once place 10 has been drawn.
        upper = slowest + kStep * static_cast<float>(i);
    }
}

// Counts up from 0: with the player on 0 and 1, four cars get 2, 3, 4 and 5. All cars must fit
// into the race, since the places index the times later.
std::vector<int> FreePlaces(const std::vector<RacePlayer>& participants, int count) {
    std::vector<int> places;
    for (int place = 0; static_cast<int>(places.size()) < count; ++place) {
        const bool isTaken = std::ranges::any_of(
            participants, [place](const RacePlayer& team) { return Contains(team.Positions, place); });
        if (!isTaken) places.push_back(place);
    }
    return places;
}

RacePlayer MakeTeam(const AiVO& opponent, std::span<const int> places, const QualificationTimes& qualifTimes) {
    RacePlayer team{.Name = opponent.Name, .Type = RacePlayer::PlayerType::AI, .LiveryItemID = opponent.LiveryItemID};
    team.Id = NewGuid();
    std::erase(team.Id, '-');
    team.ColorsID = opponent.ColorsID;
    team.AiVO = opponent;
    // A team with one place uses only the first car and driver of its opponent.
    for (size_t car = 0; car < places.size(); ++car) {
        team.Cars.push_back({opponent.CarsItemID.at(car), opponent.CarsItemLevel.at(car)});
        team.Drivers.push_back({opponent.DriversItemID.at(car), opponent.DriversItemLevel.at(car)});
        team.Tires.push_back(TireType::Soft);
        team.Positions.push_back(places[car]);
        team.QualificationTimes.push_back(qualifTimes[places[car]].value_or(0));
    }
    return team;
}

} // namespace

RacePlayer FillPlayerStruct(const PlayerModel& player, const RacingContent& content, std::array<int, 2> positions) {
    RacePlayer team{.Id = player.Id,
                    .Name = player.Name,
                    .Type = RacePlayer::PlayerType::Real,
                    .Logo = player.Logo,
                    .ProfilePictureID = player.ProfilePictureID,
                    .League = player.League,
                    .LeaguePoints = player.LeaguePoints,
                    .Level = player.Level,
                    .Upgrades = player.Upgrades};
    for (int i = 0; i < player.CarsNumber(); ++i) {
        const auto* car = FindIn(player.Cars, player.SelectedCars[i], &RacePlayerCar::CarId);
        const auto* driver = FindIn(player.Drivers, player.SelectedDrivers[i], &RacePlayerDriver::DriverId);
        // Leaves out the whole slot, so that the lists of the team stay equally long.
        if (!car || !driver) continue;
        team.Cars.push_back(*car);
        team.Drivers.push_back(*driver);
        team.Tires.push_back(player.SelectedTires[i]);
        team.Positions.push_back(positions[i]);
        team.QualificationTimes.push_back(0);
    }
    team.LiveryItemID = player.LiveryItemID;
    // Has to wait for the cars, since the default livery is the first one of the first car.
    if (team.LiveryItemID == 0 && !team.Cars.empty()) {
        const CarVO car = content.cars.Get(team.Cars[0].CarId);
        if (!car.Liveries.empty()) team.LiveryItemID = car.Liveries[0];
    }
    return team;
}

QualificationTimes FillQualifTime(const std::vector<RacePlayer>& participants) {
    QualificationTimes times;
    for (const RacePlayer& team : participants) {
        // A time of 0 is stored as a time too, not as a missing one.
        for (size_t i = 0; i < team.Positions.size(); ++i) times.at(team.Positions[i]) = team.QualificationTimes[i];
    }
    return times;
}

void GenerateAIs(std::vector<RacePlayer>& participants, int carsCount, const AIModel& opponents,
                 QualificationTimes qualifTimes, Random& random) {
    DrawMissingTimes(qualifTimes, random);
    // Has to be settled before the new teams join, since they take places themselves.
    const std::vector<int> places = FreePlaces(participants, carsCount);
    for (int first = 0; first < carsCount; first += 2) {
        const size_t count = std::min(2, carsCount - first);
        // Five cars make teams of 2, 2 and 1, from the opponents with the ids 1, 2 and 3.
        participants.push_back(
            MakeTeam(opponents.Get(first / 2 + 1), std::span(places).subspan(first, count), qualifTimes));
    }
}

} // namespace torvane
