#pragma once
#include "race/sim/Weather.h"

#include <vector>

namespace torvane {

// The weathers of a race in their order, and where it stands.
struct RaceWeather {
    std::vector<Weather> weatherSequence = {Weather::Sunny};
    // Laps after which the next one comes.
    std::vector<float> lapChangeNb;
    int currentIndex = 0;
    Weather current = Weather::Sunny;
};

} // namespace torvane
