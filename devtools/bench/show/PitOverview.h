#pragma once
#include "core/content/TrackData.h"
#include "engine/scene/Task.h"
#include "engine/scene/view/Camera.h"

namespace torvane {

// Opens a circuit and hangs a camera over its pits, which then lie upright in the picture.
class PitOverview : public Component {
public:
    void OnStarted() override { Forget(Open()); }

    // Off until it has its place.
    Ref<Camera> cam;
    // Metres around the boxes.
    float margin = 40;
    MEMBERS(cam, margin)

private:
    Task<> Open();
    void Place(const PitLane& pits);
};

} // namespace torvane
