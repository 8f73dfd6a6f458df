/*
 * Describes an event with its races, rewards and conditions, and works out on which day each race
 * opens. DaysUntilOpen takes the length from its caller, not from startDate and endDate, and gives
 * offsets from the beginning, not dates. It doesn't look at unlockMode, so the caller decides
 * whether days apply.
 */
#pragma once
#include "backend/client/content/UpgradableReward.h"
#include "core/kinds/LeagueType.h"
#include "engine/base/DateTime.h"
#include "engine/base/Members.h"

#include <algorithm>
#include <cstdint>
#include <string>
#include <vector>

namespace torvane {

enum class UnlockMode { Daily = 0, Points = 1 };
enum class ConditionType { Car = 0, GTCategory = 1 };

struct RaceData {
    std::string Id;
    int32_t CircuitId = 0;
    int32_t EntryFee = 0;
    std::string EntryFeeCurrency;
    int32_t MinPointsToUnlock = 0;
    bool BestLapBonusPoint = false;
    std::vector<int32_t> FixedWeather;
    std::vector<float> LapChangeNb;
    MEMBERS(Id, CircuitId, EntryFee, EntryFeeCurrency, MinPointsToUnlock, BestLapBonusPoint, FixedWeather, LapChangeNb)
};

struct RacingEventCondition {
    // Qualified because the member bears the same name as its type.
    torvane::LeagueType LeagueType{};
    ConditionType Type{};
    std::string Info;
    MEMBERS(LeagueType, Type, Info)
};

// A racing event of some days.
struct RacingEventsContent {
    std::string _id;
    UnlockMode unlockMode{};
    bool firstTryFree = false;
    DateTime startDate;
    DateTime endDate;
    std::vector<RaceData> races;
    std::vector<UpgradableReward> rewardsGlobal;
    std::vector<UpgradableReward> leagueRewards;
    std::vector<RacingEventCondition> Conditions;
    MEMBERS(_id, unlockMode, firstTryFree, startDate, endDate, races, rewardsGlobal, leagueRewards, Conditions)

    static constexpr const char* kContentType = "metadata.racingEvents";

    // How long after the beginning each race opens where days do it: they spread evenly, the first one at once.
    std::vector<std::chrono::days> DaysUntilOpen(std::chrono::milliseconds length) const {
        // Only whole days count, and at least one, or the remainder below would divide by zero: 60
        // hours give 2 and 5 hours give 1.
        const auto count =
            std::max<size_t>(1, static_cast<size_t>(std::chrono::floor<std::chrono::days>(length).count()));
        std::vector<std::chrono::days> days;
        // Deals the races out in turn: 5 races over 3 days give 0, 1, 2, 0, 1.
        for (size_t i = 0; i < races.size(); ++i) days.emplace_back(i % count);
        // Sorting turns that into 0, 0, 1, 1, 2, so no race opens before an earlier one in the
        // list and the early days take the surplus.
        std::ranges::sort(days);
        // One entry per race, at the same index as in races; without races it is empty.
        return days;
    }
};

} // namespace torvane
