/*
 * Keeps the user's level in line with his experience, both when the table of levels arrives and
 * when experience is added.
 */
#include "player/progress/LevelUpService.h"

#include "core/events/EventService.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "player/PlayerEvents.h"

namespace torvane {

void LevelUpService::SetLevels(std::vector<int32_t> costs) {
    m_costs = std::move(costs);
    m_player.User.Level = LevelFromXP(m_player.User.XP);
}

int32_t LevelUpService::LevelFromXP(int32_t xp) const {
    // Counts the entries up to xp: with 0, 100, 300, 600, an xp of 100 gives 2. Below the first
    // entry it is still level 1.
    const auto next = std::ranges::upper_bound(m_costs, xp);
    return std::max(1, static_cast<int32_t>(next - m_costs.begin()));
}

int32_t LevelUpService::PlayerLevelToXP(int32_t level) const {
    if (level > 0 && static_cast<size_t>(level) < m_costs.size()) return m_costs[static_cast<size_t>(level)];
    Log::Information(Format("Player level {0} is not valid.", level));
    return 0;
}

void LevelUpService::AddXP(int32_t xp) {
    User& user = m_player.User;
    // Taken before the change, so that listeners get the old level.
    const OnXPChanged news{xp, user.Level};
    // In 64 bits, so that the sum can't overflow before the cap.
    const int64_t sum = static_cast<int64_t>(user.XP) + xp;
    const int32_t most = m_costs.empty() ? std::numeric_limits<int32_t>::max() : m_costs.back();
    user.XP = static_cast<int32_t>(std::min<int64_t>(sum, most));
    user.Level = LevelFromXP(user.XP);
    m_player.RequestSaveUser();
    EventService::Raise(news);
}

} // namespace torvane
