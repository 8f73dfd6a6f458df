/*
 * Fills one popup in two ways: as an explanation with a plain OK, or as an offer of the weekly
 * subscription at its store price. The quit button is wired once at creation, while Show runs for
 * each request and gives the confirm button a closing listener before either way fills in the
 * texts.
 */
#include "ui/popups/offers/VipSubscriptionPopup.h"

#include "engine/scene/ComponentClass.h"
#include "shop/rules/ProductIds.h"
#include "shop/rules/PurchaseManager.h"
#include "ui/common/popups/PopupController.h"
#include "ui/popups/offers/OfferConfirm.h"

namespace torvane {

COMPONENT(VipSubscriptionPopup)

void VipSubscriptionPopup::OnCreated() {
    quitButton->AddListener(*this, [] { System<PopupController>().ClosePopup(); });
}

void VipSubscriptionPopup::Show(const VipSubscription& shown) {
    confirmButton->SetListener(*this, [] { System<PopupController>().ClosePopup(); });
    shown.isExplanation ? Explain() : Sell();
}

void VipSubscriptionPopup::Explain() {
    title->SetKey("Vip.Title");
    mainText->SetKey("Vip.VipAdvantagesDescription");
    confirmButtonText->SetKey("Generic.OK");
    freeTrial->Object().SetActive(false);
}

void VipSubscriptionPopup::Sell() {
    title->SetKey("Vip.PromoPopupTitle");
    mainText->SetKey("Vip.PromoPopupDescription");
    const Product* product = System<PurchaseManager>().GetProduct(ProductIds::kVipWeekly);
    // Without a product there is no price to show and nothing to buy: the trial label hides and
    // the button can't be pressed.
    freeTrial->Object().SetActive(product != nullptr);
    confirmButton->isInteractable = product != nullptr;
    if (!product) {
        confirmButtonText->SetKey("Generic.NotAvailable");
    } else if (System<UserService>().User.IsVipSubscriptionActive()) {
        confirmButtonText->SetKey("Generic.OK");
    } else {
        confirmButtonText->SetKey("Vip.SubscribeButtonWeekly", product->PriceText());
        BindProduct(*confirmButton, ProductIds::kVipWeekly);
    }
}

} // namespace torvane
