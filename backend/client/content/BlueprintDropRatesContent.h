#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>

namespace torvane {

// How often blueprints of each rarity are drawn.
struct BlueprintDropRatesContent {
    std::string league;
    std::string division;
    float common = 0;
    float rare = 0;
    float epic = 0;
    MEMBERS(league, division, common, rare, epic)

    static constexpr const char* kContentType = "metadata.blueprintDropRates";
};

} // namespace torvane
