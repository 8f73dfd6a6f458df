/*
 * Fills a purchase popup from an offer and hands the agreed price on to AcceptOffer. The sale is
 * worked out at each showing, and a livery that credits can't buy closes the popup before anything
 * is filled in.
 */
#include "garage/screens/liveries/LiveryPopup.h"

#include "cards/items/DatabaseService.h"
#include "core/kinds/LiveryId.h"
#include "engine/base/LetterCase.h"
#include "engine/scene/ComponentClass.h"
#include "garage/rules/LiverySale.h"
#include "garage/screens/liveries/LiveryDeal.h"
#include "player/time/TimeService.h"
#include "ui/common/PriceText.h"
#include "ui/common/popups/CloseAtEnd.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/PopupScheduler.h"

namespace torvane {

COMPONENT(LiveryPopup)

void LiveryPopup::Show(const LiveryOffer& offer) {
    const LiverySale sale(offer.liveryId);
    if (!sale.IsForCredits()) return System<PopupController>().ClosePopup();
    const auto car = System<DatabaseService>().GetItemFromDB(CarOfLivery(offer.liveryId));
    view->Show(offer.liveryId);
    title->SetKey("ValidationPopup.PurchaseLivery", ToUpperCase(car->DisplayName()));
    SetPromise(*mainText, offer.liveryId);
    CloseAtEnd(*liveryPurchasetimer, System<TimeService>().NextDailyReset);
    SetPrice(*confirmButtonText, sale.price);
    // Captured by copy, since the listener runs after this call has ended. The price is the one
    // that was displayed, so AcceptOffer can tell whether it has changed since.
    confirmButton->SetListener(*this, [=] { AcceptOffer(offer.liveryId, sale.price); });
    System<PopupScheduler>().SetPopupDate(LiveryOffer::kLayout);
}

} // namespace torvane
