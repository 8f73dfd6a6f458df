#pragma once
#include "engine/base/JsonValue.h"
#include "engine/base/Members.h"

#include <cstdint>
#include <string>

namespace torvane {

// A player's record and what belongs to it at the start.
struct PreLoadUserResponse {
    // The document, as it is stored.
    JsonValue Player;
    std::string LiveryPrices;
    std::string CalendarId;
    int32_t CalendarDay = 0;
    MEMBERS(Player, LiveryPrices, CalendarId, CalendarDay)
};

} // namespace torvane
