#pragma once
#include "player/social/TradingService.h"
#include "social/rules/FriendPopups.h"
#include "ui/common/popups/PopupRequest.h"
#include "ui/popups/trade/TradeSide.h"

namespace torvane {

// Gives a friend the spare that he wishes for, and takes a blueprint in return.
class TradeRequestPopup : public PopupFor<TradeRequest> {
public:
    void Show(const TradeRequest& order) override;

    Ref<TradeSide> mine;
    Ref<TradeSide> other;
    DERIVED_MEMBERS(PopupInfo, mine, other)

private:
    void Refuse();
    Task<> BuyBlueprint(TradeRequest order);

    int m_showing = 0;
};

} // namespace torvane
