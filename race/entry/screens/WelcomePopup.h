#pragma once
#include "engine/ui/Canvas.h"
#include "ui/common/popups/PopupInfo.h"

namespace torvane {

// Before the first race of one's own choice: the leagues that lie ahead.
class WelcomePopup : public PopupInfo {
public:
    void Init() override;

    Ref<CanvasGroup> popupCanvasGroup;
    Ref<CanvasGroup> leaguesCanvasGroup;
    DERIVED_MEMBERS(PopupInfo, popupCanvasGroup, leaguesCanvasGroup)
};

} // namespace torvane
