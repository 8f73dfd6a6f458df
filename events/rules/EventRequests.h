#pragma once
#include <memory>

namespace torvane {

// Raised by other screens, to open these.

// The day's races, the test drive and the running event.
struct OnTodayWanted {};
struct OnWheelWanted {
    // The screen stays dark as long as anybody keeps this: an arrival at home leads straight to the wheel.
    std::shared_ptr<const void> dark;
};

} // namespace torvane
