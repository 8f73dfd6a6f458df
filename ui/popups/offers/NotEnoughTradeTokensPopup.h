#pragma once
#include "shop/rules/OfferPopups.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// Sells trade tokens to whoever has none left.
class NotEnoughTradeTokensPopup : public PopupFor<NotEnoughTradeTokens> {
public:
    void Show(const NotEnoughTradeTokens& need) override;
    DERIVED_MEMBERS(PopupInfo)
};

// The same before a race that costs one.
class NotEnoughTokensRacePopup : public PopupFor<NotEnoughTokensRace> {
public:
    void Show(const NotEnoughTokensRace& need) override;
    DERIVED_MEMBERS(PopupInfo)
};

} // namespace torvane
