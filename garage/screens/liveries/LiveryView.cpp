/*
 * Finds both pictures from the livery's id alone: its sprite in the wanted view, and the logo
 * through its car.
 */
#include "garage/screens/liveries/LiveryView.h"

#include "core/kinds/LiveryId.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(LiveryView, "Rectangle")

void LiveryView::Show(int32_t liveryId, CarSpriteType view) {
    livery->picture = CarResourcesLoader::GetSpriteById(view, liveryId);
    brand->picture = CarResourcesLoader::GetLogo(CarOfLivery(liveryId));
}

} // namespace torvane
