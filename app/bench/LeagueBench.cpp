#include "app/bench/LeagueBench.h"

#include "core/content/BuiltInData.h"
#include "race/model/OpponentTeams.h"

#include <map>
#include <ostream>

namespace torvane {
namespace {

constexpr size_t kOpponents = 6;
constexpr RivalLeague::Day kToday{};

} // namespace

void LeagueBench::Answer(std::ostream& output) {
    const auto careers = ReadBuiltInData<std::vector<Career>>("Bench/Careers");
    // By races a day, then by day.
    std::map<int, std::map<int, std::vector<const Career*>>> rows;
    for (const Career& career : careers) rows[career.Races][career.Day].push_back(&career);
    output << "% of duels won on day";
    for (const auto& [day, same] : rows.begin()->second) output << "\t" << day;
    for (const auto& [races, days] : rows) {
        output << "\n" << races << " races a day      ";
        for (const auto& [day, same] : days) {
            float share = 0;
            for (const Career* career : same) share += ShareOfDuelsWon(*career) / static_cast<float>(same.size());
            output << "\t" << std::lround(100 * share) << std::flush;
        }
    }
    output << "\n";
}

// One after the other: opponents also grow and shrink with the player's luck.
float LeagueBench::ShareOfDuelsWon(const Career& career) {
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
                                     .teams = FieldFor(career, previousOpponents),
                                     .division = place.division,
                                     .winStreak = streak,
                                     .way = WayOfPlaying::Good()})
                               .isDuelWon;
        won += isWon;
        streak = isWon ? std::max(streak, 0) + 1 : std::min(streak, 0) - 1;
    }
    return static_cast<float>(won) / static_cast<float>(m_races);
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

std::vector<RacePlayer> LeagueBench::FieldFor(const Career& career, std::vector<std::string>& previousOpponents) const {
    Random& random = World::Current().random;
    const OpponentTeams maker(m_content.FindItem(career.Car)->Gtcategory, 0, random);
    std::vector<RacePlayer> field{maker.Make(TeamOf(career))};
    const MatchMakingResultStrings found =
        m_league.FindOpponents(career.LeaguePoints, kOpponents, previousOpponents, random);
    for (const std::string& id : found.opponentsId) field.push_back(maker.Make(*m_league.Find(id, kToday)));
    // The rival comes behind the player.
    std::iter_swap(field.begin() + 1, std::ranges::find(field, found.rivalId, &RacePlayer::Id));
    for (int team = 0; team < std::ssize(field); ++team) field[team].Positions = {2 * team, 2 * team + 1};
    previousOpponents = found.opponentsId;
    return field;
}

} // namespace torvane
