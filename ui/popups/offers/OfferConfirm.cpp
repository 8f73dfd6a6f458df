/*
 * Puts a price and a purchase on a popup's button. Store products start through the
 * PurchaseManager and leave the closing to ClosesWhenSold; other offers close the popup and are
 * bought through OfferTap.
 */
#include "ui/popups/offers/OfferConfirm.h"

#include "shop/rules/PurchaseManager.h"
#include "shop/screens/OfferTap.h"
#include "ui/common/PriceText.h"
#include "ui/common/popups/PopupController.h"
#include "ui/popups/offers/ClosesWhenSold.h"

namespace torvane {

void ShowPrice(PopupInfo& popup, const ShopItemData& offer) {
    const Product* product = offer.IsIAP() ? System<PurchaseManager>().GetProduct(offer.IapItemId()) : nullptr;
    if (product) return popup.confirmButtonText->SetText(product->PriceText());
    // A store offer whose product isn't found ends up here as well.
    SetPrice(*popup.confirmButtonText, OfferSales::PriceOf(offer));
}

void BindPurchase(PopupInfo& popup, const ShopItemData& offer) {
    ShowPrice(popup, offer);
    if (offer.IsIAP()) return BindProduct(*popup.confirmButton, offer.IapItemId());
    popup.confirmButton->SetListener(popup, [offer] {
        // Checked before going back, so that the popup stays if he can't pay.
        if (!OfferTap::CanPay(offer)) return;
        System<PopupController>().GoBack();
        Forget(OfferTap::Buy(offer));
    });
}

void BindProduct(Button& button, const std::string& product) {
    SceneObject& object = button.Object();
    // The component is reused, so a button bound again listens for the new product alone.
    auto* known = object.Get<ClosesWhenSold>();
    (known ? *known : object.Add<ClosesWhenSold>()).product = product;
    button.SetListener(button, [product] { System<PurchaseManager>().InitiatePurchase(product); });
}

} // namespace torvane
