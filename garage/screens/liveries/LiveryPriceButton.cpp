/*
 * Decides what the player can do about one livery, and shows either a button for it or `instead`.
 * Show keeps the livery for later presses and picks between selling and confirming; Buy then
 * applies the livery or passes it on to OfferLivery.
 */
#include "garage/screens/liveries/LiveryPriceButton.h"

#include "core/kinds/LiveryId.h"
#include "engine/scene/ComponentClass.h"
#include "garage/rules/GarageManager.h"
#include "garage/rules/StoreGoods.h"
#include "garage/screens/liveries/LiveryDeal.h"
#include "shop/rules/OfferPopups.h"
#include "ui/common/PriceText.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(LiveryPriceButton)

void LiveryPriceButton::Show(int32_t liveryId, bool withCar) {
    const LiverySale sale(liveryId);
    m_liveryId = liveryId;
    m_isWithCar = withCar;
    // Selling needs a livery that can't be worn yet and confirming needs one that can, so the two
    // never hold together and at most one of them sets the button's text.
    const bool isSold = !sale.canBeWorn && sale.way != LiverySale::Way::None;
    const bool isToConfirm = IsToConfirm(sale);
    buyButton->Object().SetActive(isSold || isToConfirm);
    instead->SetActive(!isSold && !isToConfirm);
    vipButton->SetActive(isSold && PopupController::HasLayout(VipSubscription::kLayout));
    if (isToConfirm) buyText->SetKey("Generic.CONFIRM");
    if (isSold) ShowPrice(sale);
}

// Holds for a livery that may be worn without being owned, and only while the car wears another
// one.
bool LiveryPriceButton::IsToConfirm(const LiverySale& sale) const {
    const int32_t worn = System<GarageManager>().LiveryOf(CarOfLivery(m_liveryId));
    return asksMembers && sale.canBeWorn && !sale.isOwned && worn != m_liveryId;
}

void LiveryPriceButton::ShowPrice(const LiverySale& sale) {
    if (sale.way == LiverySale::Way::RacePass) return buyText->SetKey("RacePass.UnlockInRacePass");
    if (sale.IsForCredits()) return SetPrice(*buyText, sale.price);
    buyText->SetText(FindGoods(LiveriesInStore(), m_liveryId)->product.PriceText());
}

void LiveryPriceButton::Buy() {
    // Judged anew at the press, as the sale or the worn livery may have changed since Show.
    if (!IsToConfirm(LiverySale(m_liveryId))) return OfferLivery(m_liveryId, m_isWithCar);
    System<GarageManager>().ApplyLivery(CarOfLivery(m_liveryId), m_liveryId);
    // What is worn decides whether there is anything to confirm, so the button is worked out
    // again.
    Show(m_liveryId);
}

void LiveryPriceButton::BecomeVip() { System<PopupController>().Open(VipSubscription{}); }

} // namespace torvane
