#pragma once
#include "backend/local/RivalLeague.h"
#include "devtools/bench/RaceBench.h"

namespace torvane {

// How often players win their duels: with what they race on some days of their careers, as art/content/economy.py plays
// them, against the teams that the backend finds for them.
class LeagueBench {
public:
    // So many races for each career and day.
    explicit LeagueBench(int races) : m_races(races) {}

    // A table with a row for each number of races a day.
    void Answer(std::ostream& output);

private:
    struct Career {
        int Races = 0;
        int Day = 0;
        int32_t LeaguePoints = 0;
        int32_t Car = 0;
        std::vector<RivalTeams::CardInUse> Cards;
        MEMBERS(Races, Day, LeaguePoints, Car, Cards)
    };

    float ShareOfDuelsWon(const Career& career);
    SmallPlayerDataStruct TeamOf(const Career& career) const;
    std::vector<RacePlayer> FieldFor(const Career& career, std::vector<std::string>& previousOpponents) const;

    int m_races;
    RaceBench m_bench;
    ServerContent m_content;
    RivalLeague m_league{m_content};
};

} // namespace torvane
