#pragma once
#include <cstdint>
#include <vector>

namespace torvane {

// Cars race in categories, counted from 0 for the slowest: GT4, GT3, GT2, GTE and HYP.
inline constexpr int kCarCategories = 5;

// The highest one in which somebody has won league points; 0 for a beginner.
inline int32_t HighestCategoryWithPoints(const std::vector<int32_t>& pointsByCategory) {
    for (size_t category = pointsByCategory.size(); category-- > 0;) {
        if (pointsByCategory[category] > 0) return static_cast<int32_t>(category);
    }
    return 0;
}

} // namespace torvane
