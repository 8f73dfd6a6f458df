/*
 * Tells the game's time from one reading of the device's clock at Start plus the time that has run
 * since. Setting the device's clock later therefore doesn't move it.
 */
#include "core/time/GameClock.h"

#include "core/config/DebugOptions.h"
#include "engine/scene/World.h"

namespace torvane {
namespace {

std::chrono::weekday WeekdayOf(DateTime time) { return std::chrono::weekday(DateOf(time)); }

} // namespace

void GameClock::Start() {
    const Clock& clock = World::Current().clock;
    m_initialTime = clock.UtcNow();
    m_startedAt = clock.UnscaledTime();
}

DateTime GameClock::GetTime() const {
    const DebugOptions& options = DebugOptions::Current();
    // One bonus day and two bonus hours put the game 26 hours ahead.
    const std::chrono::hours ahead = std::chrono::days(options.BonusDays) + std::chrono::hours(options.BonusHours);
    return m_initialTime + ahead + FromSeconds(World::Current().clock.UnscaledTime() - m_startedAt);
}

std::chrono::weekday GameClock::CurrentDayOfWeek() const { return m_chosenDay.value_or(WeekdayOf(GetTime())); }

void GameClock::SetCurrentDayOfWeek(std::chrono::weekday day) {
    m_chosenDay.reset();
    // Choosing the real weekday only clears the choice, so the day goes on changing at midnight;
    // any other stays fixed.
    if (day != WeekdayOf(GetTime())) m_chosenDay = day;
}

} // namespace torvane
