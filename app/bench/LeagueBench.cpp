/*
 * Plays many races for careers read from the built-in data and prints the share of wins as two
 * tables, one for duels and one for races in lent cars. Write groups the careers into cells and
 * calls the counting method it was given for each career; both counting methods get their teams
 * from FieldFor. The last opponents are handed on from race to race within a career, while
 * m_random runs on through both tables, so the draws for a cell depend on those before it.
 */
#include "app/bench/LeagueBench.h"

#include "cards/items/DatabaseService.h"
#include "core/content/BuiltInData.h"
#include "events/rules/ChallengeRace.h"
#include "race/model/OpponentTeams.h"

#include <map>
#include <ostream>

namespace torvane {
namespace {

constexpr size_t kOpponents = 6;
constexpr RivalLeague::Day kToday{};

// As most players do.
WayOfPlaying NormalPace() { return {"normal pace"}; }

} // namespace

void LeagueBench::Answer(std::ostream& output) {
    Write(output, "% of duels won", &LeagueBench::CountDuels);
    Write(output, "% of races in lent cars won", &LeagueBench::CountLentCars);
}

void LeagueBench::Write(std::ostream& output, const std::string& title, Count count) {
    const auto careers = ReadBuiltInData<std::vector<Career>>("Bench/Careers");
    // By races a day, then by day.
    std::map<int, std::map<int, std::vector<const Career*>>> rows;
    // The cells point into careers, which therefore must stay unchanged until the table is
    // written.
    for (const Career& career : careers) rows[career.Races][career.Day].push_back(&career);
    output << title << "\nby day            ";
    // The heading comes from the first row alone: the data must have the same days for each number
    // of races, or the columns won't match.
    for (const auto& [day, same] : rows.begin()->second) output << "\t" << day;
    for (const auto& [races, days] : rows) {
        output << "\n" << races << " races a day      ";
        for (const auto& [day, same] : days) {
            float won = 0;
            for (const Career* career : same) won += static_cast<float>((this->*count)(*career));
            // With 50 races and two careers that win 20 and 25 of them, this is 100 * 45 / 100, so
            // 45. The flush shows each cell as soon as it is counted.
            output << "\t" << std::lround(100 * won / static_cast<float>(m_races * std::ssize(same))) << std::flush;
        }
    }
    output << "\n";
}

// One after the other: opponents also grow and shrink with the player's luck.
int LeagueBench::CountDuels(const Career& career) {
    const LeagueLadder::Place place = m_content.ladder.PlaceOf(career.LeaguePoints);
    const std::vector<int> circuits = m_bench.Circuits();
    const size_t sprints = circuits.size() / 2;
    std::vector<std::string> previousOpponents;
    int streak = 0;
    int won = 0;
    for (int race = 0; race < m_races; ++race) {
        const bool isWon = m_bench
                               .Run({.circuitId = circuits[static_cast<size_t>(race) % sprints],
                                     .league = place.league,
                                     .seed = race,
                                     .teams = FieldFor(career, {}, previousOpponents),
                                     .division = place.division,
                                     .winStreak = streak,
                                     .way = NormalPace()})
                               .isDuelWon;
        won += isWon;
        // Wins count up from zero and losses down: after 3 wins a loss gives min(3, 0) - 1 = -1,
        // another one -2, and a win then 1.
        streak = isWon ? std::max(streak, 0) + 1 : std::min(streak, 0) - 1;
    }
    return won;
}

// On any circuit, as they are drawn.
int LeagueBench::CountLentCars(const Career& career) {
    const LeagueLadder::Place place = m_content.ladder.PlaceOf(career.LeaguePoints);
    const ItemList cars = System<DatabaseService>().GetAllActiveItemsByType(InventoryItem::CAR);
    const std::vector<int> circuits = m_bench.Circuits();
    const int winningPlace = ChallengeOf({}).winDetail;
    std::vector<std::string> previousOpponents;
    int won = 0;
    for (int race = 0; race < m_races; ++race) {
        const RaceBench::Report report =
            m_bench.Run({.circuitId = m_random.Pick(circuits),
                         .league = place.league,
                         .seed = race,
                         .teams = FieldFor(career, m_random.Pick(cars)->Id(), previousOpponents),
                         .division = place.division,
                         .way = NormalPace()});
        // Counts a race once, even if more than one of his cars comes in early enough.
        won += std::ranges::any_of(report.cars, [winningPlace](const RaceBench::CarReport& car) {
            return car.team == 0 && car.place <= winningPlace && !car.isRetired;
        });
    }
    return won;
}

SmallPlayerDataStruct LeagueBench::TeamOf(const Career& career) const {
    SmallPlayerDataStruct team{.PlayerId = "player", .Name = "Player", .LeaguePoints = career.LeaguePoints};
    team.items.push_back({.Id = career.Car, .Level = 2, .MaxLevel = 2, .Count = 1, .IsUsed = true});
    for (const RivalTeams::CardInUse& card : career.Cards) {
        team.items.push_back({.Id = card.Id,
                              .Level = card.Level,
                              .MaxLevel = card.Level,
                              .Count = 1,
                              .Slot = card.Slot,
                              .IsUsed = true});
    }
    return team;
}

std::vector<RacePlayer> LeagueBench::FieldFor(const Career& career, std::optional<int32_t> lentCar,
                                              std::vector<std::string>& previousOpponents) {
    const OpponentTeams maker(m_content.FindItem(career.Car)->Gtcategory, lentCar.value_or(0), m_random);
    std::vector<RacePlayer> field{maker.Make(TeamOf(career))};
    const int32_t points = lentCar ? m_league.PointsInLentCar(career.LeaguePoints) : career.LeaguePoints;
    const MatchMakingResultStrings found = m_league.FindOpponents(points, kOpponents, previousOpponents, m_random);
    for (const std::string& id : found.opponentsId) field.push_back(maker.Make(*m_league.Find(id, kToday)));
    // The rival comes behind the player.
    std::iter_swap(field.begin() + 1, std::ranges::find(field, found.rivalId, &RacePlayer::Id));
    for (int team = 0; team < std::ssize(field); ++team) field[team].Positions = {2 * team, 2 * team + 1};
    // Goes back into the caller's list, which the search for the next race gets. It is empty for
    // the first race of a career.
    previousOpponents = found.opponentsId;
    return field;
}

} // namespace torvane
