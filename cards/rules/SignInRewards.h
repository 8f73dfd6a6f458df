#pragma once
#include "player/record/UserService.h"

namespace torvane {

// What the player's document keeps of them.
struct SignInMemory {
    bool HasCollectedSignInRewards = false;
    MEMBERS(HasCollectedSignInRewards)
};

// What a player gets once for tying his team to an account that he has elsewhere.
class SignInRewards {
public:
    static constexpr int32_t kCash = 50000;
    static constexpr int32_t kCredits = 100;
    static constexpr const char* kBooster = "GOLD";

    // He hasn't had it yet.
    bool IsPromised() const { return !m_player.Part<SignInMemory>().HasCollectedSignInRewards; }
    // At an arrival at the headquarters, once its popups have gone. False when nothing is due. When the booster's draw
    // fails all of it is still due at the next arrival.
    Task<bool> GrantReward();

private:
    bool IsDue() const;

    UserService& m_player = System<UserService>();
};

} // namespace torvane
