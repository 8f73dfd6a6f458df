#pragma once
#include "engine/scene/System.h"
#include "player/progress/LevelUpService.h"
#include "player/progress/MilestoneRewards.h"

namespace torvane {

// What each level brings, the lowest first. The screens of the level track claim it.
class LevelMilestones {
public:
    Task<> Load();

    std::vector<NewLevelMilestonesContent>& GetMilestones() { return m_milestones; }
    // Of all that the player has reached.
    bool AreAllMilestonesClaimed() const;
    // The milestone of that level: with it opens what the level unlocks.
    bool IsClaimed(int32_t level) const;

    int32_t GetDailyRacesUnlockPlayerLevelFromMilestone() const {
        return LevelOf(&NewLevelMilestonesContent::dailyRaces);
    }
    int32_t GetEnduranceRacesUnlockPlayerLevelFromMilestone() const {
        return LevelOf(&NewLevelMilestonesContent::enduranceRaces);
    }
    int32_t GetRacingEventUnlockPlayerLevelFromMilestone() const {
        return LevelOf(&NewLevelMilestonesContent::fourtyEightHoursRace);
    }
    int32_t GetBlueprintTradingUnlockPlayerLevelFromMilestone() const {
        return LevelOf(&NewLevelMilestonesContent::tradingFeature);
    }
    // None for a building that no level unlocks.
    std::optional<int32_t> UnlockLevelOf(BuildingType building) const;

private:
    int32_t LevelOf(bool NewLevelMilestonesContent::* feature) const;

    UserService& m_player = System<UserService>();
    std::vector<NewLevelMilestonesContent> m_milestones;
};

} // namespace torvane
