#pragma once
#include "race/sim/Weather.h"

#include <vector>

namespace torvane {

// The weathers of a race in their order, and where it stands.
struct RaceWeather {
    // A change that was noticed and comes a little later.
    struct Change {
        float time = 0;
        Weather next = Weather::Sunny;
    };

    std::vector<Weather> weatherSequence = {Weather::Sunny};
    // Laps after which the next one comes; none where it never does.
    std::vector<float> lapChangeNb;
    // Changes noticed so far.
    int currentIndex = 0;
    Weather current = Weather::Sunny;
    std::vector<Change> comingChanges;
};

} // namespace torvane
