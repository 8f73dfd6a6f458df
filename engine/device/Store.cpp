/*
 * Sells products from a catalogue and keeps pending purchases and running subscriptions in a
 * settings record, each saved whole after a change. Buy starts Answer without waiting for it; a
 * frame later that signals either failed or purchased. A purchase then stays in the pending list,
 * over restarts too when there is a file, until Confirm takes it out. Subscriptions are a separate
 * list, which Confirm doesn't touch.
 */
#include "engine/device/Store.h"

#include "engine/base/Contains.h"
#include "engine/base/FindIn.h"
#include "engine/base/Guid.h"
#include "engine/base/Texts.h"
#include "engine/platform/StoredRecord.h"
#include "engine/scene/World.h"

namespace torvane {
namespace {

constexpr const char* kPending = "Pending";
constexpr const char* kSubscriptions = "Subscriptions";

} // namespace

// The namespace is needed, because this method's own name hides the free function.
std::string Product::PriceText() const { return torvane::PriceText(System<Texts>().Language(), price, currencyCode); }

Store::Store(const std::filesystem::path& file) : m_kept(file) {
    if (auto kept = GetRecord<std::vector<Purchase>>(m_kept, kPending)) m_pending = std::move(*kept);
    if (auto kept = GetRecord<std::vector<Subscription>>(m_kept, kSubscriptions)) m_subscriptions = std::move(*kept);
}

void Store::KeepPending() {
    SetRecord(m_kept, kPending, m_pending);
    m_kept.Save();
}

void Store::KeepSubscriptions() {
    SetRecord(m_kept, kSubscriptions, m_subscriptions);
    m_kept.Save();
}

Task<std::optional<InitializationFailure>> Store::Initialize(std::vector<Product> catalogue) {
    co_await NextFrame();
    if (!isReachable) co_return InitializationFailure::PurchasingUnavailable;
    if (catalogue.empty()) co_return InitializationFailure::NoProductsAvailable;
    m_products = std::move(catalogue);
    co_return std::nullopt;
}

// The pointer leads into the catalogue, so a later successful Initialize makes it invalid.
const Product* Store::Find(const std::string& productId) const { return FindIn(m_products, productId, &Product::id); }

std::optional<std::vector<Store::Purchase>> Store::Pending() const {
    if (!isReachable) return std::nullopt;
    return m_pending;
}

void Store::Buy(const std::string& productId, const std::string& account, const std::string& purpose) {
    Forget(Answer({.productId = productId, .transactionId = NewGuid(), .account = account, .purpose = purpose}));
}

// The first obstacle counts, and the refusal that was set comes last. One account's pending
// purchase doesn't stop another account from buying the same product.
std::optional<PurchaseFailure> Store::FindObstacle(const Purchase& purchase) const {
    if (!isReachable) return PurchaseFailure::PurchasingUnavailable;
    if (!Find(purchase.productId)) return PurchaseFailure::ProductUnavailable;
    const bool isPending = std::ranges::any_of(m_pending, [&](const Purchase& other) {
        return other.productId == purchase.productId && other.account == purchase.account;
    });
    return isPending ? PurchaseFailure::ExistingPurchasePending : refusal;
}

Task<> Store::Answer(Purchase purchase) {
    // The obstacles are looked for after the frame. If one account buys a product twice in the
    // same frame, the second answer finds the first purchase pending and fails.
    co_await NextFrame();
    if (const std::optional<PurchaseFailure> obstacle = FindObstacle(purchase)) {
        failed(purchase.productId, *obstacle);
        co_return;
    }
    if (Find(purchase.productId)->type == Product::Type::Subscription) {
        const Subscription subscription{purchase.productId, purchase.account};
        // Buying a running subscription again makes a new purchase but no second entry.
        const bool isRunning = Contains(m_subscriptions, subscription);
        if (!isRunning) m_subscriptions.push_back(subscription);
        KeepSubscriptions();
    }
    m_pending.push_back(purchase);
    KeepPending();
    // Saved before it is signalled, so a listener may confirm at once. It gets this coroutine's
    // own copy, which stays valid when Confirm erases the list's entry.
    purchased(purchase);
}

void Store::Confirm(const Purchase& purchase) {
    // By transaction, since the same product can be pending for several accounts.
    std::erase_if(m_pending, [&](const Purchase& other) { return other.transactionId == purchase.transactionId; });
    KeepPending();
}

std::optional<std::vector<std::string>> Store::Subscriptions(const std::string& account) const {
    if (!isReachable) return std::nullopt;
    std::vector<std::string> running;
    for (const Subscription& subscription : m_subscriptions) {
        if (subscription.account == account) running.push_back(subscription.productId);
    }
    return running;
}

void Store::CancelSubscription(const std::string& productId, const std::string& account) {
    std::erase(m_subscriptions, Subscription{productId, account});
    KeepSubscriptions();
}

} // namespace torvane
