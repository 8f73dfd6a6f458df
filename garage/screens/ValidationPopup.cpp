/*
 * Asks the player to confirm a livery's price in credits. Accepting hands the order on to
 * AcceptOffer, and declining leaves the popup.
 */
#include "garage/screens/ValidationPopup.h"

#include "engine/base/LetterCase.h"
#include "engine/scene/ComponentClass.h"
#include "garage/rules/GarageManager.h"
#include "garage/rules/LiverySale.h"
#include "garage/screens/LiveryDeal.h"
#include "ui/common/PriceText.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(ValidationPopup)

void ValidationPopup::Show(const LiveryValidation& order) {
    const LiverySale sale(order.liveryId);
    // Closes before anything is filled in, so a livery that isn't sold for credits never gets a
    // confirm button from this order.
    if (!sale.IsForCredits()) return System<PopupController>().ClosePopup();
    const int32_t carId = LiveryPrices::CarOf(order.liveryId);
    const auto car = System<DatabaseService>().GetItemFromDB(carId);
    view->Show(order.liveryId);
    title->SetText(ToUpperCase(car->DisplayName()));
    // A car bought in the same order counts as owned already.
    const bool isForNow = order.withCar || System<GarageManager>().IsPurchased(carId);
    mainText->SetKey(isForNow ? "ValidationPopup.PurchaseLivery" : "ValidationPopup.PurchaseLiveryCarNotOwned",
                     car->DisplayName());
    SetPrice(*confirmButtonText, sale.price);
    // The values are captured by copy, because the tap comes long after Show has returned and
    // `sale` is gone.
    confirmButton->SetListener(*this, [=] { AcceptOffer(order.liveryId, sale.price, order.withCar); });
    declineButton->SetListener(*this, [] { System<PopupController>().ExitPopup(); });
}

} // namespace torvane
