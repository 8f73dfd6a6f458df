/*
 * Carries the result of opening a booster: the drawn items themselves, and counts that sum them
 * up.
 */
#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

// The counts come in pairs of Total and Unique, first by rarity, then for all cards, then by the
// kind of card. Legendary has no pair of its own.
struct BoosterDataStruct {
    std::string Name;
    int32_t TotalCommon = 0;
    int32_t UniqueCommon = 0;
    int32_t TotalRare = 0;
    int32_t UniqueRare = 0;
    int32_t TotalEpic = 0;
    int32_t UniqueEpic = 0;
    int32_t TotalBlueprint = 0;
    int32_t UniqueBlueprint = 0;
    int32_t TotalCards = 0;
    int32_t UniqueCards = 0;
    int32_t TotalCar = 0;
    int32_t UniqueCar = 0;
    int32_t TotalDriver = 0;
    int32_t UniqueDriver = 0;
    int32_t TotalResearch = 0;
    int32_t UniqueResearch = 0;
    int32_t TotalMarketing = 0;
    int32_t UniqueMarketing = 0;
    int32_t TotalRaceCrew = 0;
    int32_t UniqueRaceCrew = 0;
    MEMBERS(Name, TotalCommon, UniqueCommon, TotalRare, UniqueRare, TotalEpic, UniqueEpic, TotalBlueprint,
            UniqueBlueprint, TotalCards, UniqueCards, TotalCar, UniqueCar, TotalDriver, UniqueDriver, TotalResearch,
            UniqueResearch, TotalMarketing, UniqueMarketing, TotalRaceCrew, UniqueRaceCrew)
};

// The cards that a booster brought.
struct DrawBoosterResponse {
    BoosterDataStruct BoosterData;
    std::vector<int32_t> DrawnItems;
    // A text here, while WeekSeriesReward has a number under the same name.
    std::string JokerBlueprint;
    MEMBERS(BoosterData, DrawnItems, JokerBlueprint)
};

} // namespace torvane
