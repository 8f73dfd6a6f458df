/*
 * Holds the data of one opponent as a plain record, whose GetId lets a DataModel store it and find
 * it by number.
 */
#pragma once
#include "core/content/TirePlan.h"
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

// One opponent of the test benches; entry k of the lists is his k-th car.
struct AiVO {
    int32_t ID = 0;
    int32_t League = 0;
    std::string Name;
    // Nothing here ties the lengths of the lists together, so code that walks one list by the
    // index of another has to compare their sizes first.
    std::vector<int32_t> CarsItemID;
    std::vector<int32_t> CarsItemLevel;
    std::vector<int32_t> UpgradeID;
    std::vector<int32_t> UpgradeLevel;
    std::vector<int32_t> UpgradeSlot;
    std::vector<int32_t> DriversItemID;
    std::vector<int32_t> DriversItemLevel;
    std::vector<TirePlan> TireStrategy;
    int32_t DriveModeLevel = 0;
    int32_t TireSelectionLevel = 0;
    int32_t BoostLevel = 0;
    int32_t LiveryItemID = 0;
    std::vector<int32_t> ColorsID;
    MEMBERS(ID, League, Name, CarsItemID, CarsItemLevel, UpgradeID, UpgradeLevel, UpgradeSlot, DriversItemID,
            DriversItemLevel, TireStrategy, DriveModeLevel, TireSelectionLevel, BoostLevel, LiveryItemID, ColorsID)

    int32_t GetId() const { return ID; }
};

} // namespace torvane
