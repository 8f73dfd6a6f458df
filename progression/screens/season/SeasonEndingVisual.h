#pragma once
#include "progression/screens/season/SeasonBest.h"
#include "ui/common/popups/PopupInfo.h"

namespace torvane {

// The season has ended while the game runs: its ten best, as the backend ranks them.
class SeasonEndingVisual : public PopUpClosableByConfirmButton {
public:
    void Init() override;

    Ref<Label> seasonTimer;
    Ref<SeasonBest> best;
    // In the season's colour.
    Ref<Image> sunShine;
    DERIVED_MEMBERS(PopupInfo, seasonTimer, best, sunShine)

private:
    Task<> QueryLeaderboard();
};

} // namespace torvane
