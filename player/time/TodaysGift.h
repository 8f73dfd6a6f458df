#pragma once
#include "backend/client/content/CalendarContent.h"
#include "core/time/GameClock.h"
#include "player/record/UserService.h"
#include "player/time/GiftMemory.h"

namespace torvane {

// The presents for coming every day.
struct CalendarWeek {
    std::vector<CalendarDay> Days;
    // The place of today's.
    int32_t CurrentDay = 0;
    int32_t Index = 0;
};

// The gift of a date, which the player takes by a free spin of the prize wheel or out of the calendar. Each date pays
// once, in whatever order a clock shows them.
class TodaysGift {
public:
    // The player comes home: another date has another gift. True the first time on each date.
    bool Arrive();
    bool IsFree() const { return !m_player.Part<GiftMemory>().HasCollectedCalendarReward; }
    // The gift of that moment's date is the player's.
    void Take(DateTime moment);

    // Each load has its own; none in the first run.
    std::optional<CalendarWeek> Calendar;

private:
    void BeginDay();
    void TurnCalendar();

    UserService& m_player = System<UserService>();
    // Of the last arrival, and in which record.
    std::chrono::sys_days m_date;
    int m_record = -1;
};

} // namespace torvane
