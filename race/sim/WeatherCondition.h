#pragma once
#include "core/content/RacingContent.h"
#include "engine/base/Random.h"
#include "race/sim/Race.h"

#include <optional>

namespace torvane {

// What the draw of a race's weather depends on besides the circuit.
struct WeatherDraw {
    int lapNb = 0;
    // Only teams with a racing crew, past the tutorial, have to cope with weather.
    bool isAlwaysSunny = false;
    // Weathers that developers asked for, by their place in the sequence.
    std::array<std::optional<Weather>, 3> overrides;
};

RaceWeather DrawWeather(const RacingContent& content, const CircuitVO& circuit, const WeatherDraw& draw,
                        Random& random);
// A weather that was drawn before, or that an event prescribes.
RaceWeather ForceWeather(std::vector<Weather> weatherSequence, std::vector<float> lapChangeNb);

// Changes the weather some seconds after the first of the player's cars has passed the lap in question.
void UpdateWeather(Race& race, size_t firstEvent);

} // namespace torvane
