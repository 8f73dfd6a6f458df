/*
 * Steadies the simulation's order for display. Each step, Follow first adds to the time that every
 * car has been ahead of every other, then sorts the last shown order by those times. It keeps the
 * order before the latest change, from which PassedBy tells who was overtaken.
 */
#include "race/model/ShownOrder.h"

#include <algorithm>
#include <limits>

namespace torvane {
namespace {

// Seconds for which a car has to be ahead of another one.
constexpr float kHolds = 0.5f;
// The smallest normal positive value: one step ahead is enough. With 0, both cars of a pair would
// stand before each other.
constexpr float kAtOnce = std::numeric_limits<float>::min();

} // namespace

bool ShownOrder::Follow(const Race& race, float seconds) {
    CountTimeAhead(race, seconds);
    const RaceOrder cars = Sort(race);
    if (cars == m_cars) return false;
    // This is the order before the last change, not that of the last step; steps without a change
    // leave it alone.
    m_before = std::exchange(m_cars, cars);
    return true;
}

void ShownOrder::CountTimeAhead(const Race& race, float seconds) {
    const RaceOrder& order = race.ranking.aiPosition;
    for (int place = 0; place < race.CarCount; ++place) {
        for (int behind = place + 1; behind < race.CarCount; ++behind) {
            m_ahead[order[place]][order[behind]] += seconds;
            // One step behind wipes out all the time gathered, so only an unbroken lead counts.
            m_ahead[order[behind]][order[place]] = 0;
        }
    }
}

bool ShownOrder::StandsBefore(const Race& race, int car, int other) const {
    const bool isDecided = race.progress[car].finish || race.progress[other].finish;
    return m_ahead[car][other] >= (isDecided ? kAtOnce : kHolds);
}

// Each place goes to the first car that none of those behind it stands before, so that all others keep theirs.
RaceOrder ShownOrder::Sort(const Race& race) const {
    RaceOrder cars = m_cars;
    const auto end = cars.begin() + race.CarCount;
    for (auto place = cars.begin(); place != end; ++place) {
        // The search finds a car each time: whoever leads the rest in aiPosition has nobody with
        // time ahead of him. With 0, 1, 2 shown and 1 ahead of 0 for 0.6 seconds, 0 is held back,
        // 1 moves to the front and the result is 1, 0, 2.
        const auto next = std::find_if(place, end, [&](int car) {
            return std::none_of(place, end, [&](int other) { return StandsBefore(race, other, car); });
        });
        std::rotate(place, next, next + 1);
    }
    return cars;
}

int ShownOrder::PassedBy(const Race& race, int car) const {
    const auto races = [&](int other) { return !race.cars[other].pitstop && !race.progress[other].finish; };
    const auto end = m_cars.begin() + race.CarCount;
    const auto next = std::find(m_cars.begin(), end, car);
    // The last car has nobody behind it to have passed.
    if (end - next < 2 || !races(car) || !races(next[1])) return -1;
    const bool wasAhead = std::ranges::find(m_before, next[1]) < std::ranges::find(m_before, car);
    return wasAhead ? next[1] : -1;
}

} // namespace torvane
