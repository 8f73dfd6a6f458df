#pragma once
#include <cmath>
#include <cstdint>
#include <cstdlib>

namespace torvane {

// Whether two numbers are closer to each other than the difference.
inline bool AlmostEquals(float target, float second, float floatDiff) { return std::abs(target - second) < floatDiff; }
inline bool AlmostEquals(int target, int second, int intDiff) {
    return std::abs(static_cast<int64_t>(target) - second) < intDiff;
}
inline bool AlmostEqualsOrSuperior(float target, float second, float floatDiff) {
    return AlmostEquals(target, second, floatDiff) || target > second;
}

} // namespace torvane
