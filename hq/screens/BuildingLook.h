#pragma once
#include "cards/items/Item.h"
#include "core/kinds/BuildingType.h"
#include "engine/scene/Picture.h"

namespace torvane {

// What stands for a building or a department on screens. A department without a picture of its own shows its building.
namespace BuildingLook {

// In the player's language, as it heads a screen.
std::string Name(BuildingType type);
// As it stands in the headquarters.
std::shared_ptr<const Picture> Model(BuildingType type);
// Its rooms, behind the title.
std::shared_ptr<const Picture> Header(BuildingType type);
// A car in the livery that the player has chosen for it.
std::shared_ptr<const Picture> Car(const Item& car);

} // namespace BuildingLook

} // namespace torvane
