/*
 * Chooses how an offer's price is written and switches the plate between a single text and an old
 * price beside a new one. Show sorts offers in a fixed order: store purchase, car, free, then
 * money of the game. ShowReduced and ShowFree both begin with ShowText, which brings back the
 * first colours and layout, so a reused plate keeps nothing of its last offer. Highlight has to
 * come after Show, which would undo its colours.
 */
#include "shop/screens/OfferPrice.h"

#include "core/locale/AmountText.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"
#include "shop/purchases/OfferSales.h"
#include "shop/rules/PurchaseManager.h"
#include "ui/common/PriceText.h"

namespace torvane {

COMPONENT(OfferPrice)

using LocalizationHelpers::Localize;

namespace {

std::string PriceInStore(const std::string& id) {
    const Product* product = System<PurchaseManager>().GetProduct(id);
    return product ? product->PriceText() : "";
}

} // namespace

// Keeps the colours from the scene before anything changes them; ShowText depends on them.
void OfferPrice::OnCreated() {
    m_face = Object().Get<Image>();
    m_faceColor = m_face->color;
    m_textColor = cost->color;
}

void OfferPrice::ShowText(std::string text) {
    m_face->color = m_faceColor;
    cost->color = m_textColor;
    cost->SetText(std::move(text));
    cost->Object().SetActive(true);
    reduced->SetActive(false);
}

void OfferPrice::ShowReduced(std::string before, std::string now) {
    // Called for its reset of the colours; the single text is hidden again below.
    ShowText("");
    originalCost->SetText("<s>" + before + "</s>");
    discountCost->SetText(std::move(now));
    cost->Object().SetActive(false);
    reduced->SetActive(true);
}

void OfferPrice::Show(const ShopItemData& offer) {
    if (offer.IsIAP()) {
        const std::string now = PriceInStore(offer.IapItemId());
        // An offer sold under another id than its product's counts as reduced, and the product's
        // own price is struck out. If the store has no such product, that price is empty and the
        // current one stands alone.
        const bool isReduced = offer.IapItemId() != offer.ProductId();
        const std::string before = isReduced ? PriceInStore(offer.ProductId()) : "";
        return before.empty() ? ShowText(now) : ShowReduced(before, now);
    }
    // What a car costs goes by what the player has of it: its popup tells.
    const bool isCar = offer.Offer == OfferType::CAROFFER || offer.Offer == OfferType::SEASONCAR;
    if (isCar) return ShowText(Localize("Generic.GetItNow"));
    const Currency price = OfferSales::PriceOf(offer);
    if (price.Value <= 0) return ShowFree(offer);
    offer.Discount > 0
        ? ShowReduced(LocalizationHelpers::GetNumberFormated(int64_t{offer.OriginalPrice().Value}), AmountText(price))
        : ShowText(AmountText(price));
}

void OfferPrice::Highlight(const ShopItemData& offer) {
    // A reduced offer keeps its look, as the single text that is coloured below is hidden then.
    if (reduced->IsSelfActive()) return;
    m_face->color = freeColor;
    cost->color = textOnFree;
    if (!offer.IsIAP()) SetPrice(*cost, OfferSales::PriceOf(offer));
}

void OfferPrice::ShowFree(const ShopItemData& offer) {
    const bool isForVip = offer.ItemId == ShopItemData::kVipGift;
    ShowText("");
    m_face->color = isForVip ? vipColor : freeColor;
    cost->color = textOnFree;
    if (offer.ItemId == ShopItemData::kVideoGift) {
        cost->SetText("<sprite name=PLAY color=#" + textOnFree.ToHex() + "> " + Localize("Ad.WatchAdShort"));
    } else {
        cost->SetText(Localize(isForVip ? "Vip.FreeForVIP" : "Shop.Free"));
    }
}

} // namespace torvane
