#pragma once
#include "ui/common/popups/PopupInfo.h"

namespace torvane {

// From the step that the player has reached to the next one, for credits.
class RacePassTierSkipPopupInfo : public PopupInfo {
public:
    void Init() override;

    Ref<Image> currentMedal;
    Ref<Label> currentLevel;
    Ref<Image> nextMedal;
    Ref<Label> nextLevel;
    DERIVED_MEMBERS(PopupInfo, currentMedal, currentLevel, nextMedal, nextLevel)
};

} // namespace torvane
