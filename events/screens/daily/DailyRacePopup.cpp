/*
 * Fits the explanation's button to its order: it closes the popup, and may then lead to the races.
 */
#include "events/screens/daily/DailyRacePopup.h"

#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "events/rules/EventRequests.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(DailyRacePopup)

void DailyRacePopup::Show(const DailyRaceExplanation& order) {
    confirmButtonText->SetKey(order.leadsThere ? "DailyRace.Go" : "Generic.GotIt");
    // The flag is copied, since `order` is a reference that may be gone when the tap comes.
    confirmButton->SetListener(*this, [leadsThere = order.leadsThere] {
        System<PopupController>().ClosePopup();
        if (leadsThere) EventService::Raise(OnTodayWanted{});
    });
}

} // namespace torvane
