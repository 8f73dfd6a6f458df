/*
 * Pictures a random choice of cars from the wanted category and lets the button lead to the first.
 */
#include "events/screens/racing/NoHypercarPopup.h"

#include "cards/items/DatabaseService.h"
#include "engine/scene/ComponentClass.h"
#include "events/screens/racing/WayToCar.h"
#include "garage/cars/CarResourcesLoader.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(NoHypercarPopup)

void NoHypercarPopup::Show(const NoHypercar& order) {
    ItemList all = System<DatabaseService>().GetAllActiveItemsByType(InventoryItem::CAR);
    std::erase_if(all, [&](const auto& car) { return car->GTcategory() != order.category; });
    // Past this line there is at least one car, which both the modulo and front() need.
    if (all.empty() || !order.event) return System<PopupController>().ClosePopup();
    const ItemList found = World::Current().random.Shuffle(all);
    // Too few cars repeat: with 2 found and 3 pictures, the indices are 0, 1, 0.
    for (size_t i = 0; i < cars.size(); ++i) {
        cars[i]->picture =
            CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, found[i % found.size()]->Id());
    }
    eventTimer->SetEndDate(order.event->EndDate);
    confirmButton->SetListener(*this, [car = found.front()->Id()] { ShowInWorkshop(car); });
}

} // namespace torvane
