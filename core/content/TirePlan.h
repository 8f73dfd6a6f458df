#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <vector>

namespace torvane {

// The tyre to fit in each lap of a race; -1 for no stop.
struct TirePlan {
    std::vector<int32_t> Strategy;
    MEMBERS(Strategy)
};

} // namespace torvane
