/*
 * Fills the popup with the picture of the car in use and its ceiling over itself, so 12 reads
 * "12/12"; without a car nothing is written.
 */
#include "hq/screens/building/PIMaxPopup.h"

#include "cards/items/CarInventory.h"
#include "engine/scene/ComponentClass.h"
#include "hq/rules/DepartmentStats.h"
#include "hq/screens/BuildingLook.h"

namespace torvane {

COMPONENT(PIMaxPopup)

void PIMaxPopup::Init() {
    const std::shared_ptr<Item> car = GetFactoryCar();
    if (!car) return;
    const std::string ceiling = std::to_string(CarInventory::CeilingOf(*car).value_or(0));
    mainImage->picture = BuildingLook::Car(*car);
    mainText->SetText(ceiling + "/" + ceiling);
}

} // namespace torvane
