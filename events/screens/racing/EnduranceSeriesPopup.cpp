/*
 * Explains racing events and adds the milestones of the running one where there is one to show.
 * Show settles how the popup may be closed and picks the event, then ShowTexts chooses between the
 * words for a daily event and the common ones. Having no event is a normal case: the common texts
 * are shown and the milestones hidden.
 */
#include "events/screens/racing/EnduranceSeriesPopup.h"

#include "core/content/RacingContent.h"
#include "engine/scene/ComponentClass.h"
#include "events/looks/EventPictures.h"
#include "events/rules/EntryConditions.h"
#include "events/rules/RacingEventService.h"
#include "garage/cars/CarResourcesLoader.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(EnduranceSeriesPopup)

void EnduranceSeriesPopup::Show(const EnduranceSeries& order) {
    m_canClose = order.canClose;
    // A popup that CanClose holds open needs this button as its way out.
    confirmButton->Object().SetActive(!order.canClose);
    confirmButton->SetListener(*this, [] { System<PopupController>().ExitPopup(); });
    auto event = System<RacingEventService>().GetMainEvent();
    // That one explains itself at the first visit.
    if (event && event->kind == RacingEvents::RacingEvent::Kind::Special) event = nullptr;
    ShowTexts(event.get());
    milestones->Object().SetActive(event != nullptr);
    if (!event) return;
    milestones->Show(*event);
    mainImage->picture = EventScenery(*event);
}

void EnduranceSeriesPopup::ShowTexts(const RacingEvents::RacingEvent* event) {
    const bool isDaily = event && event->kind == RacingEvents::RacingEvent::Kind::Daily;
    kind->SetKey(isDaily ? "48hEnduranceSeriesPopup.DailyKind" : "48hEnduranceSeriesPopup.Kind");
    title->SetKey(isDaily ? "48hEnduranceSeriesPopup.DailyTitle" : "48hEnduranceSeriesPopup.Title");
    // Only a daily event is asked for its car. That also covers a null event, for which isDaily is
    // false.
    const auto required = isDaily ? FindRequiredCar(*event) : nullptr;
    car->Object().SetActive(required != nullptr);
    if (!required) return races->SetKey("48hEnduranceSeriesPopup.Races");
    car->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, required->Id());
    carLogo->picture = CarResourcesLoader::GetLogo(required->Id());
    races->SetKey("48hEnduranceSeriesPopup.DailyRaces", System<RacingContent>().cars.Get(required->Id()).DisplayName());
}

} // namespace torvane
