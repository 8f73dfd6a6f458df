#pragma once
#include "events/screens/gifts/CalendarDayController.h"
#include "player/time/TodaysGift.h"
#include "ui/common/popups/PopupInfo.h"

namespace torvane {

// A week of gifts, one for each day on which the player comes.
class ConnectionCalendarPopup : public PopupInfo {
public:
    // Lets it wait for the next arrival at home, unless the day's gift has been taken.
    static void TryAddPopupToBoot();
    static void RemovePopupFromBoot();

    void Init() override;
    std::optional<bool> CanClose() const override { return false; }

    std::vector<Ref<CalendarDayController>> dayViews;
    DERIVED_MEMBERS(PopupInfo, dayViews)

private:
    // Throws for a week that it can't show.
    void LoadCalendar(const CalendarWeek& week);
    Task<> GetReward();
};

} // namespace torvane
