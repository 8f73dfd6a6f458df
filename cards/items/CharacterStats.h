#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>
#include <limits>
#include <string>

namespace torvane {

// One of a card's values, by the name that content gives it.
struct CharacterStats {
    std::string name;
    float value = 0;
};

// What stats add up to is rounded up, without regard to what shares like 10 % lack or have too much as binary numbers.
inline int32_t RoundUpStat(double value) {
    constexpr double kInexactness = 0.001;
    constexpr double kMost = std::numeric_limits<int32_t>::max();
    return static_cast<int32_t>(std::clamp(std::ceil(value - kInexactness), -kMost, kMost));
}

} // namespace torvane
