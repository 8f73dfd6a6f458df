#pragma once
#include "cards/rules/RewardClaims.h"
#include "player/progress/RacePass.h"

namespace torvane {

Reward RewardOf(const RacePassStep& step);

// Collects what the steps of the race pass bring, each once, and sells the way to the next one.
class PassClaims {
public:
    static constexpr int32_t kStepPrice = 100;

    // Reached, open to the player and not collected yet, while no other claim is on its way.
    bool CanClaim(const RacePassStep& step) const { return !IsClaiming() && m_pass.IsWaiting(step); }
    bool IsClaiming() const { return m_claims.IsClaiming(); }
    // False when nothing was given, since no cards came of a booster: then it can be claimed again.
    Task<bool> Claim(std::string id);

    // Only the next step is for sale, also the one into the bank.
    bool CanSkip() const { return !m_pass.FreeSteps().empty() && m_pass.CurrentStep() < m_pass.Ladder().length; }
    // False, and nothing, without the credits.
    bool SkipStep();

private:
    bool Settle(const std::string& id);
    void RecordCompletion() const;

    UserService& m_player = System<UserService>();
    RewardClaims& m_claims = System<RewardClaims>();
    RacePass& m_pass = System<RacePass>();
};

} // namespace torvane
