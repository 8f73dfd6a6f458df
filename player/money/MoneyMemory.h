#pragma once
#include "core/time/UnixTime.h"
#include "engine/base/Members.h"

namespace torvane {

// What the player's document keeps of money that comes by itself.
struct MoneyMemory {
    // Sponsorship pays a limited sum within three hours.
    int32_t SoftEarnedToday = 0;
    UnixTime LastSoftCapReset;
    bool HasFreeCapacityReset = false;
    // When the last trade token came back.
    DateTime LastToken;
    MEMBERS(SoftEarnedToday, LastSoftCapReset, HasFreeCapacityReset, LastToken)
};

} // namespace torvane
