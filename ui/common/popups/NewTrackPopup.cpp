/*
 * Presents a circuit with its pictures, flag and name. The scene name finds the pictures, the
 * circuit's own name its text.
 */
#include "ui/common/popups/NewTrackPopup.h"

#include "engine/scene/ComponentClass.h"
#include "ui/common/Pictures.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(NewTrackPopupController)

void NewTrackPopupController::Show(const NewTrack& news) {
    confirmButton->SetListener(*this, [] { System<PopupController>().ClosePopup(); });
    // The button is set up before this, so the popup can be closed even without a circuit.
    if (!news.circuit) return;
    Resources& resources = System<Resources>();
    const std::string& scene = news.circuit->SceneName;
    mainImage->picture = resources.Load<Picture>("Map/LoadingScreens/" + scene);
    trackMap->picture = trackMapShadow->picture = resources.Load<Picture>("Map/MapPreviews/" + scene);
    trackFlag->picture = FlagPicture(news.circuit->Location);
    title->SetKey("RaceName." + news.circuit->Name);
}

} // namespace torvane
