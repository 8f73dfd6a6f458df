#pragma once
#include "events/rules/DailyPopups.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// What the day's races are, in three lines.
class DailyRacePopup : public PopupFor<DailyRaceExplanation> {
public:
    void Show(const DailyRaceExplanation& order) override;
    DERIVED_MEMBERS(PopupInfo)
};

} // namespace torvane
