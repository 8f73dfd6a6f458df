#pragma once
#include <cstdint>
#include <vector>

namespace torvane {

// Cars race in categories, counted from 0 for the slowest: GT4, GT3, GT2, GTE and HYP.
inline constexpr int kCarCategories = 5;

// The highest one in which somebody has won league points; 0 for a beginner.
inline int32_t HighestCategoryWithPoints(const std::vector<int32_t>& pointsByCategory) {
    auto category = static_cast<int32_t>(pointsByCategory.size()) - 1;
    while (category > 0 && pointsByCategory[static_cast<size_t>(category)] <= 0) --category;
    return category > 0 ? category : 0;
}

} // namespace torvane
