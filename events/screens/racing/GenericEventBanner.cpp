/*
 * Puts the main racing event on a banner with its picture, title and end date, and leads to its
 * race on a press.
 */
#include "events/screens/racing/GenericEventBanner.h"

#include "engine/scene/ComponentClass.h"
#include "events/looks/EventPictures.h"
#include "events/rules/RacingEventService.h"
#include "ui/common/home/TopPanelController.h"

namespace torvane {

COMPONENT(GenericEventBanner)

bool GenericEventBanner::IsAvailable() const {
    return RacingEventService::AreOpen() && System<RacingEventService>().GetMainEvent();
}

void GenericEventBanner::InitDisplayAndListeners() {
    const auto event = System<RacingEventService>().GetMainEvent();
    // The event is used unchecked, so this may run only while IsAvailable holds.
    offerImage->picture = EventTilePicture(*event);
    title->Show(*event);
    timer->SetEndDate(event->EndDate);
    button->AddListener(*this, [] { System<TopPanelController>().GoToEventRace(); });
}

} // namespace torvane
