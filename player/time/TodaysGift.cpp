#include "player/time/TodaysGift.h"

namespace torvane {

bool TodaysGift::Arrive() {
    BeginDay();
    TurnCalendar();
    if (!m_player.User.HomeDays.Add(Now())) return false;
    m_player.RequestSaveUser();
    return true;
}

// Each load tells the calendar's day. A game that goes on over midnight turns to the next one by itself.
void TodaysGift::TurnCalendar() {
    const auto today = Today();
    const bool isOtherDay = std::exchange(m_date, today) != today;
    const bool isSameLoad = std::exchange(m_record, m_player.RecordNumber()) == m_player.RecordNumber();
    auto& week = m_player.User.CalendarData;
    if (!isOtherDay || !isSameLoad || !week || week->Days.empty()) return;
    week->CurrentDay = (week->CurrentDay + 1) % static_cast<int32_t>(week->Days.size());
}

void TodaysGift::Take(DateTime moment) {
    m_player.User.GiftDays.Add(moment);
    BeginDay();
    m_player.RequestSaveUser();
}

void TodaysGift::BeginDay() {
    User& user = m_player.User;
    user.HasCollectedCalendarReward = user.GiftDays.Contains(Now());
}

} // namespace torvane
