#include "player/social/TradingService.h"

#include "backend/client/MSCallHelper.h"
#include "backend/client/PlayerDataMicroserviceClient.h"
#include "core/events/EventService.h"
#include "player/PlayerEvents.h"
#include "player/progress/LeagueMilestones.h"
#include "player/progress/LevelMilestones.h"

namespace torvane {
namespace {

// A sale without a date of its own hasn't been collected.
bool IsUnclaimed(const TransactionInfos& sale, const std::string& itemId) {
    const auto date = sale.DateClaimed.find(itemId);
    return date != sale.DateClaimed.end() && date->second < DateTime{};
}

int32_t UnclaimedSales(const UserTradeInfos& seller, const std::string& itemId) {
    int32_t sold = 0;
    for (const TransactionInfos& sale : seller.UserTradeHistory.Transactions) {
        const auto item = sale.TradedItems.find(itemId);
        if (item != sale.TradedItems.end() && IsUnclaimed(sale, itemId)) sold = LimitedSum(sold, item->second);
    }
    return sold;
}

} // namespace

std::vector<BlueprintTradingInfos> TradingService::FindBestOffers(const std::vector<UserTradeInfos>& friends) {
    std::vector<BlueprintTradingInfos> best;
    for (const UserTradeInfos& seller : friends) {
        const UserTradeItems& items = seller.UserTradeItems;
        for (const auto& [id, surplus] : items.TradedItems) {
            const int32_t count = surplus - UnclaimedSales(seller, id);
            if (count <= 0) continue;
            const BlueprintTradingInfos offer{id, count, items.PlayerId, items.Flag, items.Name};
            const auto known = std::ranges::find(best, id, &BlueprintTradingInfos::m_itemId);
            if (known == best.end()) {
                best.push_back(offer);
            } else if (known->m_numberOfBP < count) {
                *known = offer;
            }
        }
    }
    return best;
}

bool TradingService::IsUnlocked() const {
    const LevelMilestones& milestones = System<LevelMilestones>();
    return m_player.User.Level >= milestones.GetBlueprintTradingUnlockPlayerLevelFromMilestone();
}

Task<std::vector<BlueprintTradingInfos>> TradingService::GetTradableInfosAsync(bool forceRefresh) {
    if (!forceRefresh && _cachedTradableInfos) co_return *_cachedTradableInfos;
    if (!IsUnlocked()) co_return {};
    const auto friends = co_await MSCallHelper::SecureRequest(
        PlayerDataMicroserviceClient::GetFriendsUserTradeITems(m_player.User.PlayerId));
    if (!friends) co_return {};
    _cachedTradableInfos = FindBestOffers(*friends);
    co_return *_cachedTradableInfos;
}

Task<bool> TradingService::IsItemTradableAsync(std::string itemId, bool forceRefresh) {
    if (itemId.empty()) co_return false;
    const auto offers = co_await GetTradableInfosAsync(forceRefresh);
    co_return std::ranges::find(offers, itemId, &BlueprintTradingInfos::m_itemId) != offers.end();
}

Currency TradingService::GetPrice(int32_t category) const {
    if (Prices.empty()) return Currency::Tradetokens(0);
    const int32_t last = static_cast<int32_t>(Prices.size()) - 1;
    return Currency::Tradetokens(Prices[static_cast<size_t>(std::clamp(category, 0, last))]);
}

bool TradingService::CanTradeBlueprint() const {
    constexpr int32_t kEmpty = 0;
    const int32_t category = System<LeagueMilestones>().GetMaxCarCategory();
    return m_player.User.TradeStore.status == kEmpty &&
           !m_player.Inventory.GetTradableBlueprints(category, System<DatabaseService>()).empty();
}

Task<> TradingService::LoadSales() {
    if (!IsUnlocked()) co_return;
    const auto transactions =
        co_await MSCallHelper::SecureRequest(PlayerDataMicroserviceClient::GetUserUnclaimedTradedItemRewards());
    if (!transactions) co_return;
    // Two of these may run at once: each makes a list of its own.
    std::vector<ClientTransaction> sales;
    for (const TransactionInfos& sale : *transactions) {
        const auto buyer =
            co_await MSCallHelper::RequestOrEmpty(PlayerDataMicroserviceClient::FindSmallPlayerData(sale.BuyerId));
        for (const auto& [id, amount] : sale.TradedItems) {
            if (IsUnclaimed(sale, id)) sales.push_back({sale.BuyerId, id, amount, buyer.Name, buyer.SelectedFlag});
        }
    }
    Sales = std::move(sales);
    if (!Sales.empty()) EventService::Raise(OnBlueprintsSold{});
}

} // namespace torvane
