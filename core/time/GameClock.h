#pragma once
#include "engine/base/DateTime.h"
#include "engine/scene/System.h"

namespace torvane {

// The time against which every countdown, reset and stored date is measured. It is taken from the device once, when the
// player is loaded, and then runs on by itself, so that turning the device's clock changes nothing. Staff can put it
// forward.
class GameClock {
public:
    GameClock() { Start(); }

    // Takes the device's time afresh.
    void Start();
    DateTime GetTime() const;

    // Today's, unless staff chose another one.
    std::chrono::weekday CurrentDayOfWeek() const;
    void SetCurrentDayOfWeek(std::chrono::weekday day);

private:
    DateTime m_initialTime;
    double m_startedAt = 0;
    std::optional<std::chrono::weekday> m_chosenDay;
};

// By the game's clock.
inline DateTime Now() { return System<GameClock>().GetTime(); }
inline std::chrono::sys_days Today() { return DateOf(Now()); }

} // namespace torvane
