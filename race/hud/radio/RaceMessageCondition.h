#pragma once

namespace torvane {

// What a message of the crew is about. The INT_ ones answer a question of the player.
enum class RaceMessageCondition {
    NONE,
    TUTO_SECOND_DRIVER,
    LOW_TIRE,
    LOW_FUEL,
    PTP_DONT_USE,
    OPPONENT_CRASH,
    LOSE_TIME_PIT,
    OPPONENT_PITSTOP,
    TIRE_FORECAST,
    RELIABILITY_FORECAST,
    LOW_RELIABILITY,
    INT_WEATHER,
    INT_ENGINE,
    INT_TIRE,
    INT_FUEL,
};

constexpr bool IsTriggeredByPlayer(RaceMessageCondition condition) {
    return condition >= RaceMessageCondition::INT_WEATHER;
}
constexpr bool IsAutomaticallyTriggered(RaceMessageCondition condition) {
    return condition == RaceMessageCondition::LOW_TIRE || condition == RaceMessageCondition::LOW_FUEL ||
           condition == RaceMessageCondition::LOW_RELIABILITY;
}

} // namespace torvane
