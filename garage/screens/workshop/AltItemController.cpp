/*
 * Shows either a car or one of its liveries on a card, depending on whether a livery is given.
 * Picture and name follow that choice, while the lock follows only what the caller says of
 * ownership.
 */
#include "garage/screens/workshop/AltItemController.h"

#include "core/kinds/LiveryId.h"
#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "garage/rules/GarageManager.h"
#include "garage/screens/ShownCar.h"

namespace torvane {

COMPONENT(AltItemController)

void AltItemController::SetItem(std::shared_ptr<Item> shown, int32_t livery, bool isOwned) {
    m_item = std::move(shown);
    const int32_t worn = System<GarageManager>().LiveryOf(m_item->Id());
    // Livery 0 stands for the car itself, which is pictured in what it wears now.
    cardImage->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, livery ? livery : worn);
    const std::string name = livery ? CarResourcesLoader::LiveryName(livery) : NameOf(*m_item).model;
    // A livery without a name goes by its number, so number 3 reads "#3".
    cardName->SetText(name.empty() ? Format("#{0}", NumberOfLivery(livery)) : name);
    lockedOverlay->SetActive(!isOwned);
}

// Neither a car's name nor its pictures follow its blueprints.
void AltItemController::UpdateInformation(bool) {}

} // namespace torvane
