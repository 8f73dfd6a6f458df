#pragma once
#include "race/sim/Race.h"

namespace torvane {

// The order of the race as the screens tell it. Cars side by side change their places many times a second; here one
// stands before another once it has been ahead for a moment. What a finish decides counts at once.
class ShownOrder {
public:
    ShownOrder() = default;
    explicit ShownOrder(const RaceOrder& cars) : m_cars(cars) {}

    // Once a step. True when there is something new to tell.
    bool Follow(const Race& race, float seconds);
    const RaceOrder& Cars() const { return m_cars; }
    // Whom a car has passed on the road with the last change; -1 for nobody. Whoever stops or has finished is no match.
    int PassedBy(const Race& race, int car) const;

private:
    void CountTimeAhead(const Race& race, float seconds);
    bool StandsBefore(const Race& race, int car, int other) const;
    RaceOrder Sort(const Race& race) const;

    RaceOrder m_cars{};
    RaceOrder m_before{};
    // Seconds for which the first car has been ahead of the second one.
    PerCar<PerCar<float>> m_ahead{};
};

} // namespace torvane
