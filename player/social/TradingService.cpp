/*
 * Asks the backend what the player's friends offer and wish for, keeps the answer as one market
 * for a record and a date, and trades on it. Readers go through Known, which shows an empty market
 * once the record or the date is another. TakeBlueprint and MeetWish let the friend agree first,
 * then check that the record is still the same, and only then change cards and tokens, with no
 * wait in between. Both have the market asked for again after an answer, whatever it was.
 */
#include "player/social/TradingService.h"

#include "backend/client/MSCallHelper.h"
#include "backend/client/PlayerDataMicroserviceClient.h"
#include "core/events/EventService.h"
#include "core/kinds/CarCategories.h"
#include "core/time/GameClock.h"
#include "engine/base/FindIn.h"
#include "player/money/EconomyService.h"
#include "player/progress/LeagueMilestones.h"
#include "player/progress/LevelMilestones.h"
#include "player/races/RaceMemory.h"
#include "player/saving/PlayerSaver.h"
#include "player/social/SpareBlueprints.h"
#include "player/social/TradeMemory.h"
#include "player/social/TradeWish.h"

namespace torvane {
namespace {

// A sale that the seller hasn't claimed is still counted in his surplus, so FindBestOffers has to
// take it off. With a surplus of 2 and an unclaimed sale of 2 he offers nothing.
int32_t UnclaimedSales(const UserTradeInfos& seller, const std::string& itemId) {
    int32_t sold = 0;
    for (const TransactionInfos& sale : seller.UserTradeHistory.Transactions) {
        const auto item = sale.TradedItems.find(itemId);
        if (item != sale.TradedItems.end() && sale.IsUnclaimed(itemId)) sold = LimitedSum(sold, item->second);
    }
    return sold;
}

auto WishesFor(int32_t car) {
    return [car](const FriendData& other) {
        return other.TradeStore.status == TradeStoreStatus::ForSale && other.TradeStore.cardId == car;
    };
}

} // namespace

TradingService::Offers TradingService::FindBestOffers(const std::vector<UserTradeInfos>& friends) {
    Offers best;
    for (const UserTradeInfos& seller : friends) {
        const UserTradeItems& items = seller.UserTradeItems;
        for (const auto& [id, surplus] : items.TradedItems) {
            const int32_t count = surplus - UnclaimedSales(seller, id);
            if (count <= 0) continue;
            const BlueprintTradingInfos offer{id, count, items.PlayerId, items.Flag, items.Name};
            // The list is searched rather than sorted, so cars stay in the order in which they
            // first turn up. A later friend replaces an earlier one only with a larger count; of
            // two who have 4 each the first stays.
            auto* known = FindIn(best, id, &BlueprintTradingInfos::m_itemId);
            if (!known) {
                best.push_back(offer);
            } else if (known->m_numberOfBP < count) {
                *known = offer;
            }
        }
    }
    return best;
}

TradingService::TradingService() { System<EventService>().AddLastingListener(*this, &TradingService::HearFriends); }

bool TradingService::IsUnlocked() const {
    const LevelMilestones& milestones = System<LevelMilestones>();
    return m_player.User.Level >= milestones.GetBlueprintTradingUnlockPlayerLevelFromMilestone();
}

// With the prices 1 and 3, category 0 costs 1, and category 1 and those above it cost 3. A
// negative category takes the first price. Without prices a trade is free.
Currency TradingService::GetPrice(int32_t category) const {
    if (Prices.empty()) return Currency::Tradetokens(0);
    const int32_t last = static_cast<int32_t>(Prices.size()) - 1;
    return Currency::Tradetokens(Prices[static_cast<size_t>(std::clamp(category, 0, last))]);
}

bool TradingService::IsOfToday() const { return m_record == m_player.RecordNumber() && m_day == Today(); }

const TradingService::Market& TradingService::Known() const {
    // It is static because callers get a reference, which must outlive the call.
    static const Market kNothing;
    return IsOfToday() ? m_market : kNothing;
}

Task<std::optional<TradingService::Offers>> TradingService::GetTradableInfosAsync(bool forceRefresh) {
    if (!forceRefresh && IsOfToday()) co_return m_market.offers;
    if (!IsUnlocked()) co_return Offers();
    // Record, date and request number are taken before the wait, so that the answer can be held
    // against the moment of asking.
    const int record = m_player.RecordNumber();
    const std::chrono::sys_days day = Today();
    const int request = ++m_requests;
    const auto friends = co_await MSCallHelper::SecureRequest(
        PlayerDataMicroserviceClient::GetFriendsUserTradeITems(m_player.User.PlayerId));
    if (!friends || record != m_player.RecordNumber()) co_return std::nullopt;
    Market market{.offers = FindBestOffers(*friends)};
    for (const UserTradeInfos& other : *friends) {
        const UserTradeItems& items = other.UserTradeItems;
        const auto& known = System<FriendsService>().FriendsList();
        const auto* team = FindIn(known, items.PlayerId, &Friend::PlayerID);
        // The market's data doesn't tell who is a VIP; that comes from the friends list. Somebody
        // who isn't on it counts as none.
        const bool isVip = team && team->HasPurchasedVipSubsciption;
        market.friends.push_back({items.PlayerId, items.Name, items.Flag, items.Photo, isVip, other.TradeStore});
    }
    // The newest answer counts.
    if (request == m_requests) {
        m_market = std::move(market);
        // The date is that of the question. An answer that comes after midnight is stored, but
        // IsOfToday is false for it, and the next call asks again.
        m_record = record;
        m_day = day;
        changed();
    }
    // Known and not the local market: a request that was overtaken returns what the newer one has
    // brought, and one from before midnight returns no offers.
    co_return Known().offers;
}

std::optional<BlueprintTradingInfos> TradingService::FindOffer(int32_t car) const {
    const Offers& offers = Known().offers;
    const auto* found = FindIn(offers, std::to_string(car), &BlueprintTradingInfos::m_itemId);
    return found ? std::optional(*found) : std::nullopt;
}

const FriendData* TradingService::FindFriend(const std::string& id) const {
    return FindIn(FriendsData(), id, &FriendData::Id);
}

int32_t TradingService::GetBlueprintsNumInFriendsTradeStore(int32_t car) const {
    return static_cast<int32_t>(std::ranges::count_if(FriendsData(), WishesFor(car)));
}

FriendData TradingService::GetOneFriendWithBlueprint(int32_t car) const {
    const auto* found = FindWhere(FriendsData(), WishesFor(car));
    return found ? *found : FriendData();
}

// The dates in TradeDays decide, not the flag DailyTradeAvailable, so setting the clock back to a
// used date brings no further trade.
bool TradingService::IsDailyTradeAvailable() const { return !m_player.Part<TradeMemory>().TradeDays.Contains(Now()); }

void TradingService::ResetDailyTrade() {
    m_player.Part<TradeMemory>().TradeDays.Remove(Now());
    m_player.RequestSaveUser();
    changed();
}

bool TradingService::IsCollected(int32_t car) const {
    const auto card = m_player.Inventory.GetItemById(car);
    const int32_t reached = HighestCategoryWithPoints(m_player.Part<RaceMemory>().LpPerCategory);
    // Friends may offer anything.
    const bool isCar = card && card->ItemType() == InventoryItem::CAR;
    // Cars up to one category above the highest with points count: with 2 reached, category 3 does
    // and 4 doesn't. A car that can be upgraded already has its blueprints and is left out.
    return isCar && card->GTcategory() <= reached + 1 && !card->IsUpgradable();
}

bool TradingService::CanTake(int32_t car) const {
    const auto card = m_player.Inventory.GetItemById(car);
    // IsCollected must come before the last condition, because it is what rules out a missing
    // card.
    return IsUnlocked() && IsDailyTradeAvailable() && IsCollected(car) && FindOffer(car) &&
           System<LeagueMilestones>().IsCarCategoryUnlocked(card->GTcategory());
}

Task<TradeAnswer> TradingService::TakeBlueprint(std::string friendId, int32_t car) {
    const int record = m_player.RecordNumber();
    // The date on which he asks counts, also when the answer comes behind midnight.
    const DateTime day = Now();
    // This only saves a needless request. Two taps in a row both get past it, since the date is
    // added after the answer.
    if (!IsDailyTradeAvailable()) co_return TradeAnswer::No;
    const auto agrees = co_await MSCallHelper::SecureRequest(
        PlayerDataMicroserviceClient::BuyTradedItem(friendId, std::to_string(car)));
    if (!agrees || record != m_player.RecordNumber()) co_return TradeAnswer::None;
    TradeMemory& memory = m_player.Part<TradeMemory>();
    // Add refuses a date that is already there, so of two answers for one date the second gives no
    // card and becomes a No. The date is touched only after a yes; a friend who has nothing left
    // doesn't use up the day.
    const bool isGiven = *agrees && memory.TradeDays.Add(day);
    if (isGiven) {
        memory.DailyTradeAvailable = false;
        m_player.GiveCard(car);
        Keep();
    }
    // The backend goes by the record that has just left.
    Forget(GetTradableInfosAsync(true));
    co_return isGiven ? TradeAnswer::Yes : TradeAnswer::No;
}

bool TradingService::CanGive(int32_t car) const {
    return SpareBlueprints::Count(car) > 0 && !System<TradeWish>().GetTradableBlueprints().empty();
}

Task<TradeAnswer> TradingService::MeetWish(std::string friendId, int32_t chosenCar) {
    const int record = m_player.RecordNumber();
    // This points into the market, which a refresh may replace during the wait. The wish is
    // therefore copied, and the pointer isn't used after that.
    const FriendData* wishing = FindFriend(friendId);
    const auto chosen = FindItem(System<TradeWish>().GetTradableBlueprints(), chosenCar);
    if (!wishing || !chosen) co_return TradeAnswer::No;
    const TradeStore wish = wishing->TradeStore;
    const Currency price = GetPrice(chosen->GTcategory());
    // Asked before the request and once more after it, because the spare or the tokens may have
    // gone in the meantime. It reads the copied wish, but the present cards and tokens.
    const auto isReady = [&] {
        return wish.status == TradeStoreStatus::ForSale && SpareBlueprints::Count(wish.cardId) > 0 &&
               System<EconomyService>().CanPay(price);
    };
    if (!isReady()) co_return TradeAnswer::No;
    const auto agrees = co_await MSCallHelper::SecureRequest(
        PlayerDataMicroserviceClient::MeetTradeWish(friendId, std::to_string(wish.cardId), std::to_string(chosenCar)));
    if (!agrees || record != m_player.RecordNumber()) co_return TradeAnswer::None;
    Forget(GetTradableInfosAsync(true));
    // Pay stands last, so tokens leave only when the friend has agreed and the spare is still
    // there. If it fails, no card has moved yet.
    if (!*agrees || !isReady() || !System<EconomyService>().Pay(price)) co_return TradeAnswer::No;
    SpareBlueprints::GiveAway(wish.cardId);
    m_player.GiveCard(chosenCar);
    Keep();
    co_return TradeAnswer::Yes;
}

void TradingService::Keep() {
    m_player.RequestSaveUser();
    System<PlayerSaver>().SaveAtOnce();
    changed();
}

} // namespace torvane
