#pragma once
#include "engine/base/Members.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Signal.h"
#include "engine/scene/System.h"
#include "engine/scene/Task.h"

#include <optional>
#include <string>
#include <vector>

namespace torvane {

// One thing that a product holds.
struct Payout {
    enum class Type { Other = 0, Currency = 1, Item = 2, Resource = 3 };
    Type type = Type::Other;
    std::string subtype;
    double quantity = 0;
    std::string data;
    MEMBERS(type, subtype, quantity, data)
    bool operator==(const Payout&) const = default;
};

struct Product {
    enum class Type { Consumable = 0, NonConsumable = 1, Subscription = 2 };
    std::string id;
    Type type = Type::Consumable;
    double price = 0;
    std::string currencyCode = "EUR";
    std::vector<Payout> payouts;
    MEMBERS(id, type, price, currencyCode, payouts)

    // As the store writes it for this player.
    std::string PriceText() const;
};

enum class InitializationFailure { PurchasingUnavailable = 0, NoProductsAvailable = 1, AppNotKnown = 2 };

enum class PurchaseFailure {
    PurchasingUnavailable = 0,
    ExistingPurchasePending = 1,
    ProductUnavailable = 2,
    SignatureInvalid = 3,
    UserCancelled = 4,
    PaymentDeclined = 5,
    DuplicateTransaction = 6,
    Unknown = 7,
};

// The store that sells for real money. A purchase stays pending until the game confirms that it was granted and saved.
// Subscriptions run until somebody cancels them. This store takes no money: a purchase succeeds unless it is told
// otherwise.
class Store {
public:
    struct Purchase {
        std::string productId;
        std::string transactionId;
        // Whose it is and what it is for, as the game said when it was made.
        std::string account;
        std::string purpose;
        MEMBERS(productId, transactionId, account, purpose)
    };

    // Kept in memory alone.
    Store() = default;
    // Purchases lie in a file of their own, so that nothing that happens to other files loses them.
    explicit Store(const std::filesystem::path& file);
    virtual ~Store() = default;

    // Opens the store with the products on sale. Nothing when it went well.
    virtual Task<std::optional<InitializationFailure>> Initialize(std::vector<Product> catalogue);
    const std::vector<Product>& Products() const { return m_products; }
    const Product* Find(const std::string& productId) const;

    // Answered by one of the two signals. What is still pending for that account can't be bought again.
    void Buy(const std::string& productId, const std::string& account = {}, const std::string& purpose = {});
    // Paid for and not confirmed, also in earlier runs, the oldest first. None while the store can't be asked.
    std::optional<std::vector<Purchase>> Pending() const;
    void Confirm(const Purchase& purchase);

    // The products whose subscriptions run for an account. None while the store can't be asked.
    std::optional<std::vector<std::string>> Subscriptions(const std::string& account) const;
    void CancelSubscription(const std::string& productId, const std::string& account);

    // It is pending from now on.
    Signal<const Purchase&> purchased;
    Signal<const std::string&, PurchaseFailure> failed;

    bool isReachable = true;
    // What happens to the next purchases.
    std::optional<PurchaseFailure> refusal;

private:
    struct Subscription {
        std::string productId;
        std::string account;
        MEMBERS(productId, account)
        bool operator==(const Subscription&) const = default;
    };

    Task<> Answer(Purchase purchase);
    std::optional<PurchaseFailure> FindObstacle(const Purchase& purchase) const;
    // As they are now.
    void KeepPending();
    void KeepSubscriptions();

    std::vector<Product> m_products;
    Settings m_kept;
    std::vector<Purchase> m_pending;
    std::vector<Subscription> m_subscriptions;
};

} // namespace torvane
