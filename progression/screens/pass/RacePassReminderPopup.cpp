/*
 * Fills the pass reminder with the season's badge and dates, then puts the offer on sale at its
 * price, or leaves a disabled button that says it is not available when the sale has none.
 */
#include "progression/screens/pass/RacePassReminderPopup.h"

#include "core/content/Season.h"
#include "engine/scene/ComponentClass.h"
#include "player/time/TimeService.h"

namespace torvane {

COMPONENT(RacePassReminderPopup)

void RacePassReminderPopup::Show(const PassSale& sale) {
    const Season& season = System<Season>();
    neckBadge->picture = System<Resources>().Find<Picture>(season.neckBadgePicture);
    timedOfferText->SetText(System<TimeService>().GetEventDates(season.startDate, season.endDate));
    const Product* offer = sale.Offer();
    confirmButton->isInteractable = offer != nullptr;
    if (!offer) return confirmButtonText->SetKey("Generic.NotAvailable");
    confirmButtonText->SetText(offer->PriceText());
    Sell(*offer);
}

} // namespace torvane
