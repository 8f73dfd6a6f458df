#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

// The players who were found for a race.
struct MatchMakingResultStrings {
    std::string rivalId;
    std::vector<std::string> opponentsId;
    MEMBERS(rivalId, opponentsId)
};

} // namespace torvane
