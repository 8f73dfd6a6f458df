#pragma once
#include "engine/base/Members.h"

#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

enum class RacePassReward { BOOSTER = 0, ITEM = 1, CASH = 2, CREDITS = 3, LIVERY = 4, TRADETOKEN = 5, JOKER = 6 };

struct RacePassRewardData {
    RacePassReward type{};
    std::string ID;
    int32_t amount = 0;
    MEMBERS(type, ID, amount)
};

// A season and the steps of its race pass.
struct SeasonsContent {
    int32_t ID = 0;
    std::string EndDate;
    int32_t PointsToStep = 0;
    std::string Color;
    std::string ColorText;
    std::string DisplayID;
    std::vector<RacePassRewardData> FreeRacePassSteps;
    std::vector<RacePassRewardData> PaidRacePassSteps;
    MEMBERS(ID, EndDate, PointsToStep, Color, ColorText, DisplayID, FreeRacePassSteps, PaidRacePassSteps)

    static constexpr const char* kContentType = "metadata.seasons";
};

} // namespace torvane
