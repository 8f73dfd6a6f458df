#pragma once

namespace torvane {

// What the race scene is doing. Cars wear only in RACE, and laps of each state are reported in their own way.
enum class RacingState { NONE, FREEPRACTICE, GARAGE, QUALIFICATION, MATCHMAKINGSTATE, COUNTDOWN, RACE, ENDRACE };

} // namespace torvane
