#include "progression/screens/celebrations/NewTrackPopup.h"

#include "engine/scene/ComponentClass.h"
#include "progression/rules/MilestoneClaims.h"
#include "ui/common/CircuitPlate.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(NewTrackPopupController)

void NewTrackPopupController::Show(const NewTrack& news) {
    confirmButton->SetListener(*this, [] { System<PopupController>().ClosePopup(); });
    if (!news.circuit) return;
    // It is the last that he is told of a new division.
    System<MilestoneClaims>().EndCelebration();
    CircuitPlate& plate = *Object().Get<CircuitPlate>();
    plate.Show(*news.circuit);
    trackMapShadow->picture = plate.map->picture;
}

} // namespace torvane
