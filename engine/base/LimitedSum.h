#pragma once
#include <algorithm>
#include <cstdint>
#include <limits>

namespace torvane {

// What players collect stops at the type's limits instead of beginning again at the other end.
constexpr int32_t LimitedSum(int32_t first, int64_t second) {
    using Limits = std::numeric_limits<int32_t>;
    return static_cast<int32_t>(std::clamp<int64_t>(first + second, Limits::min(), Limits::max()));
}

} // namespace torvane
