/*
 * Turns what the store holds as paid into goods in the player's record. An arrival or a new
 * payment makes m_nextTry due; BeginFrame() then starts one Serve() pass, which takes the
 * account's pending purchases in turn through Give() and Confirm(). GrantedPurchases ties the two
 * together: the transaction id enters it along with the goods and stops a second giving for as
 * long as the store names the purchase. So the order must stay: give and note, save, wait until
 * the save is kept, and only then confirm.
 */
#include "shop/purchases/PurchaseLine.h"

#include "analytics/AnalyticsService.h"
#include "analytics/GameNotificationsFactory.h"
#include "analytics/GameNotificationsManager.h"
#include "analytics/StoreService.h"
#include "cards/rules/RewardClaims.h"
#include "core/events/EventService.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "engine/base/ParseNumber.h"
#include "engine/device/OutsideSignIn.h"
#include "engine/device/RemoteConfiguration.h"
#include "engine/scene/Failure.h"
#include "player/money/EconomyService.h"
#include "shop/purchases/Goods.h"
#include "shop/rules/ProductIds.h"
#include "shop/rules/ShopEvents.h"

namespace torvane {
namespace {

// In seconds of unscaled time. An arrival or a new payment cuts it short by setting m_nextTry to
// 0.
constexpr double kPauseAfterFailure = 30;

void Cancel(const std::optional<Notification>& notification) {
    System<GameNotificationsManager>().CancelNotification(notification);
}

} // namespace

PurchaseLine::PurchaseLine() {
    m_store.purchased.Add(*this, [this](const Store::Purchase&) { m_nextTry = 0; });
    System<EventService>().dropped.Add(*this, [this] { ListenToArrivals(); });
    ListenToArrivals();
}

void PurchaseLine::ListenToArrivals() { System<EventService>().AddListener(*this, &PurchaseLine::HearArrival); }

void PurchaseLine::HearArrival(const OnPlayerArrived&) {
    m_hasArrived = true;
    m_nextTry = 0;
}

// Nothing is given to a record that can't be saved, nor while the main tutorial may still begin anew.
bool PurchaseLine::MayGive() const {
    return m_purchases.FinishedLoading && m_saver.MaySave() && m_player.User.IsMainTutorialDone();
}

void PurchaseLine::BeginFrame() {
    // A time of 0 is due at once. m_nextTry is kept while MayGive() says no, so the question comes
    // again in the next frame and the giving starts as soon as the answer changes.
    if (!m_nextTry || !m_serving.expired() || World::Current().clock.UnscaledTime() < *m_nextTry) return;
    if (MayGive()) {
        Forget(Serve());
    } else if (m_purchases.IsPurchasing() && !m_player.SavePrevented()) {
        // Ends the buyer's wait though the goods are still owed; he isn't kept waiting until they
        // can be given.
        m_purchases.PutOff();
    }
}

std::optional<std::vector<Store::Purchase>> PurchaseLine::OwnPurchases() const {
    std::optional<std::vector<Store::Purchase>> purchases = m_store.Pending();
    // None isn't the same as an empty list: Serve() tries again after none, but takes an empty
    // list as all done.
    if (!purchases) return std::nullopt;
    std::erase_if(*purchases, [this](const Store::Purchase& each) { return each.account != m_player.User.PlayerId; });
    return purchases;
}

bool PurchaseLine::IsGranted(const Store::Purchase& purchase) const {
    return Contains(m_memory.GrantedPurchases, purchase.transactionId);
}

Task<> PurchaseLine::Serve() {
    // Lives in the coroutine's frame, so m_serving expires however the pass ends, by a return or
    // an exception, and BeginFrame() can start another.
    const std::shared_ptr<const void> serving = std::make_shared<char>();
    m_serving = serving;
    // Cleared before the store is asked: a payment during the pass sets it to 0 again, and a
    // complete pass leaves that standing for the next.
    m_nextTry.reset();
    if (std::exchange(m_hasArrived, false)) {
        RefreshSubscriptions();
        ForgetConfirmed();
    }
    const int record = m_player.RecordNumber();
    const std::optional<std::vector<Store::Purchase>> purchases = OwnPurchases();
    bool isComplete = purchases.has_value();
    // One that can't be given keeps no other back.
    for (const Store::Purchase& purchase : purchases.value_or(std::vector<Store::Purchase>())) {
        bool isGiven = false;
        try {
            // One that is granted but still pending lacks only its confirmation; it counts as
            // given and goes straight to Confirm().
            isGiven = IsGranted(purchase) || co_await Give(purchase);
        } catch (...) {
            LogFailure("The purchase of " + purchase.productId, std::current_exception());
        }
        // Not awaited, so a slow save holds up neither the next purchase nor the end of the pass.
        if (isGiven) Forget(Confirm(purchase));
        isComplete &= isGiven;
        // The next arrival sees to the rest.
        if (record != m_player.RecordNumber()) break;
    }
    if (isComplete) co_return;
    m_nextTry = World::Current().clock.UnscaledTime() + kPauseAfterFailure;
    m_purchases.PutOff();
}

Task<bool> PurchaseLine::Give(Store::Purchase purchase) {
    const Product* found = m_purchases.GetProduct(purchase.productId);
    if (!found) {
        Log::Error("The store doesn't know what was bought: " + purchase.productId);
        co_return false;
    }
    // A copy, because the claim below may wait and the product list may have changed by the time
    // its turn comes.
    const Product product = *found;
    const std::optional<int32_t> car = ParseNumber(purchase.purpose);
    const Rewards rewards = RewardsOf(product.payouts, car);
    const bool isGiven = co_await System<RewardClaims>().ClaimInTurn(rewards, [&] {
        // Asked again because the claim may have waited its turn, and meanwhile the player or his
        // record may have changed.
        if (IsGranted(purchase) || purchase.account != m_player.User.PlayerId) return false;
        // What he has found during the wait may change what he needs: the next try sees to that.
        if (RewardsOf(product.payouts, car) != rewards) return false;
        Settle(purchase, product);
        // What he has bought he sees on his car.
        for (const Reward& reward : rewards) {
            if (reward.kind == Reward::Kind::Livery) {
                System<EconomyService>().BuyLivery(reward.id, Currency::Credits(0));
            }
        }
        return true;
    });
    if (!isGiven) co_return false;
    m_saver.SaveAtOnce();
    m_purchases.EndWait();
    Track(product);
    EventService::Raise(OnProductGranted{product.id});
    co_return true;
}

// Runs inside the claim's callback, without a wait, so the id and the unlocks enter the record
// together.
void PurchaseLine::Settle(const Store::Purchase& purchase, const Product& product) {
    m_memory.GrantedPurchases.push_back(purchase.transactionId);
    NoteProduct(product);
    GiveUnlocks(product.payouts, ParseNumber(purchase.purpose));
}

void PurchaseLine::NoteProduct(const Product& product) {
    using namespace GameNotificationsFactory;
    m_memory.iapBuyList.push_back(product.id);
    // Purchases in the editor enter the list above but not the count, so they can't use up the
    // first purchase that Track() reports.
    if (StoreService::GetStore() != StoreKind::Editor) ++m_memory.IapCount;
    if (ProductIds::WithoutDiscount(product.id) == ProductIds::kStarterPack) {
        m_memory.HasPurchasedStarterPack = true;
        Cancel(CreateNewStarterPackOfferNotification());
        Cancel(CreateStarterPackOfferEndNotification());
    } else if (ProductIds::IsDivisionPack(product.id)) {
        // Its time is over.
        m_career.LastMilestoneDate = {};
        Cancel(CreateNewDivisionPackOfferNotification());
        Cancel(CreateDivisionPackOfferEndNotification());
    } else if (ProductIds::IsLeaguePack(product.id)) {
        m_career.HasPurchasedLeaguePack = true;
    }
}

void PurchaseLine::Track(const Product& product) {
    if (StoreService::GetStore() == StoreKind::Editor) return;
    AnalyticsService& analytics = System<AnalyticsService>();
    analytics.RecordEvent(
        TRVGameEvent("transaction")
            .AddParam("transactionName", product.id)
            .AddParam("transactionType", "PURCHASE")
            .AddParam("productsReceived", product.id)
            .AddParam("realCurrencyType", product.currencyCode)
            .AddParam("realCurrencyAmount", product.price)
            .AddParams({Attribute::PlayerAttributes, Attribute::PointsAttributes, Attribute::PlatformVersion,
                        Attribute::CardsAttributes, Attribute::BlueprintsAttributes, Attribute::TotalCars,
                        Attribute::UserId, Attribute::DeviceName}));
    // NoteProduct() has counted this purchase already, so 1 means the first.
    if (m_memory.IapCount == 1) {
        analytics.RecordEvent(TRVGameEvent("iap_Success_First")
                                  .AddParam("iapfirst_item", product.id)
                                  .AddParam("iapfirst_daysincenew", m_career.ActiveDayCount)
                                  .AddParams({Attribute::PlayerAttributes, Attribute::PointsAttributes,
                                              Attribute::TotalCars, Attribute::UserId, Attribute::DeviceName}));
    }
    if (System<RemoteConfiguration>().GetBool("SocialNetworkPurchaseEvent")) {
        System<SocialNetwork>().LogPurchase({product.id, product.price, product.currencyCode});
    }
}

Task<> PurchaseLine::Confirm(Store::Purchase purchase) {
    // A later pass can meet the same purchase while its save is still awaited; only one
    // confirmation of it may wait at a time.
    if (!m_confirming.insert(purchase.transactionId).second) co_return;
    const bool isKept = co_await m_saver.Kept();
    // Also after a save that wasn't kept, or a later pass couldn't try to confirm it again.
    m_confirming.erase(purchase.transactionId);
    if (isKept) m_store.Confirm(purchase);
}

// A confirmation can be lost too: the record remembers a purchase for as long as the store names it.
void PurchaseLine::ForgetConfirmed() {
    const std::optional<std::vector<Store::Purchase>> pending = m_store.Pending();
    // Without an answer the ids can't be compared: dropping them all would let a purchase that is
    // still pending be given twice.
    if (!pending) return;
    const size_t forgotten = std::erase_if(m_memory.GrantedPurchases, [&](const std::string& id) {
        return !Contains(*pending, id, &Store::Purchase::transactionId);
    });
    if (forgotten > 0) m_player.RequestSaveUser();
}

// The store knows which subscriptions run. While it can't be asked or doesn't know its products, all stays as it was.
void PurchaseLine::RefreshSubscriptions() {
    const std::optional<std::vector<std::string>> running = m_store.Subscriptions(m_player.User.PlayerId);
    if (!running || m_purchases.Products().empty()) return;
    // Lowered first and raised again by GiveUnlocks() if a VIP subscription still runs. Nothing is
    // awaited in between.
    const bool wasVip = std::exchange(m_player.User.hasPurchasedVipSubscriptionBool, false);
    for (const std::string& id : *running) {
        if (const Product* product = m_purchases.GetProduct(id)) GiveUnlocks(product->payouts);
    }
    const bool isVip = m_player.User.hasPurchasedVipSubscriptionBool;
    if (wasVip != isVip) m_player.RequestSaveUser();
    if (wasVip && !isVip) EventService::Raise(OnRacePassChanged{});
}

} // namespace torvane
