/*
 * Keeps each car's best lap, and with it the index of the fastest one.
 */
#include "race/model/BestLaps.h"

namespace torvane {

bool BestLaps::Add(BestLapData lap) {
    const int car = lap.CarIndex;
    if (lap.Time <= 0 || (Of(car) && lap.Time >= Of(car)->Time)) return false;
    // Asked before the old lap is overwritten: the fastest car may beat itself, and would
    // otherwise be compared with its new time.
    const bool isFastest = m_fastest == -1 || lap.Time < CurrentBestLap()->Time;
    Of(car) = std::move(lap);
    if (isFastest) m_fastest = car;
    return isFastest;
}

void BestLaps::Remove(int car) {
    Of(car).reset();
    m_fastest = -1;
    for (int i = 0; i < MAX_CARS; ++i) {
        if (Of(i) && (m_fastest == -1 || Of(i)->Time < CurrentBestLap()->Time)) m_fastest = i;
    }
}

} // namespace torvane
