/*
 * Reads races as lines of JSON, drives them one after the other on the race bench and answers with
 * a line of JSON for each. Drive takes its draws from the race's own seed, and FieldFor seeks
 * opponents in the league and lines up the teams with the player's in front. What a race leaves in
 * the memory, the last opponents and the form in lent cars, goes into the search for later ones,
 * so an end can depend on the lines before it.
 */
#include "app/bench/CareerBench.h"

#include "cards/items/DatabaseService.h"
#include "events/rules/ChallengeRace.h"
#include "race/model/OpponentTeams.h"

#include <istream>
#include <ostream>

namespace torvane {

void CareerBench::Answer(std::istream& races, std::ostream& ends) {
    for (std::string line; std::getline(races, line);) {
        // endl also flushes, so that a program that waits for this end before it sends the next
        // race gets it at once.
        ends << ToJson(Drive(ParseJson<Race>(line))).Write() << std::endl;
    }
}

CareerBench::End CareerBench::Drive(const Race& race) {
    Random random(race.Seed);
    std::vector<int> circuits = m_bench.Circuits();
    if (!race.IsCarLent) circuits.resize(circuits.size() / 2);
    const auto way = std::ranges::find(WayOfPlaying::OfPeople(), race.Player, &WayOfPlaying::name);
    if (way == WayOfPlaying::OfPeople().end()) throw std::invalid_argument("Nobody plays like " + race.Player);
    const LeagueLadder::Place place = m_content.ladder.PlaceOf(race.LeaguePoints);
    // Braces evaluate from left to right: the circuit is drawn before FieldFor draws from the same
    // random. Another order would give other races for the same seed.
    const RaceBench::Report report =
        m_bench.Run({.circuitId = random.Pick(circuits),
                     .league = place.league,
                     .seed = race.Seed,
                     .weather = race.IsSunny ? std::vector{Weather::Sunny} : std::vector<Weather>{},
                     .teams = FieldFor(race, random),
                     .division = place.division,
                     .way = *way});
    End end{.IsWon = !race.IsCarLent && report.isDuelWon};
    for (const RaceBench::CarReport& car : report.cars) {
        if (car.team != 0) continue;
        end.Places.push_back(car.place);
        // One good car is enough: if winDetail were 3, places 2 and 9 would win, unless the car in
        // second place had retired.
        end.IsWon |= race.IsCarLent && car.place <= ChallengeOf({}).winDetail && !car.isRetired;
    }
    // Must follow the race, as FieldFor reads the form to set the points for this one.
    if (race.IsCarLent) m_memory.NoteLentCar(end.IsWon);
    return end;
}

SmallPlayerDataStruct CareerBench::TeamOf(const Race& race) const {
    SmallPlayerDataStruct team{.PlayerId = "player", .Name = "Player", .LeaguePoints = race.LeaguePoints};
    team.items.push_back({.Id = race.Car, .Level = 2, .MaxLevel = 2, .Count = 1, .IsUsed = true});
    for (const RivalTeams::CardInUse& card : race.Cards) {
        team.items.push_back({.Id = card.Id,
                              .Level = card.Level,
                              .MaxLevel = card.Level,
                              .Count = 1,
                              .Slot = card.Slot,
                              .IsUsed = true});
    }
    return team;
}

std::vector<RacePlayer> CareerBench::FieldFor(const Race& race, Random& random) {
    constexpr size_t kOpponents = 6;
    const ItemList cars = System<DatabaseService>().GetAllActiveItemsByType(InventoryItem::CAR);
    const int32_t lentCar = race.IsCarLent ? random.Pick(cars)->Id() : 0;
    const OpponentTeams maker(m_content.FindItem(race.Car)->Gtcategory, lentCar, random);
    const int32_t points =
        race.IsCarLent ? m_league.PointsInLentCar(race.LeaguePoints, m_memory.LentCarForm) : race.LeaguePoints;
    const MatchMakingResultStrings found =
        m_league.FindOpponents(points, kOpponents, m_memory.PreviousOpponents, random);
    std::vector<RacePlayer> field{maker.Make(TeamOf(race))};
    std::vector<int32_t> cards;
    for (const RivalTeams::CardInUse& card : race.Cards) cards.push_back(card.Id);
    for (const auto& team : m_league.FindField(found.opponentsId, cards, {})) field.push_back(maker.Make(team));
    // The rival comes behind the player.
    std::iter_swap(field.begin() + 1, std::ranges::find(field, found.rivalId, &RacePlayer::Id));
    // Goes by index, so the swap must come first: the player gets 0 and 1, the rival 2 and 3.
    for (int team = 0; team < std::ssize(field); ++team) field[team].Positions = {2 * team, 2 * team + 1};
    m_memory.PreviousOpponents = found.opponentsId;
    return field;
}

} // namespace torvane
