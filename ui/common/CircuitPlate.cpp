/*
 * Fills the parts that a layout has from one circuit and skips those whose reference is null. The
 * two pictures go by the scene's name, the flag by the location, and the texts by localization
 * keys.
 */
#include "ui/common/CircuitPlate.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/Resources.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(CircuitPlate)

void CircuitPlate::Show(const CircuitVO& circuit) {
    Resources& resources = System<Resources>();
    if (view) view->picture = resources.Load<Picture>("Map/LoadingScreens/" + circuit.SceneName);
    if (map) map->picture = resources.Load<Picture>("Map/MapPreviews/" + circuit.SceneName);
    if (flag) flag->picture = FlagPicture(circuit.Detail.Location);
    if (place) place->SetKey("RaceName." + circuit.Detail.Name);
    if (laps) laps->SetKey("RacingUI.LAPS", circuit.LapNb);
}

} // namespace torvane
