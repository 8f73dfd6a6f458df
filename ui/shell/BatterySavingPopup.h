#pragma once
#include "engine/ui/Canvas.h"
#include "ui/common/popups/PopupInfo.h"

namespace torvane {

// Offers half the pictures a second, which spares the battery. Nobody who has them is asked.
class BatterySavingPopup : public PopupInfo {
public:
    void Init() override;

    Ref<Button> declinedBatterySavingButton;
    Ref<CanvasGroup> canvasGroup;
    DERIVED_MEMBERS(PopupInfo, declinedBatterySavingButton, canvasGroup)
};

} // namespace torvane
