#pragma once
#include "engine/scene/Ref.h"
#include "player/PlayerEvents.h"
#include "shop/rules/ShopEvents.h"

namespace torvane {

// Tells the player what the shop has for him: leads him to what he has paid for, and lights the shop's tab for gifts
// and new packs. It hears of them wherever he is.
class ShopNews : public Tracked {
public:
    ShopNews();

private:
    void HearGoods(const OnProductGranted& news);
    void HearWait(const OnPurchaseWaits& news);
    void HearGift(const OnVideoGiftAvailable& news);
    void HearDivision(const OnDivisionPassed& news);
};

} // namespace torvane
