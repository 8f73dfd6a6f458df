#pragma once
#include "engine/scene/Component.h"

namespace torvane {

// What the driver sees whom the camera follows: the point that he looks at (green), the one that he steers for
// (yellow), and the places that he watches, red while there is a car.
class DriverSight : public Component {
public:
    void OnLateFrame() override;
};

} // namespace torvane
