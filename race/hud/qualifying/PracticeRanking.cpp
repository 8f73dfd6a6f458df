#include "race/hud/qualifying/PracticeRanking.h"

namespace torvane {

// In an event the player's own cars may be first and last; then the next ones stand for the others.
bool PracticeRanking::IsNeighbour() const {
    const int place = m_finishedCars;
    const int fromLast = m_carCount - 1 - place;
    return (place == 1 && m_playerCars == 1) || (place == 2 && m_playerCars == 2) ||
           (fromLast == 2 && m_playerCars == 0) || (fromLast == 1 && m_playerCars == 1);
}

bool PracticeRanking::Add(int car, float lapTime, bool isPlayer, bool isOpponent) {
    const bool isDaily = IsDaily(m_mode);
    const bool isEvent = m_mode == RaceMode::RacingEvent;
    if (m_finishedCars == 0) m_bestTime = lapTime;
    const bool isEnd = m_finishedCars == 0 || m_finishedCars == m_carCount - 1;
    // Only ranked races have a rival; in an event all others are.
    const bool isRival = isEvent ? !isPlayer : isOpponent && !isDaily;
    const bool matters = isPlayer || isEnd || (isEvent ? IsNeighbour() : isRival);
    if (matters) {
        m_rows.push_back({.CarIndex = car,
                          .DriverPosition = m_finishedCars,
                          .IsOpponent = isRival,
                          .IsPlayer = isPlayer,
                          .LapTime = lapTime,
                          .Gap = lapTime - m_bestTime});
        m_weight += isDaily ? 2 : 1;
    }
    m_playerCars += isPlayer;
    ++m_finishedCars;
    return matters;
}

} // namespace torvane
