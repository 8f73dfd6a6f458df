/*
 * Fills in the popup for a new circuit; its button closes it even when the news has no circuit.
 */
#include "progression/screens/NewTrackPopup.h"

#include "engine/scene/ComponentClass.h"
#include "ui/common/CircuitPlate.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(NewTrackPopupController)

void NewTrackPopupController::Show(const NewTrack& news) {
    confirmButton->SetListener(*this, [] { System<PopupController>().ClosePopup(); });
    if (!news.circuit) return;
    CircuitPlate& plate = *Object().Get<CircuitPlate>();
    plate.Show(*news.circuit);
    // Copied after the plate is filled, so the shadow matches its map.
    trackMapShadow->picture = plate.map->picture;
}

} // namespace torvane
