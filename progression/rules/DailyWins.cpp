/*
 * Moves the places in the daily and weekly rewards on when a day begins. Load counts the weekly
 * bundles, so that BeginDay knows where to start again; without that count the place just grows.
 */
#include "progression/rules/DailyWins.h"

#include "backend/client/BackendContentService.h"
#include "backend/client/content/DailyWinsConstantsContent.h"

namespace torvane {

Task<> DailyWins::Load() {
    m_length.reset();
    const auto rewards = co_await System<BackendContentService>().GetContent<DailyWinsConstantsContent>(
        "metadata.dailyWinsConstants.rewardBundles");
    if (rewards) m_length = static_cast<int32_t>(ParseJson<std::vector<std::string>>(rewards->data).size());
}

void DailyWins::BeginDay() {
    constexpr int32_t kWinsADay = 3;
    QuestMemory& memory = m_player.Part<QuestMemory>();
    memory.DailyWinsProgress = memory.DailyRewardsProgress = 0;
    // Rounds down to whole days first: from 3, 4 or 5 it goes to 6.
    memory.WeeklyRewardsProgress = (memory.WeeklyRewardsProgress / kWinsADay + 1) * kWinsADay;
    if (m_length && memory.WeeklyRewardsProgress >= *m_length) memory.WeeklyRewardsProgress = 0;
}

} // namespace torvane
