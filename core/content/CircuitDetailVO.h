#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

// What the screens tell of a circuit, and the weathers it may have.
struct CircuitDetailVO {
    int32_t Id = 0;
    std::string Name;
    std::string Description;
    std::string Location;
    std::string SceneName;
    float Latitude = 0;
    float Longitude = 0;
    int32_t Lenght = 0;
    int32_t Turns = 0;
    std::string TrackLength;
    std::string TurnsCount;
    std::string AvgLapSpeed;
    std::string TireStress;
    std::string Weather;
    int32_t Temperature = 0;
    int32_t TrackTemp = 0;
    std::string MiniMapFlagPosition;
    float MiniMapOffsetX = 0;
    float MiniMapOffsetY = 0;
    // The sequences that a race may draw, and their chances in percent.
    std::vector<int32_t> WeatherConfiguration;
    std::vector<float> WeatherProbability;
    MEMBERS(Id, Name, Description, Location, SceneName, Latitude, Longitude, Lenght, Turns, TrackLength, TurnsCount,
            AvgLapSpeed, TireStress, Weather, Temperature, TrackTemp, MiniMapFlagPosition, MiniMapOffsetX,
            MiniMapOffsetY, WeatherConfiguration, WeatherProbability)

    int32_t GetId() const { return Id; }
};

} // namespace torvane
