#pragma once
#include <cstddef>

namespace torvane {

enum class CamDir { LEFT = 0, RIGHT = 1 };

// Where the arrows lead among the spots of a garage with so many cars. Spot 0 lies before the others: 1 to 4 stand on
// one side of the aisle, 5 to 8 on the other, and the way runs down the one and back up the other.
size_t NextSpot(size_t spot, CamDir direction, size_t cars);

} // namespace torvane
