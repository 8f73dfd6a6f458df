#pragma once
#include "backend/client/records/UserTradeInfos.h"
#include "engine/scene/System.h"
#include "player/record/UserService.h"

namespace torvane {

// A friend's surplus of one car's blueprints.
struct BlueprintTradingInfos {
    std::string m_itemId;
    int32_t m_numberOfBP = 0;
    std::string m_playerID;
    std::string m_playerFlag;
    std::string m_playerName;

    bool operator==(const BlueprintTradingInfos&) const = default;
};

// Blueprints that friends have bought from the player, and for which he hasn't got his reward yet.
struct ClientTransaction {
    std::string BuyerId;
    std::string TradedItemId;
    int32_t AmountTraded = 0;
    std::string Name;
    std::string Flag;
};

// Blueprints change hands between friends, from the level on that allows it.
class TradingService {
public:
    // The player's level allows it.
    bool IsUnlocked() const;
    // For each car the friend who offers most. Asked once, and again when `forceRefresh` says so. Empty when the answer
    // can't be had.
    Task<std::vector<BlueprintTradingInfos>> GetTradableInfosAsync(bool forceRefresh = false);
    Task<bool> IsItemTradableAsync(std::string itemId, bool forceRefresh = false);

    // The player has blueprints to give, needs others, and waits for no answer to an offer of his own.
    bool CanTradeBlueprint() const;

    // Looks for sold blueprints and tells the screens when there are any.
    Task<> LoadSales();
    std::vector<ClientTransaction> Sales;

    // By the car's category; the last price goes for all above it.
    Currency GetPrice(int32_t category) const;
    std::vector<int32_t> Prices;

    static std::vector<BlueprintTradingInfos> FindBestOffers(const std::vector<UserTradeInfos>& friends);

private:
    const UserService& m_player = System<UserService>();
    std::optional<std::vector<BlueprintTradingInfos>> _cachedTradableInfos;
};

} // namespace torvane
