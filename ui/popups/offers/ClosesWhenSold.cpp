/*
 * Listens for goods granted and for purchases left waiting, and goes back from the popup when the
 * news names its product and the popup is active.
 */
#include "ui/popups/offers/ClosesWhenSold.h"

#include "core/events/EventService.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

void ClosesWhenSold::OnEnabled() {
    System<EventService>().AddListener(*this, &ClosesWhenSold::HearGoods);
    System<EventService>().AddListener(*this, &ClosesWhenSold::HearWait);
}

void ClosesWhenSold::Close(const std::string& sold) const {
    if (sold == product && Object().IsActive()) System<PopupController>().GoBack();
}

} // namespace torvane
