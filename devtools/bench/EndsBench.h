#pragma once
#include "devtools/bench/RaceBench.h"

namespace torvane {

// Whether each race ends with a result, however it is driven: on all circuits, in all weathers, lengths and leagues,
// with a player who taps at random.
class EndsBench {
public:
    // A line for each race without one.
    void Answer(int races, int firstRace, std::ostream& output);

    // The number decides all about a race.
    bool HasResult(int number);

private:
    void Tap(Random& random);

    RaceModel& m_model = System<RaceModel>();
    RaceBench m_bench;
};

} // namespace torvane
