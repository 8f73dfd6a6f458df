#pragma once
#include "core/boot/IdleManager.h"
#include "engine/device/Store.h"
#include "player/record/UserService.h"

namespace torvane {

// Sells what costs real money. The screen waits under an overlay until the goods have come (OnProductGranted), the
// purchase has failed (OnPurchaseFail), or the goods have to wait; what they are stands in content/Data/StoreProducts.
class PurchaseManager : public Tracked {
public:
    PurchaseManager();

    // Opens the store; the game doesn't wait for it. Three tries, then there are no products in this run.
    Task<> Initialize();
    bool FinishedLoading = false;

    // With its price as the store writes it, PriceText(). None where the store doesn't have it.
    const Product* GetProduct(const std::string& id) const { return m_store.Find(id); }
    const std::vector<Product>& Products() const { return m_store.Products(); }
    // The store has it, it isn't on its way to the player, and he hasn't had it already if one can have it only once.
    bool CanBuy(const std::string& id) const;
    // `car`: whose blueprints are missing, for ProductIds::kMissingBlueprints.
    void InitiatePurchase(const std::string& id, std::optional<int32_t> car = std::nullopt);
    bool IsPurchasing() const { return !m_running.empty(); }

    // For the line of purchases: the goods have come, or they come later.
    void EndWait();
    void PutOff();

private:
    // The store sells nothing anew before the last one is in the player's record: that may take a moment.
    Task<> Order(std::string id, std::string purpose);
    // Paid for, or something else for the same purpose; `isGranted`: the player has it, and only the record is on its
    // way.
    bool IsPending(const std::string& id, bool isGranted, const std::string& purpose = {}) const;
    void HearFailure(const std::string& id, PurchaseFailure reason);

    UserService& m_player = System<UserService>();
    Store& m_store = System<Store>();
    // The product that is being bought.
    std::string m_running;
    // Coming back from the store's payment screen doesn't restart the game.
    RestartHold m_restarts;
    bool m_isInitializing = false;
};

} // namespace torvane
