/*
 * Fills one card with the picture and name of a car or, where the livery isn't 0, of that livery,
 * and covers it while it isn't owned.
 */
#include "garage/screens/AltItemController.h"

#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "garage/screens/ShownCar.h"

namespace torvane {

COMPONENT(AltItemController)

void AltItemController::SetItem(std::shared_ptr<Item> shown, int32_t livery, bool isOwned) {
    item = std::move(shown);
    cardImage->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, livery ? livery : item->Id());
    const std::string name = livery ? CarResourcesLoader::LiveryName(livery) : NameOf(*item).model;
    // A livery without a name goes by its number within the car: 101402 becomes #2.
    cardName->SetText(name.empty() ? Format("#{0}", livery % 100) : name);
    lockedOverlay->SetActive(!isOwned);
}

// Neither a car's name nor its pictures follow its blueprints.
void AltItemController::UpdateInformation(bool) {}

} // namespace torvane
