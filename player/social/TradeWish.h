#pragma once
#include "player/money/EconomyService.h"
#include "player/social/TradeMemory.h"

namespace torvane {

// The one car of which the player asks his friends for a blueprint. It is a part of his record, in which one of them
// answers when a day begins.
class TradeWish {
public:
    TradeStoreStatus Status() const { return m_player.Part<TradeMemory>().TradeStore.status; }
    // The cars that he may ask for: none without a spare to give.
    ItemList GetTradableBlueprints() const;
    // He could ask now, as soon as he has friends.
    bool CanTradeBlueprint() const;
    // Friends would see it.
    bool IsHeard() const;
    // For that car, also in place of another one.
    bool MayWishFor(const Item& car) const;

    // In place of another car only what it is dearer by.
    Currency GetPrice(const Item& car) const;

    // Takes the price, or gives back what the wished car was dearer by. False, and nothing, when it can't be asked for
    // or paid.
    bool Make(const Item& car);
    // The price comes back.
    void TakeBack();
    // What a friend has sent becomes the player's, and the friend gets his spare. None without an answer.
    std::shared_ptr<Item> Collect();

private:
    void Keep();

    UserService& m_player = System<UserService>();
    EconomyService& m_economy = System<EconomyService>();
};

} // namespace torvane
