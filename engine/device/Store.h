#pragma once
#include "engine/base/Members.h"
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

// The store that sells for real money. A purchase stays pending until the game confirms that it was granted and saved;
// what is pending comes again at every start. This one takes no money: a purchase succeeds unless it is told otherwise.
class Store {
public:
    struct Purchase {
        std::string productId;
        std::string transactionId;
        MEMBERS(productId, transactionId)
    };

    virtual ~Store() = default;
    // Opens the store with the products on sale; pending purchases are reported after it. Nothing when it went well.
    virtual Task<std::optional<InitializationFailure>> Initialize(std::vector<Product> catalogue);
    const Product* Find(const std::string& productId) const;
    // Answered by one of the two signals.
    void Buy(const std::string& productId);
    void Confirm(const Purchase& purchase);

    Signal<const Purchase&> purchased;
    Signal<const std::string&, PurchaseFailure> failed;

    bool isReachable = true;
    // What happens to the next purchases.
    std::optional<PurchaseFailure> refusal;

private:
    Task<> Answer(std::string productId);
    std::vector<Purchase> Pending() const;
    void Keep(const std::vector<Purchase>& pending);

    std::vector<Product> m_products;
};

} // namespace torvane
