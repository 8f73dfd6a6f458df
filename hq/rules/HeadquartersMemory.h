#pragma once
#include "core/kinds/BuildingType.h"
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
    // Completed, and the player doesn't know yet.
    std::vector<BuildingType> UnseenBuildings;
    MEMBERS(LastDailyIncomeCollect, DailyIncomeDays, FastTrackCount, CardsToUpgrade, SlotToEquip, BetterCards,
            UnseenBuildings)
};

} // namespace torvane
