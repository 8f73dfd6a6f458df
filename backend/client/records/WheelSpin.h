#pragma once
#include "backend/client/records/CalendarReward.h"
#include "engine/base/DateTime.h"
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

// One of the six prizes that lie around the wheel.
struct WheelEntryData {
    int32_t ID = 0;
    // For logs.
    std::string Name;
    // Its chance among the others.
    float Weight = 1;
    CalendarReward Reward;
    // From the top on, clockwise.
    int32_t SlotIndex = 0;
    MEMBERS(ID, Name, Weight, Reward, SlotIndex)
};

// What the wheel offers until a prize is collected or the day ends.
struct WheelConfigData {
    DateTime LastUpdated;
    // For the day's free spin; the others are paid for.
    bool Free = true;
    std::string ID;
    std::vector<WheelEntryData> Entries;
    MEMBERS(LastUpdated, Free, ID, Entries)
};

// A spin whose prize is drawn and waits to be collected.
struct WheelSpinStruct {
    WheelConfigData Config;
    // The winner's SlotIndex.
    int32_t Winner = 0;
    // When it was drawn: a free one takes that date's gift.
    DateTime Date;
    MEMBERS(Config, Winner, Date)
};

} // namespace torvane
