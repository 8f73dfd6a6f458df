/*
 * Keeps the player's one wish in his TradeMemory and moves tokens and cards along with it. Make
 * turns it to ForSale, TakeBack empties it again, and Collect empties it once something outside
 * this class has set it to Sold. A change of the wish ends in Keep, so that the wish and what was
 * paid for it are saved together.
 */
#include "player/social/TradeWish.h"

#include "player/progress/LeagueMilestones.h"
#include "player/saving/PlayerSaver.h"
#include "player/social/SpareBlueprints.h"
#include "player/social/TradeMemory.h"
#include "player/social/TradingService.h"

namespace torvane {

ItemList TradeWish::GetTradableBlueprints() const {
    const int32_t category = System<LeagueMilestones>().GetMaxCarCategory();
    return m_player.Inventory.GetTradableBlueprints(category, System<DatabaseService>());
}

bool TradeWish::CanTradeBlueprint() const {
    return Status() == TradeStoreStatus::Empty && System<TradingService>().IsUnlocked() &&
           !GetTradableBlueprints().empty();
}

bool TradeWish::IsHeard() const {
    return System<TradingService>().IsUnlocked() && !System<FriendsService>().FriendsList().empty();
}

bool TradeWish::MayWishFor(const Item& car) const {
    return Status() != TradeStoreStatus::Sold && IsHeard() && FindItem(GetTradableBlueprints(), car.Id());
}

Currency TradeWish::GetPrice(const Item& car) const {
    const int32_t price = System<TradingService>().GetPrice(car.GTcategory()).Value;
    // An empty wish has the price 0, so the full price is due. From 1 to 3 tokens it is 2, from 3
    // to 1 nothing.
    return Currency::Tradetokens(std::max(0, price - m_player.Part<TradeMemory>().TradeStore.price));
}

bool TradeWish::Make(const Item& car) {
    // Pay comes last, so a car that is refused costs nothing.
    if (!MayWishFor(car) || !m_economy.Pay(GetPrice(car))) return false;
    const int32_t price = System<TradingService>().GetPrice(car.GTcategory()).Value;
    const TradeStore before = std::exchange(m_player.Part<TradeMemory>().TradeStore,
                                            {.status = TradeStoreStatus::ForSale, .cardId = car.Id(), .price = price});
    m_economy.GiveBack(Currency::Tradetokens(before.price - price));
    Keep();
    return true;
}

void TradeWish::TakeBack() {
    if (Status() != TradeStoreStatus::ForSale) return;
    // What was paid then comes back, even if the prices have changed since. The store is empty
    // before that, so a second call ends at the status.
    const TradeStore wish = std::exchange(m_player.Part<TradeMemory>().TradeStore, {});
    m_economy.GiveBack(Currency::Tradetokens(wish.price));
    Keep();
}

std::shared_ptr<Item> TradeWish::Collect() {
    if (Status() != TradeStoreStatus::Sold) return nullptr;
    const TradeStore wish = std::exchange(m_player.Part<TradeMemory>().TradeStore, {});
    SpareBlueprints::GiveAway(wish.buyerCardId);
    const auto card = m_player.GiveCard(wish.cardId);
    Keep();
    return card;
}

void TradeWish::Keep() {
    m_player.RequestSaveUser();
    System<PlayerSaver>().SaveAtOnce();
    System<TradingService>().changed();
}

} // namespace torvane
