#include "core/config/DebugOptions.h"

#include "core/time/GameClock.h"

namespace torvane {
namespace {

std::chrono::weekday Today() {
    return std::chrono::weekday(std::chrono::floor<std::chrono::days>(System<GameClock>().GetTime()));
}

} // namespace

std::chrono::weekday DebugOptions::CurrentDayOfWeek() const { return modifiedDay ? m_currentDay : Today(); }

void DebugOptions::SetCurrentDayOfWeek(std::chrono::weekday day) {
    m_currentDay = day;
    modifiedDay = day != Today();
}

void DebugOptions::SwitchSpeedInfoDisplay() {
    m_OnSwitchSpeedInfo();
    m_enableSpeedInfo = !m_enableSpeedInfo;
}

} // namespace torvane
