#pragma once
#include "events/rules/EventPopups.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// A race is for a car that the player doesn't have: shows it, and leads to it.
class DailyRacesNoCarPopup : public PopupFor<DailyRacesNoCar> {
public:
    void Show(const DailyRacesNoCar& order) override;
    DERIVED_MEMBERS(PopupInfo)
};

} // namespace torvane
