/*
 * Hands the sign-in rewards to RewardClaims as a single claim.
 */
#include "cards/rules/SignInRewards.h"

#include "cards/rules/RewardClaims.h"

namespace torvane {

bool SignInRewards::IsDue() const {
    const User& user = m_player.User;
    return user.IsMainTutorialDone() && user.hYAuthentified && IsPromised();
}

Task<bool> SignInRewards::GrantReward() {
    if (!IsDue()) co_return false;
    // While this waits for its turn another attempt may collect them, so settling asks again; the
    // assignment marks them as collected and is itself the true.
    co_return co_await System<RewardClaims>().ClaimInTurn(
        {Reward::Money(Currency::Cash(kCash)), Reward::Money(Currency::Credits(kCredits)), Reward::Booster(kBooster)},
        [this] { return IsDue() && (m_player.Part<SignInMemory>().HasCollectedSignInRewards = true); });
}

} // namespace torvane
