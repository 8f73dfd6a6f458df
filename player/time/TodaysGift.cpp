#include "player/time/TodaysGift.h"

#include "player/time/GiftMemory.h"

namespace torvane {

bool TodaysGift::Arrive() {
    BeginDay();
    TurnCalendar();
    if (!m_player.Part<GiftMemory>().HomeDays.Add(Now())) return false;
    m_player.RequestSaveUser();
    return true;
}

// Each load tells the calendar's day. A game that goes on over midnight turns to the next one by itself.
void TodaysGift::TurnCalendar() {
    const auto today = Today();
    const bool isOtherDay = std::exchange(m_date, today) != today;
    const bool isSameLoad = std::exchange(m_record, m_player.RecordNumber()) == m_player.RecordNumber();
    if (!isOtherDay || !isSameLoad || !Calendar || Calendar->Days.empty()) return;
    Calendar->CurrentDay = (Calendar->CurrentDay + 1) % static_cast<int32_t>(Calendar->Days.size());
}

void TodaysGift::Take(DateTime moment) {
    m_player.Part<GiftMemory>().GiftDays.Add(moment);
    BeginDay();
    m_player.RequestSaveUser();
}

void TodaysGift::BeginDay() {
    GiftMemory& memory = m_player.Part<GiftMemory>();
    memory.HasCollectedCalendarReward = memory.GiftDays.Contains(Now());
}

} // namespace torvane
