#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>

namespace torvane {

// A value of the daily wins, as JSON text.
struct DailyWinsConstantsContent {
    std::string Name;
    std::string data;
    MEMBERS(Name, data)

    static constexpr const char* kContentType = "metadata.dailyWinsConstants";
};

} // namespace torvane
