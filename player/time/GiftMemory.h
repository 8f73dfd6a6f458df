#pragma once
#include "backend/client/records/WheelSpin.h"
#include "core/time/DayList.h"

#include <optional>

namespace torvane {

// What the player's document keeps of the daily gifts and the prize wheel.
struct GiftMemory {
    // The dates whose gift he has taken, and whether today's is among them: TodaysGift sees to both.
    DayList GiftDays;
    bool HasCollectedCalendarReward = false;
    // The dates on which he has come home.
    DayList HomeDays;
    // The prize that he has won at the wheel and not collected.
    std::optional<WheelSpinStruct> WheelSpin;
    // Turns that he has paid for and not taken.
    int32_t PaidWheelSpins = 0;
    MEMBERS(GiftDays, HasCollectedCalendarReward, HomeDays, WheelSpin, PaidWheelSpins)
};

} // namespace torvane
