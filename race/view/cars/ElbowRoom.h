#pragma once
#include "engine/base/Vector2.h"
#include "race/sim/RaceOrder.h"

#include <span>

namespace torvane {

// The simulation lets cars pass through each other for moments, most of all in the pits. On screen they pass side by
// side.
class ElbowRoom {
public:
    struct Car {
        // On the ground.
        Vector2 place;
        // In which it looks.
        Vector2 ahead;
    };
    // They have needed so many seconds since the last time.
    void Update(std::span<const Car> cars, float seconds);
    // Metres to the right of its place.
    float Of(size_t car) const { return m_room[car]; }

private:
    // Two that are close to each other.
    struct Pair {
        size_t one;
        size_t other;
        // 1 if the other one is to the right, -1 to the left. They don't change sides while they are side by side.
        float side;
        // Metres between them to the right, and how many there should be at least.
        float aside;
        float room;
    };

    void MeasureSpeed(std::span<const Car> cars, float seconds);
    void FindPairs(std::span<const Car> cars);

    std::vector<Car> m_last;
    PerCar<Vector2> m_velocity;
    PerCar<float> m_room{};
    PerCar<float> m_roomSpeed{};
    PerCar<PerCar<float>> m_sides{};
    std::vector<Pair> m_pairs;
};

} // namespace torvane
