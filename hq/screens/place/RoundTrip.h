#pragma once
#include "engine/scene/view/DollyTrack.h"

namespace torvane {

// Takes its object round a closed track for ever.
class RoundTrip : public Component {
public:
    Ref<DollyTrack> track;
    // In seconds.
    float lapTime = 20;
    // Where on the track it begins, as a share of the lap.
    float start = 0;
    MEMBERS(track, lapTime, start)

    void OnFrame() override;
};

} // namespace torvane
