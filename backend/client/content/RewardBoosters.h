#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

// The boosters that quest points give, in order.
struct RewardBoosters {
    std::string Name;
    std::vector<std::string> data;
    int32_t season = 0;
    MEMBERS(Name, data, season)

    static constexpr const char* kContentType = "questsConstants.rewardBoosters";
};

} // namespace torvane
