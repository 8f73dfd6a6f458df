#pragma once
#include "core/content/CircuitVO.h"

namespace torvane {

// Where the next ranked race is held: by chance among the circuits of that length that are open to the player. Staff
// may narrow that down.
CircuitVO DrawCircuit(bool isEndurance);

} // namespace torvane
