/*
 * Switches a title between an event's name and the car of a daily event, then fills in the part
 * that is shown.
 */
#include "events/looks/EventTitle.h"

#include "core/content/RacingContent.h"
#include "engine/base/LetterCase.h"
#include "engine/scene/ComponentClass.h"
#include "events/looks/EventPictures.h"
#include "events/rules/EntryConditions.h"
#include "garage/cars/CarResourcesLoader.h"

namespace torvane {

COMPONENT(EventTitle)

void EventTitle::Show(const RacingEvents::RacingEvent& event) {
    const bool isDaily = event.kind == RacingEvents::RacingEvent::Kind::Daily;
    eventName->Object().SetActive(!isDaily);
    dailyTitle->SetActive(isDaily);
    if (!isDaily) ShowEventName(event, *eventName);
    const auto car = isDaily ? RacingEvents::FindRequiredCar(event) : nullptr;
    // A daily event without a required car also ends here, and the car's label and pictures keep
    // what they had.
    if (!car) return;
    carName->SetText(ToUpperCase(System<RacingContent>().cars.Get(car->Id()).DisplayName()));
    // Logo and picture may be left out of a layout; the other three references are used unchecked.
    if (carLogo) carLogo->picture = CarResourcesLoader::GetLogo(car->Id());
    if (carPicture) carPicture->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, car->Id());
}

} // namespace torvane
