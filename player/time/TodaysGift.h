#pragma once
#include "core/time/GameClock.h"
#include "player/record/UserService.h"

namespace torvane {

// The gift of a date, which the player takes by a free spin of the prize wheel or out of the calendar. Each date pays
// once, in whatever order a clock shows them.
class TodaysGift {
public:
    // The player comes home: another date has another gift. True the first time on each date.
    bool Arrive();
    bool IsFree() const { return !m_player.User.HasCollectedCalendarReward; }
    // The gift of that moment's date is the player's.
    void Take(DateTime moment);

private:
    void BeginDay();
    void TurnCalendar();

    UserService& m_player = System<UserService>();
    // Of the last arrival, and in which record.
    std::chrono::sys_days m_date;
    int m_record = -1;
};

} // namespace torvane
