#pragma once
#include <string>

namespace torvane {

// Times of the race as the player reads them, cut unless it says otherwise. Each fits into a string without allocating.

// "1:23.456"
std::string LapTimeText(float seconds);
// "+01.234"
std::string GapText(float seconds);
// Of a running clock: "1:05.99"; below a minute rounded, "5.70".
std::string ClockText(float seconds);
// "01:23.45"
std::string FastestLapText(float seconds);
// Of a pit stop: "08.3".
std::string StopText(float seconds);
// Of a finished race, rounded to thousandths before it is cut: the winner's "06:52.40", and what others lost to him,
// "+05.32".
std::string ResultText(float seconds, bool isWinner);

} // namespace torvane
