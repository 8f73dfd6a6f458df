#include "player/social/BlueprintSales.h"

#include "backend/client/MSCallHelper.h"
#include "backend/client/PlayerDataMicroserviceClient.h"
#include "core/events/EventService.h"
#include "engine/base/ParseNumber.h"
#include "player/PlayerEvents.h"
#include "player/money/EconomyService.h"
#include "player/saving/PlayerSaver.h"
#include "player/social/SpareBlueprints.h"
#include "player/social/TradingService.h"

namespace torvane {

const std::vector<ClientTransaction>& BlueprintSales::Waiting() const {
    static const std::vector<ClientTransaction> kNone;
    return m_record == m_player.RecordNumber() ? m_waiting : kNone;
}

Task<> BlueprintSales::Load() {
    const int record = m_player.RecordNumber();
    if (!System<TradingService>().IsUnlocked()) co_return;
    const auto transactions =
        co_await MSCallHelper::SecureRequest(PlayerDataMicroserviceClient::GetUserUnclaimedTradedItemRewards());
    if (!transactions) co_return;
    std::vector<ClientTransaction> sales;
    for (const TransactionInfos& sale : *transactions) {
        const auto buyer =
            co_await MSCallHelper::RequestOrEmpty(PlayerDataMicroserviceClient::FindSmallPlayerData(sale.BuyerId));
        for (const auto& [id, amount] : sale.TradedItems) {
            if (!sale.IsUnclaimed(id)) continue;
            sales.push_back(
                {sale.BuyerId, ParseNumber(id).value_or(0), amount, sale.Date, buyer.Name, buyer.SelectedFlag});
        }
    }
    if (m_player.RecordNumber() != record) co_return;
    // The program had ended before the backend heard that these were paid.
    std::erase_if(sales, [this](const ClientTransaction& sale) {
        const bool isPaid = m_player.User.SaleDays.Contains(sale.Date);
        if (isPaid) Forget(Claim(sale));
        return isPaid;
    });
    m_waiting = std::move(sales);
    m_record = record;
    if (!m_waiting.empty()) EventService::Raise(OnBlueprintsSold{});
}

bool BlueprintSales::Collect(const ClientTransaction& sale) {
    if (!m_player.User.SaleDays.Add(sale.Date)) return false;
    for (int32_t i = 0; i < sale.AmountTraded; ++i) SpareBlueprints::GiveAway(sale.TradedItemId);
    System<EconomyService>().AddCash(Currency::Credits(sale.AmountTraded * kReward));
    m_player.RequestSaveUser();
    System<PlayerSaver>().SaveAtOnce();
    Forget(Claim(sale));
    std::erase_if(m_waiting, [date = sale.Date](const ClientTransaction& other) { return other.Date == date; });
    return true;
}

Task<> BlueprintSales::Claim(ClientTransaction sale) {
    if (!co_await System<PlayerSaver>().Kept()) co_return;
    co_await MSCallHelper::SecureRequest(
        PlayerDataMicroserviceClient::ClaimTradedItemRewards(sale.BuyerId, std::to_string(sale.TradedItemId)));
}

} // namespace torvane
