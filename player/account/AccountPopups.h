#pragma once
#include <string>

namespace torvane {

// The reward for tying the team to an account that the player has elsewhere.
struct SignIn {
    static constexpr const char* kLayout = "SignInPopup";
    // A stored setting, 1 from the end of the lessons until the team has its name.
    static constexpr const char* kWaitsForName = "TeamWaitsForName";
    // At the end of the lessons he signs in or names his team as a guest; later he may also just close it.
    bool hasToDecide = false;
};

// The accounts to sign in with.
struct OnlineSignIn {
    static constexpr const char* kLayout = "OnlineSignInPopup";
    // Before his first race: he has a team already and wants it back.
    bool isRetrieval = false;
};

// An account elsewhere couldn't be untied.
struct ThirdPartyDisconnect {
    static constexpr const char* kLayout = "ThirdPartyDisconnectPopup";
    std::string error;
};

} // namespace torvane
