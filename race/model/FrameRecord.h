#pragma once
#include "engine/scene/System.h"

#include <algorithm>

namespace torvane {

// How the race's scene has been shown. Durations are seconds of real time, from the grid to the end.
struct FrameRecord {
    // When the scene was there, on the game's clock.
    double SceneBegin = 0;
    int FrameCounter = 0;
    float MinFrameDuration = 0;
    float MaxFrameDuration = 0;
    float TimeSinceRecordingStarted = 0;

    void RecordCurrentFrame(float duration) {
        MinFrameDuration = FrameCounter == 0 ? duration : std::min(MinFrameDuration, duration);
        MaxFrameDuration = std::max(MaxFrameDuration, duration);
        ++FrameCounter;
        TimeSinceRecordingStarted += duration;
    }
};

} // namespace torvane
