#include "player/social/TradeWish.h"

#include "player/progress/LeagueMilestones.h"
#include "player/saving/PlayerSaver.h"
#include "player/social/SpareBlueprints.h"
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

bool TradeWish::MayWishFor(const Item& car) const {
    return Status() != TradeStoreStatus::Sold && System<TradingService>().IsUnlocked() &&
           FindItem(GetTradableBlueprints(), car.Id());
}

bool TradeWish::Make(const Item& car) {
    TradeStore& wish = m_player.User.TradeStore;
    if (!MayWishFor(car)) return false;
    if (wish.status == TradeStoreStatus::Empty) {
        const Currency price = System<TradingService>().GetPrice(car.GTcategory());
        if (!m_economy.Pay(price)) return false;
        wish = {.status = TradeStoreStatus::ForSale, .price = price.Value};
    }
    wish.cardId = car.Id();
    Keep();
    return true;
}

void TradeWish::TakeBack() {
    if (Status() != TradeStoreStatus::ForSale) return;
    const TradeStore wish = std::exchange(m_player.User.TradeStore, {});
    m_economy.GiveBack(Currency::Tradetokens(wish.price));
    Keep();
}

std::shared_ptr<Item> TradeWish::Collect() {
    if (Status() != TradeStoreStatus::Sold) return nullptr;
    const TradeStore wish = std::exchange(m_player.User.TradeStore, {});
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
