#pragma once
#include "engine/base/FindIn.h"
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

    // Of a season that the content doesn't reach, that of the same month in another year. None where there is neither.
    static const SeasonsContent* Find(const std::vector<SeasonsContent>& seasons, int32_t season) {
        if (const auto* own = FindIn(seasons, season, &SeasonsContent::ID)) return own;
        return FindWhere(seasons, [season](const SeasonsContent& other) { return (other.ID - season) % 12 == 0; });
    }
    // The race points that a step takes.
    int32_t StepLength() const {
        constexpr int32_t kUsual = 150;
        return PointsToStep > 0 ? PointsToStep : kUsual;
    }
};

} // namespace torvane
