#pragma once
#include "player/PlayerEvents.h"
#include "player/progress/CareerMemory.h"
#include "player/saving/PlayerSaver.h"
#include "shop/rules/PurchaseManager.h"
#include "shop/rules/ShopMemory.h"

#include <set>

namespace torvane {

// Brings the player what he has paid for in the store, each purchase once, whatever ends in between. The store names it
// until it is confirmed; the record tells whether its goods have been given, and only a record that the backend has is
// confirmed. What can't be given now is tried again, at the latest when he comes home.
class PurchaseLine : public WorldSystem, public Tracked {
public:
    PurchaseLine();

    void BeginFrame() override;

private:
    void ListenToArrivals();
    void HearArrival(const OnPlayerArrived& news);
    bool MayGive() const;
    // What is to be given to the player, the oldest first. None when the store can't be asked.
    std::optional<std::vector<Store::Purchase>> OwnPurchases() const;
    bool IsGranted(const Store::Purchase& purchase) const;
    Task<> Serve();
    Task<bool> Give(Store::Purchase purchase);
    void Settle(const Store::Purchase& purchase, const Product& product);
    void NoteProduct(const Product& product);
    void Track(const Product& product);
    Task<> Confirm(Store::Purchase purchase);
    void ForgetConfirmed();
    void RefreshSubscriptions();

    UserService& m_player = System<UserService>();
    ShopMemory& m_memory = m_player.Part<ShopMemory>();
    CareerMemory& m_career = m_player.Part<CareerMemory>();
    Store& m_store = System<Store>();
    PurchaseManager& m_purchases = System<PurchaseManager>();
    PlayerSaver& m_saver = System<PlayerSaver>();
    // Expired while nobody is served, also after a failure.
    std::weak_ptr<const void> m_serving;
    bool m_hasArrived = false;
    // None while nothing waits.
    std::optional<double> m_nextTry;
    std::set<std::string> m_confirming;
};

} // namespace torvane
