#pragma once
#include "backend/local/RivalLeague.h"
#include "devtools/bench/RaceBench.h"
#include "player/races/RaceMemory.h"

namespace torvane {

// Drives the races of a career, against the teams that the backend finds for its player. The career itself is played by
// art/content/driven.py, which asks here how each race ends.
class CareerBench {
public:
    // A race a line, as JSON, and as many lines with their ends.
    void Answer(std::istream& races, std::ostream& ends);

private:
    struct Race {
        // Decides all that is left to chance.
        int Seed = 0;
        // One of WayOfPlaying::OfPeople().
        std::string Player;
        int32_t LeaguePoints = 0;
        int32_t Car = 0;
        std::vector<RivalTeams::CardInUse> Cards;
        // Everybody has the same one, on any circuit. Ranked races are sprints here.
        bool IsCarLent = false;
        // Teams without a racing crew know no other weather.
        bool IsSunny = false;
        MEMBERS(Seed, Player, LeaguePoints, Car, Cards, IsCarLent, IsSunny)
    };
    struct End {
        // The duel, or the place that a race in a lent car asks for.
        bool IsWon = false;
        std::vector<int> Places;
        MEMBERS(IsWon, Places)
    };

    End Drive(const Race& race);
    SmallPlayerDataStruct TeamOf(const Race& race) const;
    std::vector<RacePlayer> FieldFor(const Race& race, Random& random);

    RaceBench m_bench;
    ServerContent m_content;
    RivalLeague m_league{m_content};
    // What his document keeps.
    RaceMemory m_memory;
};

} // namespace torvane
