#pragma once
#include "backend/client/records/CalendarReward.h"
#include "backend/client/records/DailyRaceData.h"
#include "cards/rules/Reward.h"

namespace torvane {

// What the documents of daily races, prize wheel and calendar promise. None, with an error in the log, for what the
// game can't give.
std::optional<Reward> RewardOf(const RewardStruct& prize);
std::optional<Reward> RewardOf(const CalendarReward& gift);
// The shop gives it: who collects it is led there.
bool IsForCredits(const Reward& gift);

// Leaves out all of them that it can't give, so that none is drawn.
template <class Promise>
void KeepKnown(std::vector<Promise>& promises) {
    std::erase_if(promises, [](const Promise& promise) { return !RewardOf(promise); });
}

} // namespace torvane
