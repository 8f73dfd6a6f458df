#pragma once
#include "core/time/DayList.h"
#include "core/time/UnixTime.h"
#include "engine/base/Members.h"

#include <string>
#include <vector>

namespace torvane {

struct QuestSaveData {
    std::string QuestId;
    int32_t Progress = 0;
    bool RewardClaimed = false;
    bool IsDaily = false;
    MEMBERS(QuestId, Progress, RewardClaimed, IsDaily)
};

// What the player's document keeps of quests.
struct QuestMemory {
    std::vector<QuestSaveData> QuestsProgress;
    // Of the week, and the place of its pack in their cycle.
    int32_t QuestPoints = 0;
    int32_t QuestPointsRewardProgress = 0;
    bool HasCollectedQuestWeeklyBooster = false;
    // On which new ones came.
    DayList QuestDays;
    std::string LastQuestResetDate;
    std::string LastClaimedStoryQuestId;
    UnixTime LastFreeChallenge;
    int32_t DailyWinsProgress = 0;
    int32_t DailyRewardsProgress = 0;
    int32_t WeeklyRewardsProgress = 0;
    int32_t FeaturedDailyRacesIndex = 0;
    MEMBERS(QuestsProgress, QuestPoints, QuestPointsRewardProgress, HasCollectedQuestWeeklyBooster, QuestDays,
            LastQuestResetDate, LastClaimedStoryQuestId, LastFreeChallenge, DailyWinsProgress, DailyRewardsProgress,
            WeeklyRewardsProgress, FeaturedDailyRacesIndex)
};

} // namespace torvane
