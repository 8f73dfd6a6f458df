#pragma once
#include "cards/items/Bundle.h"
#include "cards/items/EndOfGameReward.h"
#include "cards/items/LeagueRewardMap.h"
#include "engine/scene/System.h"

namespace torvane {

// The catalogue's bundles, and what each place in a race earns.
class BundleService {
public:
    std::vector<Bundle> Bundles;
    // The catalogue has filled the bundles.
    bool FinishedLoading = false;
    std::vector<torvane::LeagueRewardMap> LeagueRewardMap;

    // None for an unknown id.
    const Bundle* GetBundle(std::string_view bundleId) const;
    // The cars that a blueprint booster holds; 0 for any other booster.
    static int32_t GetGTCategoryFromBoosterId(std::string_view boosterId);

    // From the reward tables; 0 and nothing where there is none.
    int32_t GetLeaguePositionPoints(int32_t position, LeagueType leagueType) const;
    EndPosition GetEndPositionRewards(const RacePosition& racePosition, LeagueType leagueType) const;
    // Of the player's one or two cars.
    EndOfGameReward GetEndRaceRewards(const std::vector<RacePosition>& endPositions, LeagueType leagueType) const;

private:
    const EndOfRaceBundles* FindPool(int32_t position, LeagueType leagueType) const;
};

} // namespace torvane
