#pragma once
#include <cstdint>

namespace torvane {

// A livery's id is its car's, followed by two digits for its number among the liveries of that car. They count from 1,
// the one that the car comes with.
constexpr int32_t LiveryIdOf(int32_t carId, int32_t number) { return carId * 100 + number; }
constexpr int32_t CarOfLivery(int32_t liveryId) { return liveryId / 100; }
constexpr int32_t NumberOfLivery(int32_t liveryId) { return liveryId % 100; }

} // namespace torvane
