#pragma once
#include "engine/scene/Component.h"
#include "player/PlayerEvents.h"
#include "shop/rules/ShopEvents.h"

namespace torvane {

// A popup that sells one of the store's products stays open until the player has paid for it: he may think twice at the
// store's own question.
class ClosesWhenSold : public Component {
public:
    void OnEnabled() override;

    std::string product;

private:
    void HearGoods(const OnProductGranted& news) { Close(news.id); }
    void HearWait(const OnPurchaseWaits& news) { Close(news.id); }
    void Close(const std::string& sold) const;
};

} // namespace torvane
