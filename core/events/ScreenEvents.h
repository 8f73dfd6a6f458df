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
// The picture is to go dark for a moment. A time of 0 leaves it to the screen.
struct OnFadeToBlack {
    float fadeInTime = 0;
    float fadeOutTime = 0;
    float waitTime = 0;
};

} // namespace torvane
