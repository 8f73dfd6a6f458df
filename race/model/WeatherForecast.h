#pragma once
#include "race/sim/Race.h"

namespace torvane {

// The race's weathers as the player may know them: two or three, and the last one only once his crew sees it coming.
struct WeatherForecast {
    std::array<Weather, 3> weathers{};
    int count = 0;
    // Of the one that is there or about to come.
    int current = 0;
    bool isLastKnown = false;
    bool operator==(const WeatherForecast&) const = default;
};

WeatherForecast TellWeather(const Race& race);

// The player has a crew that follows the weather; an event tells it to everybody.
bool KnowsWeather();
// Somebody in it can read the sky.
bool HasMeteorologist();

// The first race whose weather changes since he has a crew for it: he is told about it once.
bool IsFirstWeatherIntro(const Race& race);
void RememberWeatherIntro();

// Cars of the player have come so near to the second change that their crew sees it.
bool IsSecondChangeSeen(const Race& race);

} // namespace torvane
