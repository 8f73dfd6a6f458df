/*
 * Opens the store with the products of the catalogue and runs one purchase at a time.
 * InitiatePurchase marks the purchase in m_running, holds off restarts and shows the wait, then
 * either refuses it or passes it to Order. Refusals made here and failures from the store both end
 * in HearFailure. EndWait takes back the marks, and PutOff uses it too when a purchase has to
 * wait.
 */
#include "shop/rules/PurchaseManager.h"

#include "analytics/AnalyticsService.h"
#include "core/events/EventService.h"
#include "core/scenes/FaderManager.h"
#include "engine/base/Contains.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/scene/Resources.h"
#include "engine/scene/TextResource.h"
#include "shop/rules/ShopEvents.h"
#include "shop/rules/ShopMemory.h"

namespace torvane {
namespace {

constexpr const char* kOverlay = "PurchaseManager";

void ShowWait(bool isWaiting) {
    if (auto* fader = FindSystem<FaderManager>()) fader->SetLoadingActive(isWaiting, kOverlay);
}

bool SellsRacePass(const Product& product) {
    return std::ranges::any_of(product.payouts,
                               [](const auto& payout) { return payout.subtype.starts_with("RACEPASS"); });
}

} // namespace

PurchaseManager::PurchaseManager() {
    m_store.failed.Add(*this, [this](const std::string& id, PurchaseFailure reason) { HearFailure(id, reason); });
}

Task<> PurchaseManager::Initialize() {
    constexpr int kTries = 3;
    // A store that has products is left alone, while one that failed to open can be tried again by
    // a later call.
    if (m_isInitializing || !m_store.Products().empty()) co_return;
    m_isInitializing = true;
    const auto catalogue = System<Resources>().Load<TextResource>("Data/StoreProducts");
    const auto products = ParseJson<std::vector<Product>>(catalogue->text);
    for (int i = 0; i < kTries; ++i) {
        if (i > 0) co_await Seconds(1);
        const std::optional<InitializationFailure> failure = co_await m_store.Initialize(products);
        if (!failure) break;
        Log::Error("The store doesn't open: " + std::string(EnumName(*failure)));
    }
    m_isInitializing = false;
    // Says that the attempts are over, not that the store is open: it is also set after three
    // failures.
    FinishedLoading = true;
}

bool PurchaseManager::CanBuy(const std::string& id) const {
    const Product* product = GetProduct(id);
    // Without a list of pending purchases nothing can be bought, since an unfinished one couldn't
    // be noticed.
    if (!product || !m_store.Pending()) return false;
    const std::vector<std::string>& bought = m_player.Part<ShopMemory>().iapBuyList;
    if (SellsRacePass(*product) && m_player.User.IsRacePassActive()) return false;
    const bool isOnce = product->type == Product::Type::NonConsumable;
    // A product of this type is sold once; its id in iapBuyList rules out another purchase.
    if (isOnce && Contains(bought, id)) return false;
    return !IsPending(id, false);
}

bool PurchaseManager::IsPending(const std::string& id, bool isGranted, const std::string& purpose) const {
    const std::optional<std::vector<Store::Purchase>> pending = m_store.Pending();
    const std::vector<std::string>& granted = m_player.Part<ShopMemory>().GrantedPurchases;
    // Counts only purchases of the current player. With isGranted false it finds those whose
    // transaction isn't in GrantedPurchases yet, with true those that are in it but still pending
    // at the store. A purpose also matches purchases of other products made for the same car.
    return pending && std::ranges::any_of(*pending, [&](const Store::Purchase& purchase) {
               const bool isSame = purchase.productId == id || (!purpose.empty() && purchase.purpose == purpose);
               return isSame && purchase.account == m_player.User.PlayerId &&
                      Contains(granted, purchase.transactionId) == isGranted;
           });
}

void PurchaseManager::InitiatePurchase(const std::string& id, std::optional<int32_t> car) {
    if (IsPurchasing()) return;
    // Set before the checks below, so that a refusal goes through EndWait and takes the wait away
    // again.
    m_running = id;
    m_restarts = System<IdleManager>().PreventRestart();
    ShowWait(true);
    System<AnalyticsService>().RecordEvent(
        TRVGameEvent("purchase_iap_intent")
            .AddParam("intent_iap_name", id)
            .AddParams({Attribute::PlayerAttributes, Attribute::PointsAttributes, Attribute::PlatformVersion,
                        Attribute::TotalCars, Attribute::UserId, Attribute::DeviceName}));
    const std::string purpose = car ? std::to_string(*car) : "";
    // As many blueprints as a car lacks are a product, so the same car may come by several.
    if (!CanBuy(id) || IsPending(id, false, purpose)) {
        // A known product that can't be bought is reported as pending, whatever the reason, even
        // if the race pass is already active.
        const bool isKnown = GetProduct(id) != nullptr;
        return HearFailure(id,
                           isKnown ? PurchaseFailure::ExistingPurchasePending : PurchaseFailure::ProductUnavailable);
    }
    Forget(Order(id, purpose));
}

Task<> PurchaseManager::Order(std::string id, std::string purpose) {
    constexpr double kPatience = 10;
    const Clock& clock = World::Current().clock;
    const double end = clock.UnscaledTime() + kPatience;
    // Gives an earlier, already granted purchase of this product up to ten seconds to leave the
    // store's list, then buys in either case.
    co_await Until([&] { return !IsPending(id, true) || clock.UnscaledTime() > end; });
    m_store.Buy(id, m_player.User.PlayerId, purpose);
}

void PurchaseManager::EndWait() {
    m_restarts.reset();
    // May be called repeatedly: the overlay is taken away only if a purchase was running.
    if (!std::exchange(m_running, {}).empty()) ShowWait(false);
}

void PurchaseManager::PutOff() {
    // What can still be bought isn't paid for: the store's answer ends the wait.
    if (!IsPurchasing() || CanBuy(m_running)) return;
    // Copied first, because EndWait empties m_running and the event still needs the id.
    const std::string id = m_running;
    EndWait();
    EventService::Raise(OnPurchaseWaits{id});
}

void PurchaseManager::HearFailure(const std::string& id, PurchaseFailure reason) {
    Log::Warning("The store hasn't sold " + id + ": " + std::string(EnumName(reason)));
    // The wait ends before the event is raised, so those who hear it find no purchase running.
    EndWait();
    EventService::Raise(OnPurchaseFail{id});
}

} // namespace torvane
