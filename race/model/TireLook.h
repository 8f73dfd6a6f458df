#pragma once
#include "engine/base/Color.h"
#include "race/sim/Race.h"

#include <string>

namespace torvane {

// A compound's letter and colour, alike on all screens.
struct TireLook {
    std::string letter;
    Color color;
    static TireLook Of(TireType type);
};

// Laps that new tyres of that kind last on a car in this weather, at a normal pace.
float LapsOfNewTire(const Race& race, int car, TireType type);

} // namespace torvane
