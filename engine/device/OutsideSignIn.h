#pragma once
#include "engine/scene/System.h"
#include "engine/scene/Task.h"

#include <string>
#include <vector>

namespace torvane {

// An account that the player has somewhere else: with a social network, or with the store's games. This one has the
// answers that it is given.
class OutsideSignIn {
public:
    struct Result {
        enum class Status { Success, Cancelled, Failed };
        Status status = Status::Success;
        std::string error;
    };

    virtual ~OutsideSignIn() = default;
    virtual Task<Result> LogIn();
    virtual void LogOut() { m_isLoggedIn = false; }

    bool IsLoggedIn() const { return m_isLoggedIn; }
    // Empty while nobody is logged in. The token proves the account to the backend; it is never logged.
    std::string UserId() const { return m_isLoggedIn ? userId : std::string(); }
    std::string Token() const { return m_isLoggedIn ? token : std::string(); }
    std::string DisplayName() const { return m_isLoggedIn ? displayName : std::string(); }

    // What the next sign-in brings.
    Result answer;
    std::string userId = "outside-1";
    std::string token = "outside-token-1";
    std::string displayName = "Player";

private:
    bool m_isLoggedIn = false;
};

class SocialNetwork : public OutsideSignIn {
public:
    struct Purchase {
        std::string productId;
        double price = 0;
        std::string currencyCode;
    };
    // Tells the network what its advertisements have led to. This one keeps it.
    virtual void LogPurchase(Purchase purchase) { purchases.push_back(std::move(purchase)); }

    std::vector<Purchase> purchases;
};
class GamesAccount : public OutsideSignIn {};

} // namespace torvane
