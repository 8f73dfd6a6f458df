/*
 * Fades in an offer to save the battery, and closes at once if the setting is already 1.
 * Confirming stores the setting and then applies the frame cap; declining stores nothing, so the
 * offer can come again.
 */
#include "ui/shell/BatterySavingPopup.h"

#include "core/util/FrameCap.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(BatterySavingPopup)

void BatterySavingPopup::Init() {
    constexpr const char* kSaving = "BatteryEco";
    PopupController& popups = System<PopupController>();
    if (System<Settings>().GetInt(kSaving) == 1) return popups.ClosePopup();
    canvasGroup->alpha = 0;
    FadeTo(*canvasGroup, 1, 0.25f);
    confirmButton->SetListener(*this, [&popups] {
        System<Settings>().SetInt(kSaving, 1);
        ApplyFrameCap();
        popups.ExitPopup();
    });
    declinedBatterySavingButton->SetListener(*this, [&popups] { popups.ExitPopup(); });
}

} // namespace torvane
