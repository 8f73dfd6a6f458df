#pragma once
#include "backend/local/RivalLeague.h"
#include "devtools/bench/RaceBench.h"

namespace torvane {

// How often players win, against their rivals and in lent cars: with what they race on some days of their careers, as
// art/content/economy.py plays them, against the teams that the backend finds for them.
class LeagueBench {
public:
    // So many races for each career and day.
    explicit LeagueBench(int races) : m_races(races) {}

    // A table for each kind of race, with a row for each number of races a day.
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
    // How many of his races a player wins.
    using Count = int (LeagueBench::*)(const Career&);

    void Write(std::ostream& output, const std::string& title, Count count);
    int CountDuels(const Career& career);
    int CountLentCars(const Career& career);
    SmallPlayerDataStruct TeamOf(const Career& career) const;
    // Everybody races in the lent car, if there is one.
    std::vector<RacePlayer> FieldFor(const Career& career, std::optional<int32_t> lentCar,
                                     std::vector<std::string>& previousOpponents);

    int m_races;
    RaceBench m_bench;
    ServerContent m_content;
    RivalLeague m_league{m_content};
    // Each race begins the world's anew, and would always draw the same.
    Random m_random{1};
};

} // namespace torvane
