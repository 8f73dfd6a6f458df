#include "engine/device/Store.h"

#include "engine/base/Guid.h"
#include "engine/base/Json.h"
#include "engine/base/Texts.h"
#include "engine/platform/Settings.h"
#include "engine/scene/World.h"

namespace torvane {
namespace {

constexpr const char* kPendingKey = "Store.Pending";

Settings& Stored() { return System<Settings>(); }

} // namespace

std::string Product::PriceText() const { return torvane::PriceText(System<Texts>().Language(), price, currencyCode); }

std::vector<Store::Purchase> Store::Pending() const {
    const std::string stored = Stored().GetString(kPendingKey);
    return stored.empty() ? std::vector<Purchase>() : ParseJson<std::vector<Purchase>>(stored);
}

void Store::Keep(const std::vector<Purchase>& pending) {
    Stored().SetString(kPendingKey, ToJson(pending).Write());
    Stored().Save();
}

Task<std::optional<InitializationFailure>> Store::Initialize(std::vector<Product> catalogue) {
    co_await NextFrame();
    if (!isReachable) co_return InitializationFailure::PurchasingUnavailable;
    if (catalogue.empty()) co_return InitializationFailure::NoProductsAvailable;
    m_products = std::move(catalogue);
    Forget(RunTask([this]() -> Task<> {
        co_await NextFrame();
        for (const Purchase& purchase : Pending()) purchased(purchase);
    }));
    co_return std::nullopt;
}

const Product* Store::Find(const std::string& productId) const {
    const auto found = std::ranges::find(m_products, productId, &Product::id);
    return found == m_products.end() ? nullptr : &*found;
}

void Store::Buy(const std::string& productId) { Forget(Answer(productId)); }

Task<> Store::Answer(std::string productId) {
    co_await NextFrame();
    std::optional<PurchaseFailure> failure = refusal;
    if (!isReachable) failure = PurchaseFailure::PurchasingUnavailable;
    if (!Find(productId)) failure = PurchaseFailure::ProductUnavailable;
    if (failure) {
        failed(productId, *failure);
        co_return;
    }
    std::vector<Purchase> pending = Pending();
    const Purchase purchase{productId, NewGuid()};
    pending.push_back(purchase);
    Keep(pending);
    purchased(purchase);
}

void Store::Confirm(const Purchase& purchase) {
    std::vector<Purchase> pending = Pending();
    std::erase_if(pending, [&](const Purchase& other) { return other.transactionId == purchase.transactionId; });
    Keep(pending);
}

} // namespace torvane
