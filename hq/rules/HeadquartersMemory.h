#pragma once
#include "core/time/DayList.h"
#include "core/time/UnixTime.h"
#include "engine/base/Members.h"

#include <string>
#include <vector>

namespace torvane {

// What the player's document keeps of the headquarters' work.
struct HeadquartersMemory {
    UnixTime LastDailyIncomeCollect;
    // For which merchandise has paid.
    DayList DailyIncomeDays;
    int32_t FastTrackCount = 0;
    // What the badges point at.
    std::vector<int32_t> CardsToUpgrade;
    std::vector<std::string> SlotToEquip;
    std::vector<int32_t> BetterCards;
    MEMBERS(LastDailyIncomeCollect, DailyIncomeDays, FastTrackCount, CardsToUpgrade, SlotToEquip, BetterCards)
};

} // namespace torvane
