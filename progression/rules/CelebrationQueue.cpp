#include "progression/rules/CelebrationQueue.h"

#include <algorithm>
#include <utility>

namespace torvane {

void CelebrationQueue::Add(Celebration celebration) {
    m_isHeard = false;
    const auto same = std::ranges::find(m_waiting, celebration.kind, &Celebration::kind);
    if (same == m_waiting.end()) {
        m_waiting.push_back(std::move(celebration));
    } else {
        *same = std::move(celebration);
    }
}

std::optional<Celebration> CelebrationQueue::Next(const Moment& moment) {
    if (!std::exchange(m_isHeard, true) || m_isShowing || !moment.isHomeFree) return std::nullopt;
    while (!m_waiting.empty()) {
        Celebration newest = std::move(m_waiting.back());
        m_waiting.pop_back();
        if (!IsDue(newest, moment)) continue;
        if (newest.kind == Celebration::Kind::LevelUp) m_celebratedLevel = moment.level;
        m_isShowing = true;
        return newest;
    }
    return std::nullopt;
}

// The player may have been on the level track meanwhile.
bool CelebrationQueue::IsDue(const Celebration& celebration, const Moment& moment) const {
    return celebration.kind != Celebration::Kind::LevelUp ||
           (moment.hasLevelReward && moment.level != m_celebratedLevel);
}

} // namespace torvane
