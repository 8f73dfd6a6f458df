#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

// The colours of a livery.
struct LiveryColorsVO {
    int32_t id = 0;
    std::string Name;
    std::vector<int32_t> Colors;
    MEMBERS(id, Name, Colors)

    int32_t GetId() const { return id; }
};

} // namespace torvane
