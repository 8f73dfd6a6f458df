/*
 * Shows a friend's wished-for car in his row, but only while his wish is open and the player can
 * give that card. A tap raises the trade event for the friend shown last.
 */
#include "social/screens/FriendWish.h"

#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "player/social/TradingService.h"
#include "social/rules/SocialRequests.h"

namespace torvane {

COMPONENT(FriendWish, "Button")

void FriendWish::OnCreated() {
    Object().Get<Button>()->AddListener(*this,
                                        [this] { EventService::Raise(OnTradeStoreWanted{.friendId = m_friend}); });
}

void FriendWish::Show(const std::string& friendId) {
    m_friend = friendId;
    const FriendData* wishing = System<TradingService>().FindFriend(friendId);
    // The pointer is tested first, as the rest of the condition and the picture below read through
    // it.
    const bool canGive = wishing && wishing->TradeStore.status == TradeStoreStatus::ForSale &&
                         System<TradingService>().CanGive(wishing->TradeStore.cardId);
    Object().SetActive(canGive);
    if (canGive)
        car->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, wishing->TradeStore.cardId);
}

} // namespace torvane
