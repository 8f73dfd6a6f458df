#pragma once
#include <chrono>
#include <cstdint>

namespace torvane {

// A moment in UTC. What is stored or sent carries it as Unix milliseconds.
using DateTime = std::chrono::sys_time<std::chrono::milliseconds>;

constexpr DateTime FromUnixMilliseconds(double milliseconds) {
    return DateTime{std::chrono::milliseconds{static_cast<int64_t>(milliseconds)}};
}
constexpr double ToUnixMilliseconds(DateTime date) { return static_cast<double>(date.time_since_epoch().count()); }

constexpr std::chrono::milliseconds FromSeconds(double seconds) {
    return std::chrono::milliseconds{static_cast<int64_t>(seconds * 1000)};
}
constexpr double ToSeconds(std::chrono::milliseconds duration) {
    return static_cast<double>(duration.count()) / 1000.0;
}

constexpr std::chrono::sys_days DateOf(DateTime moment) { return std::chrono::floor<std::chrono::days>(moment); }
// The first day of its week.
constexpr std::chrono::sys_days MondayOf(std::chrono::sys_days date) {
    return date - (std::chrono::weekday(date) - std::chrono::Monday);
}

} // namespace torvane
