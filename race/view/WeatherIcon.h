#pragma once
#include "race/sim/Weather.h"

namespace torvane {

// Its name in the icon font. By night a clear sky has a moon.
inline const char* WeatherIcon(Weather weather, bool isNight) {
    switch (weather) {
        case Weather::LittleRain: return "weather-rainy";
        case Weather::HeavyRain: return "weather-pouring";
        case Weather::AfterRain: return "weather-cloudy";
        default: return isNight ? "weather-night" : "weather-sunny";
    }
}

} // namespace torvane
