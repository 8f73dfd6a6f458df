#pragma once

namespace torvane {

// The screen was turned.
struct OnScreenOrientationChange {
    bool IsLandscape = false;
};
// The race is watched from above, or no longer.
struct OnTopView {
    bool value = false;
};

} // namespace torvane
