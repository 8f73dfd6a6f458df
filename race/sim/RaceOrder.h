#pragma once
#include <array>

namespace torvane {

inline constexpr int MAX_CARS = 14;
// A value for each car, by its index in the race.
template <class T>
using PerCar = std::array<T, MAX_CARS>;
// A car index for each place, the leader's first.
using RaceOrder = std::array<int, MAX_CARS>;

} // namespace torvane
