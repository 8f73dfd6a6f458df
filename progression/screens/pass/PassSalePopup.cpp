/*
 * Checks for the pass before a derived popup fills itself through Show, and closes the popup when
 * the pass becomes active meanwhile.
 */
#include "progression/screens/pass/PassSalePopup.h"

#include "core/events/EventService.h"
#include "player/record/UserService.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {
namespace {

bool HasPass() { return System<UserService>().User.IsRacePassActive(); }

} // namespace

void PassSalePopup::OnCreated() { System<EventService>().AddListener(*this, &PassSalePopup::HearChange); }

void PassSalePopup::Init() {
    // It may have been bought while this waited for its turn.
    if (HasPass()) return System<PopupController>().ClosePopup();
    Show(PassSale());
}

void PassSalePopup::HearChange(const OnRacePassChanged&) {
    // The listener is there from creation on, and ClosePopup names no popup, so one that isn't
    // active must not call it.
    if (IsActive() && HasPass()) System<PopupController>().ClosePopup();
}

void PassSalePopup::Sell(const Product& product) {
    confirmButton->SetListener(*this, [id = product.id] { System<PurchaseManager>().InitiatePurchase(id); });
}

} // namespace torvane
