#pragma once
#include "race/sim/Weather.h"

#include <vector>

namespace torvane {

// The tyres of a race: those of the start, then for each lap those that are fitted at its end, -1 for no stop. Plans of
// content name the softer tyre of the weather 0 and the harder one 1; ready ones hold TireType values.
using StintPlan = std::vector<int>;

// All plans that teams consider: at most two stops in a sprint, two to four or one in an endurance race, and never at
// the end of two laps in a row.
std::vector<StintPlan> GetStintCombinations(bool isSprint);
// The tyre that a choice means in that weather, as a TireType value.
int GetWeatherTyre(Weather weather, int choice);

} // namespace torvane
