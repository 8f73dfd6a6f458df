/*
 * Fills a popup for one pack of currency with the picture, name and amount of the offer, then
 * leaves the price and the button to BindPurchase.
 */
#include "ui/popups/offers/CurrencyPackPopup.h"

#include "core/locale/AmountText.h"
#include "engine/base/EnumNames.h"
#include "engine/scene/ComponentClass.h"
#include "ui/common/SpritePackerService.h"
#include "ui/common/popups/PopupController.h"
#include "ui/popups/offers/OfferConfirm.h"

namespace torvane {

COMPONENT(CurrencyPackPopup)

void CurrencyPackPopup::Show(const CurrencyPack& shown) {
    // Opened by its name alone it has nothing to sell.
    if (shown.offer.ItemId.empty()) return System<PopupController>().ClosePopup();
    const ShopItemData& offer = shown.offer;
    mainImage->picture = SpritePackerService::GetSprite(offer.SpriteId);
    title->SetKey("Shop." + offer.Name);
    // The offer's type also names the currency, so the names of both have to agree.
    mainText->SetText(AmountText(Currency(offer.Amount, EnumName(offer.Offer))));
    BindPurchase(*this, offer);
}

} // namespace torvane
