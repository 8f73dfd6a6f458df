#pragma once

#include <cstdint>
#include <optional>

namespace torvane {

// A car that somebody wants to see, perhaps in another livery than the one that it wears.
struct CarWish {
    CarWish(int32_t carId, std::optional<int32_t> liveryId = {}) : car(carId), livery(liveryId) {}

    int32_t car;
    std::optional<int32_t> livery;
};

} // namespace torvane
