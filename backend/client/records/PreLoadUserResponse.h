#pragma once
#include "backend/client/records/Player.h"
#include "engine/base/Members.h"

#include <cstdint>
#include <string>

namespace torvane {

// A player's record and what belongs to it at the start.
struct PreLoadUserResponse {
    torvane::Player Player;
    std::string LiveryPrices;
    std::string CalendarId;
    int32_t CalendarDay = 0;
    MEMBERS(Player, LiveryPrices, CalendarId, CalendarDay)
};

} // namespace torvane
