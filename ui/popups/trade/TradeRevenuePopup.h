#pragma once
#include "ui/common/popups/PopupInfo.h"
#include "ui/popups/trade/TradeSide.h"

namespace torvane {

// A friend has answered the player's wish: what he sends, and what he takes for it.
class TradeRevenuePopup : public PopupInfo {
public:
    void Init() override;

    Ref<TradeSide> mine;
    Ref<TradeSide> other;
    DERIVED_MEMBERS(PopupInfo, mine, other)

private:
    void CollectTradeStoreRevenue();
};

} // namespace torvane
