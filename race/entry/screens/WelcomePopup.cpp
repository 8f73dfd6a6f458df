/*
 * Fades the popup in within a quarter of a second and the leagues within half a second, and lets
 * the button close it.
 */
#include "race/entry/screens/WelcomePopup.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(WelcomePopup)

void WelcomePopup::Init() {
    popupCanvasGroup->alpha = leaguesCanvasGroup->alpha = 0;
    FadeTo(*popupCanvasGroup, 1, 0.25f);
    FadeTo(*leaguesCanvasGroup, 1, 0.5f);
    confirmButton->SetListener(*this, [] { System<PopupController>().ExitPopup(); });
}

} // namespace torvane
