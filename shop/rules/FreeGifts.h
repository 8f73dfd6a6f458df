#pragma once
#include "player/record/UserService.h"
#include "shop/rules/ShopItemData.h"
#include "shop/rules/ShopMemory.h"

namespace torvane {

// What the shop gives away: a gift of the day for everybody, one for subscribers, and one for an advert every few
// hours.
class FreeGifts {
public:
    bool IsWaiting() const;
    // Until when there is no other one for an advert. None when there is one.
    std::optional<DateTime> VideoLock() const;
    // Raises OnVideoGiftAvailable then. Each load of the player has to ask for it anew.
    void AnnounceVideo() const;
    // He has bought that; the first gift of the day opens the way to the one for an advert.
    void NoteSale(const ShopItemData& offer);

private:
    const UserService& m_player = System<UserService>();
    ShopMemory& m_memory = System<UserService>().Part<ShopMemory>();
};

} // namespace torvane
