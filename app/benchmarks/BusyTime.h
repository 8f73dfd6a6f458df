#pragma once
#include <ctime>

namespace torvane {

// Of the game's own thread, in milliseconds: what other programs or a machine without a graphics card take doesn't
// count.
inline double BusyTime() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
}

} // namespace torvane
