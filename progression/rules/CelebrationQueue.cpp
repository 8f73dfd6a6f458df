/*
 * Keeps at most one celebration of each kind and hands them out from the back of the list. Whether
 * a level is still worth celebrating is decided when it is asked for, not when it is added.
 */
#include "progression/rules/CelebrationQueue.h"

#include "engine/base/FindIn.h"

#include <algorithm>
#include <utility>

namespace torvane {

void CelebrationQueue::Add(Celebration celebration) {
    auto* same = FindIn(m_waiting, celebration.kind, &Celebration::kind);
    if (!same) {
        m_waiting.push_back(std::move(celebration));
    } else {
        *same = std::move(celebration);
    }
}

bool CelebrationQueue::HasNext(const Moment& moment) const {
    return std::ranges::any_of(m_waiting, [&](const Celebration& each) { return IsDue(each, moment); });
}

std::optional<Celebration> CelebrationQueue::Next(const Moment& moment) {
    while (!m_waiting.empty()) {
        Celebration newest = std::move(m_waiting.back());
        m_waiting.pop_back();
        // What isn't due is dropped for good here, while HasNext leaves it in the list.
        if (!IsDue(newest, moment)) continue;
        // After level 5 has been celebrated, another LevelUp at level 5 isn't due.
        if (newest.kind == Celebration::Kind::LevelUp) m_celebratedLevel = moment.level;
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
