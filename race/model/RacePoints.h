#pragma once

namespace torvane {

// The race points of a place, 0 for the first, on the circuit of the model's race. Cars that retired get none, whatever
// their place.
int ComputeRacePoints(int positionIndex);

} // namespace torvane
