#pragma once

namespace torvane {

// The id of a WeatherVO.
enum class Weather { Sunny, LittleRain, HeavyRain, AfterRain };

} // namespace torvane
