#pragma once
#include "race/sim/Weather.h"

namespace torvane {

// Its name in the icon font.
inline const char* WeatherIcon(Weather weather) {
    switch (weather) {
        case Weather::LittleRain: return "weather-rainy";
        case Weather::HeavyRain: return "weather-pouring";
        case Weather::AfterRain: return "weather-cloudy";
        default: return "weather-sunny";
    }
}

} // namespace torvane
