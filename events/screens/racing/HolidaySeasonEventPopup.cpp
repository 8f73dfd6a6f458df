/*
 * Presents the main event if RacingEventSpecialSO has a look for it, with scenery, name, text,
 * dates and milestones, and closes itself otherwise.
 */
#include "events/screens/racing/HolidaySeasonEventPopup.h"

#include "engine/scene/ComponentClass.h"
#include "events/looks/EventPictures.h"
#include "events/rules/EventLooks.h"
#include "events/rules/EventWelcome.h"
#include "events/rules/RacingEventService.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(HolidaySeasonEventPopup)

void HolidaySeasonEventPopup::Show(const HolidaySeasonEvent& order) {
    m_canClose = order.canClose;
    confirmButton->Object().SetActive(!order.canClose);
    confirmButton->SetListener(*this, [] { System<PopupController>().ExitPopup(); });
    const auto event = System<RacingEventService>().GetMainEvent();
    // No event and an event without a look of its own both give null here.
    const auto* look = event ? System<RacingEventSpecialSO>().Find(event->Name) : nullptr;
    // It may have ended while this waited for its turn.
    if (!look) return System<PopupController>().ClosePopup();
    mainImage->picture = EventScenery(*event);
    ShowEventName(*event, *eventName);
    mainText->SetKey(look->LocalizedKeyPopup);
    timerLabel->SetText(EventDates(*event));
    milestones->Show(*event);
    // Comes last, so a popup that closes early registers nobody.
    RacingEvents::RegisterPlayer();
}

} // namespace torvane
