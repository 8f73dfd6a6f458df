#pragma once
#include "engine/base/Color.h"
#include "engine/scene/view/ActiveList.h"

namespace torvane {

// Lights what lies around or ahead of its object. A camera that doesn't show the object's layer isn't lit by it.
class Light : public Listed<Light> {
public:
    enum class Kind { Sun, Spot, Point };

    Kind kind = Kind::Point;
    Color color;
    // Of a sun in lux (a clear noon has 100,000), of other lights in lumen.
    float intensity = 1000;
    // How far a lamp reaches, and the full angle of a spot.
    float range = 20;
    float angle = 60;
    bool castsShadows = false;
    MEMBERS(kind, color, intensity, range, angle, castsShadows)
};

} // namespace torvane
