/*
 * Pays the player for blueprints that friends have bought and then tells the backend. Load gets
 * the unclaimed sales, sorts out those already paid and leaves the rest in m_waiting; Collect pays
 * one of these into the record, and Claim reports it once that record is kept. This order means
 * that a crash in between leads to a repeated claim, not to lost money. The record number ties the
 * list to one player, and PaidSales in his document outlasts a restart.
 */
#include "player/social/BlueprintSales.h"

#include "backend/client/MSCallHelper.h"
#include "backend/client/PlayerDataMicroserviceClient.h"
#include "core/events/EventService.h"
#include "engine/base/Contains.h"
#include "engine/base/Format.h"
#include "engine/base/ParseNumber.h"
#include "player/PlayerEvents.h"
#include "player/money/EconomyService.h"
#include "player/saving/PlayerSaver.h"
#include "player/social/SpareBlueprints.h"
#include "player/social/TradeMemory.h"
#include "player/social/TradingService.h"

namespace torvane {
namespace {

// The key by which a sale is known again, in m_claimed and in the saved PaidSales. Buyer "21",
// item 5 and a tick count of 1000 give "21 5 1000". With another format, saved names would no
// longer match and a paid sale could be paid again.
std::string NameOf(const ClientTransaction& sale) {
    return Format("{0} {1} {2}", sale.BuyerId, sale.TradedItemId, sale.Date.time_since_epoch().count());
}

// Of one without a date only the backend knows whether it is paid.
bool HasDate(const ClientTransaction& sale) { return sale.Date > DateTime{}; }

} // namespace

// After a change of record the old list stays in memory but isn't shown. The reference points at
// the list itself, which Load and Collect change.
const std::vector<ClientTransaction>& BlueprintSales::Waiting() const {
    static const std::vector<ClientTransaction> kNone;
    return m_record == m_player.RecordNumber() ? m_waiting : kNone;
}

Task<> BlueprintSales::Load() {
    // Both numbers are taken before the first wait, so that a change of player or a finished claim
    // during the requests shows up at the end.
    const int record = m_player.RecordNumber();
    const int claims = m_claims;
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
    // What the backend has paid off meanwhile may still be in this answer. The next arrival asks again.
    if (m_player.RecordNumber() != record || m_claims != claims) co_return;
    // The program had ended before the backend heard that these were paid.
    std::erase_if(sales, [this](const ClientTransaction& sale) {
        // Its claim is still under way, so it is only left out. A sale that the record has as paid
        // but nobody is claiming gets its claim repeated below.
        if (m_claimed.contains(NameOf(sale))) return true;
        const bool isPaid = IsPaid(sale);
        if (isPaid) Forget(Claim(sale));
        return isPaid;
    });
    m_waiting = std::move(sales);
    // Set together with the list, as Waiting and Collect accept it only under this number.
    m_record = record;
    if (!m_waiting.empty()) EventService::Raise(OnBlueprintsSold{});
}

// Takes a copy, since the caller may pass an element of Waiting, which the erase below destroys.
// Taking it off the list first makes a second call for the same sale return false.
bool BlueprintSales::Collect(ClientTransaction sale) {
    constexpr size_t kNoted = 50;
    const auto isSame = [name = NameOf(sale)](const ClientTransaction& other) { return NameOf(other) == name; };
    const auto waiting = std::ranges::find_if(m_waiting, isSame);
    if (waiting == m_waiting.end() || m_record != m_player.RecordNumber()) return false;
    m_waiting.erase(waiting);
    std::vector<std::string>& paid = m_player.Part<TradeMemory>().PaidSales;
    // The note, the blueprints and the money change the record before one save is asked for, so
    // they go out together. At 51 names the oldest is dropped.
    if (HasDate(sale)) paid.push_back(NameOf(sale));
    if (paid.size() > kNoted) paid.erase(paid.begin());
    // Three blueprints mean three calls and, at 20 each, 60 credits.
    for (int32_t i = 0; i < sale.AmountTraded; ++i) SpareBlueprints::GiveAway(sale.TradedItemId);
    System<EconomyService>().AddCash(Currency::Credits(sale.AmountTraded * kReward));
    m_player.RequestSaveUser();
    System<PlayerSaver>().SaveAtOnce();
    Forget(Claim(sale));
    return true;
}

bool BlueprintSales::IsPaid(const ClientTransaction& sale) const {
    TradeMemory& memory = m_player.Part<TradeMemory>();
    return HasDate(sale) && (memory.SaleDays.Contains(sale.Date) || Contains(memory.PaidSales, NameOf(sale)));
}

// A name that is already in m_claimed ends the second call, so one sale has one claim at a time.
// If the record is forgotten before it is kept, Kept gives false and the backend isn't told.
Task<> BlueprintSales::Claim(ClientTransaction sale) {
    if (!m_claimed.insert(NameOf(sale)).second) co_return;
    if (co_await System<PlayerSaver>().Kept()) {
        co_await MSCallHelper::SecureRequest(
            PlayerDataMicroserviceClient::ClaimTradedItemRewards(sale.BuyerId, std::to_string(sale.TradedItemId)));
    }
    // From here on the name no longer filters the sale out. The higher count makes a Load that
    // began earlier throw its answer away, as the sale may still be in it.
    m_claimed.erase(NameOf(sale));
    ++m_claims;
}

} // namespace torvane
