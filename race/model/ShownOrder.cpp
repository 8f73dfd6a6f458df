#include "race/model/ShownOrder.h"

#include <algorithm>

namespace torvane {
namespace {

constexpr float kHolds = 0.5f;

} // namespace

bool ShownOrder::Follow(const Race& race, float seconds) {
    const RaceOrder& order = race.ranking.aiPosition;
    for (int place = 0; place < race.CarCount; ++place) {
        for (int behind = place + 1; behind < race.CarCount; ++behind) {
            m_ahead[order[place]][order[behind]] += seconds;
            m_ahead[order[behind]][order[place]] = 0;
        }
    }
    const auto standsBefore = [&](int car, int other) {
        const bool isDecided = race.progress[car].finish || race.progress[other].finish;
        return m_ahead[car][other] >= kHolds || (isDecided && m_ahead[car][other] > 0);
    };
    RaceOrder cars = m_cars;
    const auto end = cars.begin() + race.CarCount;
    for (auto place = cars.begin(); place != end; ++place) {
        const auto next = std::find_if(place, end, [&](int car) {
            return std::none_of(place, end, [&](int other) { return standsBefore(other, car); });
        });
        std::rotate(place, next, next + 1);
    }
    if (cars == m_cars) return false;
    m_before = std::exchange(m_cars, cars);
    return true;
}

int ShownOrder::PassedBy(const Race& race, int car) const {
    const auto races = [&](int other) { return !race.cars[other].pitstop && !race.progress[other].finish; };
    const auto end = m_cars.begin() + race.CarCount;
    const auto next = std::find(m_cars.begin(), end, car);
    if (end - next < 2 || !races(car) || !races(next[1])) return -1;
    const bool wasAhead = std::ranges::find(m_before, next[1]) < std::ranges::find(m_before, car);
    return wasAhead ? next[1] : -1;
}

} // namespace torvane
