#pragma once

namespace torvane {

// Cars race in categories, counted from 0 for the slowest: GT4, GT3, GT2, GTE and HYP.
inline constexpr int kCarCategories = 5;

} // namespace torvane
