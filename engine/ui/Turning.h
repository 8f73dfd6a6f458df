#pragma once
#include "engine/scene/Component.h"

namespace torvane {

// Turns its object on and on, as loading signs do.
class Turning : public Component {
public:
    // In degrees, anticlockwise above 0.
    float perSecond = -300;
    MEMBERS(perSecond)

    void OnFrame() override;
};

} // namespace torvane
