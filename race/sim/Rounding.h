#pragma once

namespace torvane {

// To the nearest hundredth; halves go to the even one. For values below 40,000.
constexpr float RoundToHundredth(float value) {
    // Adding and taking away a number of this size rounds to a whole one.
    constexpr float rounding = 12582912;
    return ((value * 100 + rounding) - rounding) / 100;
}

} // namespace torvane
