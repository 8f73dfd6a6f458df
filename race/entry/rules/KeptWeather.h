#pragma once
#include "cards/items/Item.h"
#include "core/content/CircuitVO.h"

namespace torvane {

// Draws the race's weather. This car has the same one on this circuit whenever the player drives a challenge there, so
// that nobody waits for the sun by turning back.
void DrawKeptWeather(const CircuitVO& circuit, const Item& car);

} // namespace torvane
