/*
 * Keeps track of which pack the week's quest points lead to. `Load` fetches the cycle of packs and
 * the points each one needs, the player's memory holds the turn in that cycle, and `Current` joins
 * the two. Both `Load` and `BeginWeek` end in `StayInCycle`, on which `Current` relies when it
 * uses the turn as an index.
 */
#include "progression/rules/WeekPacks.h"

#include "backend/client/BackendContentService.h"
#include "backend/client/content/PointsToBoosterContent.h"
#include "backend/client/content/RewardBoosters.h"

namespace torvane {

Task<> WeekPacks::Load() {
    constexpr int32_t kFirstLeague = 500;
    const std::string cycle = "questsConstants.rewardBoosters.rewardBoosters";
    BackendContentService& content = System<BackendContentService>();
    // Emptied before the first wait, so `Current` gives none while the content is loading.
    m_cycle.clear();
    m_needs.clear();
    std::shared_ptr<const RewardBoosters> boosters;
    if (System<UserService>().User.LeaguePoints() < kFirstLeague) {
        boosters = co_await content.GetContent<RewardBoosters>(cycle + "GT4");
    }
    // Also the way for a player below 500 points when his own cycle didn't come.
    if (!boosters) boosters = co_await content.GetContent<RewardBoosters>(cycle);
    const auto points =
        co_await content.GetContent<PointsToBoosterContent>("questsConstants.PointsToBooster.pointsToBooster");
    if (boosters) m_cycle = boosters->data;
    if (points) {
        // For a type listed twice `emplace` keeps the first value.
        for (const PointsToBoosterValue& booster : points->data) m_needs.emplace(booster.type, booster.value);
    }
    StayInCycle();
}

void WeekPacks::BeginWeek() {
    m_memory.HasCollectedQuestWeeklyBooster = false;
    m_memory.QuestPoints = 0;
    ++m_memory.QuestPointsRewardProgress;
    StayInCycle();
}

void WeekPacks::StayInCycle() {
    // One that can't be had now keeps his place.
    if (m_cycle.empty()) return;
    int32_t& turn = m_memory.QuestPointsRewardProgress;
    // In a cycle of four the turn goes from 3 to 4 and so back to 0.
    if (turn < 0 || turn >= std::ssize(m_cycle)) turn = 0;
}

std::optional<WeekPack> WeekPacks::Current() const {
    if (m_cycle.empty()) return std::nullopt;
    const std::string& booster = m_cycle[static_cast<size_t>(m_memory.QuestPointsRewardProgress)];
    const auto need = m_needs.find(booster);
    if (need == m_needs.end()) return std::nullopt;
    return WeekPack{booster, need->second, m_memory.QuestPoints, m_memory.HasCollectedQuestWeeklyBooster};
}

} // namespace torvane
