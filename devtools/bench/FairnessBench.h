#pragma once
#include "devtools/bench/RaceBench.h"

namespace torvane {

// Whether races are fair: what each team's box is worth when all are alike, how long cars drive inside of each other,
// and what different ways of playing bring.
class FairnessBench {
public:
    enum class Question { Boxes, Ways };

    // So many races for each answer, spread over all circuits and leagues.
    explicit FairnessBench(int races) : m_races(races) {}

    // A line for each answer, as it is found.
    void Answer(Question question, std::ostream& output);

private:
    struct Outcome {
        // Of the team's two cars.
        float meanPlace = 0;
        // Shares: races that one of its cars won, and cars that broke down or ran dry.
        float wins = 0;
        float lost = 0;
        // Seconds behind the winner, as players see them.
        float gap = 0;
    };

    void CompareBoxes(std::ostream& output, bool isSprint);
    void CompareWays(std::ostream& output, bool isSprint);
    // `change` makes the race's settings out of its number.
    Outcome Play(bool isSprint, const std::function<void(RaceBench::Settings&, int)>& change);
    RaceBench::Settings RaceNumber(int number, bool isSprint) const;

    int m_races;
    RaceBench m_bench;
};

} // namespace torvane
