#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>
#include <vector>

namespace torvane {

// What a card's value from the catalogue is worth at a level. Each level has its factor at its place in the list, and
// rounds up.
inline float GrownStat(float value, const std::vector<float>& factors, int32_t level) {
    const auto end = std::min(factors.size(), static_cast<size_t>(level) + 1);
    for (size_t reached = 2; reached < end; ++reached) value = std::ceil(factors[reached] * value);
    return value;
}

} // namespace torvane
