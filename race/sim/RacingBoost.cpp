/*
 * Keeps the account of a car's boosts: Push spends charges, Run lets the time pass and ends the
 * boost, GiveBoost refills.
 */
#include "race/sim/RacingBoost.h"

#include <algorithm>

namespace torvane {

RacingBoost::RacingBoost(const PushToPassModel& pushToPass)
    : m_boostComboMax(pushToPass.ComboAmount), BoostCount(pushToPass.Amount), PlayerMaxBoostCount(pushToPass.Amount) {}

void RacingBoost::Push() {
    if (BoostCount < 1 || m_currentBoostCount >= m_boostComboMax) return;
    ++m_currentBoostCount;
    --BoostCount;
    IsBoosting = true;
    TotalBoostCount += 2;
}

bool RacingBoost::Run(float delta) {
    if (!IsBoosting) return false;
    m_timeElapsed += delta;
    // Charges add up without restarting the clock: with a BoostTime of 1, two charges end once
    // more than 2 seconds have passed.
    if (m_timeElapsed <= BoostTime * static_cast<float>(m_currentBoostCount)) return false;
    m_timeElapsed = 0;
    m_currentBoostCount = 0;
    IsBoosting = false;
    return true;
}

bool RacingBoost::GiveBoost(int amount) {
    ++TotalBoostRefillCount;
    // With 2 of 3 charges, a gift of 2 fills up to 3 and returns false.
    const int wanted = BoostCount + amount;
    BoostCount = std::clamp(wanted, 0, PlayerMaxBoostCount);
    return wanted <= PlayerMaxBoostCount;
}

} // namespace torvane
