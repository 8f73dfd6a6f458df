/*
 * Sells the store's trade token pack in two popups that differ only in the request that opens
 * them; both go through SellTokens. The button is bound by BindProduct, so the popup stays open
 * until the product is granted or its purchase waits.
 */
#include "ui/popups/offers/NotEnoughTradeTokensPopup.h"

#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"
#include "shop/rules/ProductIds.h"
#include "shop/rules/PurchaseManager.h"
#include "ui/common/popups/PopupController.h"
#include "ui/popups/offers/OfferConfirm.h"

namespace torvane {

COMPONENT(NotEnoughTradeTokensPopup)
COMPONENT(NotEnoughTokensRacePopup)

namespace {

void SellTokens(PopupInfo& popup, const Currency& missing) {
    const Product* product = System<PurchaseManager>().GetProduct(ProductIds::kTradeTokens);
    // A product without payouts counts as missing too, since the text below needs the number of
    // tokens in the pack.
    if (!product || product->payouts.empty()) {
        Log::Error("NotEnoughTradeTokensPopup error: Can't find trade tokens pack with id " +
                   std::string(ProductIds::kTradeTokens) + ". Closing popup.");
        return System<PopupController>().ClosePopup();
    }
    // Two numbers go into the text: what he lacks, then what the pack's first payout gives.
    popup.mainText->SetKey("Popup.NotEnoughTradeTokensBuyable.Text", missing.Value,
                           static_cast<int32_t>(product->payouts.front().quantity));
    popup.confirmButtonText->SetText(product->PriceText());
    BindProduct(*popup.confirmButton, product->id);
}

} // namespace

void NotEnoughTradeTokensPopup::Show(const NotEnoughTradeTokens& need) { SellTokens(*this, need.missing); }

void NotEnoughTokensRacePopup::Show(const NotEnoughTokensRace& need) { SellTokens(*this, need.missing); }

} // namespace torvane
