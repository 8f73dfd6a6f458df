/*
 * Holds a player's cards and card presets as plain data, with the ids of their owner.
 */
#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace torvane {

// One card that the player owns, as it is stored.
struct ItemStruct {
    int32_t Id = 0;
    int32_t Level = 0;
    int32_t MaxLevel = 0;
    int32_t Count = 0;
    int32_t Slot = 0;
    std::string AcquisitionDate;
    bool IsUsed = false;
    MEMBERS(Id, Level, MaxLevel, Count, Slot, AcquisitionDate, IsUsed)
};

struct Inventory {
    std::vector<ItemStruct> Data;
    // Reading with operator[] adds an empty preset for a number that isn't there, so use find.
    std::map<int32_t, std::vector<int32_t>> ItemPresets;
    std::string PlayerId;
    std::string PlacementData;
    bool ai = false;
    std::string gsPlayerId;
    MEMBERS(Data, ItemPresets, PlayerId, PlacementData, ai, gsPlayerId)
};

} // namespace torvane
