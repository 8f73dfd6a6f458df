#pragma once
#include "engine/base/Color.h"

#include <string_view>
#include <vector>

namespace torvane {

// Colours that follow each other at even distances.
struct Gradient {
    std::vector<Color> colors{Color()};

    // From 0 for the first to 1 for the last.
    Color At(float share) const;
    // "#FF8000, #FF800000"; throws a LayoutError for anything else.
    void ReadLayout(std::string_view text);
};

} // namespace torvane
