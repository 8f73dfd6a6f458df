/*
 * Fills the popup for a race whose car the player lacks with the car's picture and name, and a
 * button that shows it in the workshop.
 */
#include "events/screens/racing/DailyRacesNoCarPopup.h"

#include "cards/items/DatabaseService.h"
#include "core/content/RacingContent.h"
#include "engine/scene/ComponentClass.h"
#include "events/screens/racing/WayToCar.h"
#include "garage/cars/CarResourcesLoader.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(DailyRacesNoCarPopup)

void DailyRacesNoCarPopup::Show(const DailyRacesNoCar& order) {
    // A car that the item database doesn't know can't be presented, so the popup closes before it
    // is filled.
    if (!System<DatabaseService>().GetItemFromInternalDB(order.car)) return System<PopupController>().ClosePopup();
    mainImage->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, order.car);
    mainText->SetKey("Documentation.NoCarSubtitle", System<RacingContent>().cars.Get(order.car).DisplayName());
    confirmButtonText->SetKey("CarShop.CarShop");
    confirmButton->SetListener(*this, [car = order.car] { ShowInWorkshop(car); });
}

} // namespace torvane
