#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>

namespace torvane {

// A value of the game's economy, as JSON text.
struct CloudCodeConstantsContent {
    std::string Name;
    std::string data;
    MEMBERS(Name, data)

    static constexpr const char* kContentType = "metadata.cloudCodeConstants";
};

} // namespace torvane
