/*
 * Looks up bundles by id and works out what a place in a race earns in a given league. The reward
 * methods share FindPool, which goes from the league to its table and from there to the pool of
 * the position; where it finds none, they answer with zeros instead of failing.
 */
#include "cards/items/BundleService.h"

#include "engine/base/FindIn.h"

#include <algorithm>

namespace torvane {

// The result points into Bundles, so it must not be kept across a rebuild of the catalogue, which
// clears them.
const Bundle* BundleService::GetBundle(std::string_view bundleId) const {
    return FindIn(Bundles, bundleId, &Bundle::bundleId);
}

int32_t BundleService::GetGTCategoryFromBoosterId(std::string_view boosterId) {
    // The place in this list is the racing category, so the order matters: BLUEPRINT_GR_600 gives
    // 2. An unknown id gives 0, just as BLUEPRINT_GR_300 does.
    constexpr std::array<std::string_view, 5> kBoosters{"BLUEPRINT_GR_300", "BLUEPRINT_GR_400", "BLUEPRINT_GR_600",
                                                        "BLUEPRINT_GR_750", "BLUEPRINT_HYP"};
    const auto found = std::ranges::find(kBoosters, boosterId);
    return found == kBoosters.end() ? 0 : static_cast<int32_t>(found - kBoosters.begin());
}

const EndOfRaceBundles* BundleService::FindPool(int32_t position, LeagueType leagueType) const {
    const auto* table = FindIn(LeagueRewardMap, leagueType, &torvane::LeagueRewardMap::LeagueType);
    return table ? table->GetPositionRewardPool(position) : nullptr;
}

int32_t BundleService::GetLeaguePositionPoints(int32_t position, LeagueType leagueType) const {
    const EndOfRaceBundles* pool = FindPool(position, leagueType);
    return pool ? pool->Points : 0;
}

EndPosition BundleService::GetEndPositionRewards(const RacePosition& racePosition, LeagueType leagueType) const {
    const EndOfRaceBundles* pool = FindPool(racePosition.position, leagueType);
    // Points are those already in the race position; cash and experience come from the pool.
    return {.Driver = racePosition.driver,
            .Position = racePosition.position,
            .Points = racePosition.points,
            .Time = racePosition.time,
            .CashReward = pool ? pool->Cash : 0,
            .XPReward = pool ? pool->XP : 0};
}

EndOfGameReward BundleService::GetEndRaceRewards(const std::vector<RacePosition>& endPositions,
                                                 LeagueType leagueType) const {
    std::vector<EndPosition> rewards;
    // Takes the first two entries at most, in the order given, so the caller decides whose places
    // are rewarded.
    for (size_t i = 0; i < std::min<size_t>(2, endPositions.size()); ++i) {
        rewards.push_back(GetEndPositionRewards(endPositions[i], leagueType));
    }
    return EndOfGameReward(std::move(rewards));
}

} // namespace torvane
