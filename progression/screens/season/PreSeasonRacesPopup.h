#pragma once
#include "progression/screens/season/PreSeasonRaceButton.h"
#include "ui/common/popups/PopupInfo.h"

namespace torvane {

// The three races before a season: those that the player has driven, and the one that is next.
class PreSeasonRacesPopup : public PopUpClosableByConfirmButton {
public:
    void Init() override;

    std::vector<Ref<PreSeasonRaceButton>> races;
    DERIVED_MEMBERS(PopupInfo, races)
};

} // namespace torvane
