/*
 * Asks for a yes or no to a price in credits. An order whose livery isn't sold for credits closes
 * the popup at once; otherwise yes leads to AcceptOffer and no leaves the popup.
 */
#include "garage/screens/liveries/ValidationPopup.h"

#include "cards/items/DatabaseService.h"
#include "core/kinds/LiveryId.h"
#include "engine/base/LetterCase.h"
#include "engine/scene/ComponentClass.h"
#include "garage/rules/LiverySale.h"
#include "garage/screens/liveries/LiveryDeal.h"
#include "ui/common/PriceText.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(ValidationPopup)

void ValidationPopup::Show(const LiveryValidation& order) {
    const LiverySale sale(order.liveryId);
    if (!sale.IsForCredits()) return System<PopupController>().ClosePopup();
    const auto car = System<DatabaseService>().GetItemFromDB(CarOfLivery(order.liveryId));
    view->Show(order.liveryId);
    title->SetText(ToUpperCase(car->DisplayName()));
    SetPromise(*mainText, order.liveryId, order.withCar);
    SetPrice(*confirmButtonText, sale.price);
    // The order and the price seen are copied, so they outlive this call, and `withCar` goes along
    // to make the purchase match the promise in the text.
    confirmButton->SetListener(*this, [=] { AcceptOffer(order.liveryId, sale.price, order.withCar); });
    declineButton->SetListener(*this, [] { System<PopupController>().ExitPopup(); });
}

} // namespace torvane
