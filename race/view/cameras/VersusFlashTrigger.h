#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Signal.h"

namespace torvane {

// Stands on the versus screen's camera: its film calls when the camera has reached the rival's car.
class VersusFlashTrigger : public Component {
public:
    void TriggerFlash() { flashed(); }
    OPERATIONS(TriggerFlash)

    Signal<> flashed;
};

} // namespace torvane
