#pragma once
#include "player/PlayerEvents.h"
#include "shop/rules/OfferPopups.h"
#include "shop/screens/ShopItemController.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// Tells what is missing and sells the packs that cover it. It goes with the first purchase: what he lacks then is
// another amount.
class NotEnoughCurrencyPopup : public PopupFor<NotEnoughCurrency> {
public:
    void Show(const NotEnoughCurrency& need) override;
    void OnEnabled() override;

    Ref<SceneObject> packs;
    std::vector<Ref<ShopItemController>> shopButtons;
    DERIVED_MEMBERS(PopupInfo, packs, shopButtons)

private:
    Task<> ShowPacks(Currency missing);
    void HearMoney(const OnCurrencyChanged& news);

    Currency::Type m_missing = Currency::Type::Cash;
};

} // namespace torvane
