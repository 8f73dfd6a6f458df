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

private:
    DateTime m_initialTime;
    double m_startedAt = 0;
};

} // namespace torvane
