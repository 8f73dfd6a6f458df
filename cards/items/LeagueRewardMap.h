#pragma once
#include "core/kinds/LeagueType.h"
#include "engine/base/Members.h"

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace torvane {

struct BundleCount {
    // A booster.
    std::string bundleName;
    int32_t cardCount = 0;
    MEMBERS(bundleName, cardCount)
};

// What a finishing position earns.
struct EndOfRaceBundles {
    std::vector<BundleCount> Bundles;
    int32_t Cash = 0;
    int32_t Points = 0;
    int32_t XP = 0;
    MEMBERS(Bundles, Cash, Points, XP)
};

// A league's rewards by finishing position.
struct LeagueRewardMap {
    torvane::LeagueType LeagueType = torvane::LeagueType::LEAGUE_4;
    std::map<int32_t, EndOfRaceBundles> RewardMapping;
    MEMBERS(LeagueType, RewardMapping)

    // None for a position without reward.
    const EndOfRaceBundles* GetPositionRewardPool(int32_t position) const {
        const auto found = RewardMapping.find(position);
        return found == RewardMapping.end() ? nullptr : &found->second;
    }
};

} // namespace torvane
