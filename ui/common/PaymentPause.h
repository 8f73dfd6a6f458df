#pragma once
#include "engine/scene/Ref.h"
#include "player/PlayerEvents.h"
#include "shop/rules/ShopEvents.h"

namespace torvane {

// Whoever has paid sees what he has got before the next tap counts, so that a double tap buys nothing twice.
class PaymentPause : public Tracked {
public:
    PaymentPause();

private:
    void HearMoney(const OnCurrencyChanged& news);
    template <class News>
    void HearStore(const News&);
};

} // namespace torvane
