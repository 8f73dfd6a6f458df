#pragma once
#include <cstdint>

namespace torvane {

// Closes what lies over the home and shows the player how he gets that car.
void ShowInWorkshop(int32_t car);

} // namespace torvane
