#pragma once
#include <cstdint>

namespace torvane {

// What a store tells the network whose advert has brought the player: six bits and no name. The lower three say how far
// he has come, the upper three how much he has paid.
int32_t GetConversionValue(int32_t revenue);

} // namespace torvane
