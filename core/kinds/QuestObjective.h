#pragma once

namespace torvane {

// What a quest asks for. The values are part of what content and records write.
enum class QuestObjective {
    FINISH_RACE = 0,
    FINISH_ENDURANCE = 1,
    FINISH_SPRINT = 2,
    FINISH_DAILY_CLASSIC = 3,
    FINISH_DAILY_FEATURED = 4,
    FINISH_TOP = 5,
    FINISH_RACE_PTP = 6,
    FINISH_TIRES = 7,
    FINISH_SPRINT_PIT = 8,
    FINISH_ENDURANCE_PIT = 9,
    FINISH_RACE_NO_FAST = 10,
    WIN_RACE = 11,
    WIN_ENDURANCE = 12,
    WIN_SPRINT = 13,
    WIN_DAILY_CLASSIC = 14,
    WIN_DAILY_FEATURED = 15,
    WIN_TOP = 16,
    WIN_RACE_PTP = 17,
    WIN_TYRES = 18,
    WIN_SPRINT_PIT = 19,
    WIN_ENDURANCE_PIT = 20,
    WIN_RACE_NOFAST = 21,
    BEST_LAP = 51,
};

} // namespace torvane
