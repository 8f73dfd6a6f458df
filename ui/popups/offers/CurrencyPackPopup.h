#pragma once
#include "shop/rules/ShopPopups.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// Asks once more before cash, credits or tokens are paid with other money.
class CurrencyPackPopup : public PopupFor<CurrencyPack> {
public:
    void Show(const CurrencyPack& shown) override;
    DERIVED_MEMBERS(PopupInfo)
};

} // namespace torvane
