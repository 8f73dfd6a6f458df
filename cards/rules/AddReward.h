/*
 * Adds a reward to a list in which equal ones share an entry.
 */
#pragma once
#include "cards/rules/Reward.h"
#include "engine/base/FindIn.h"

namespace torvane {

// Equal ones count together.
inline void AddReward(Rewards& rewards, const Reward& reward) {
    // Taken by value: the copy gets the new count, so only the other fields decide. 3 and 2 of the
    // same make 5.
    auto* same = FindWhere(rewards, [&](Reward other) {
        other.count = reward.count;
        return other == reward;
    });
    if (same) {
        same->count += reward.count;
    } else {
        rewards.push_back(reward);
    }
}

} // namespace torvane
