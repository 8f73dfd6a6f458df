#pragma once
#include <cstdint>

namespace torvane {

// A race is for the one car that the player lacks.
struct DailyRacesNoCar {
    static constexpr const char* kLayout = "DailyRacesNoCarPopup";
    int32_t car = 0;
};

} // namespace torvane
