#pragma once
#include "engine/scene/view/DollyTrack.h"
#include "engine/scene/view/VirtualCamera.h"

namespace torvane {

// Travels along a track: its path position is there to be moved by tweens, animations and code.
class DollyCamera : public VirtualCamera {
public:
    Ref<DollyTrack> track;
    float pathPosition = 0;
    // Keeps to the place on the track that is nearest to the followed object instead.
    bool followsAlongTrack = false;
    DERIVED_MEMBERS(VirtualCamera, track, pathPosition, followsAlongTrack)

protected:
    Vector3 WantedPosition() const override;
};

} // namespace torvane
