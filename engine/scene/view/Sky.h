#pragma once
#include "engine/base/Color.h"
#include "engine/scene/view/ActiveList.h"

namespace torvane {

// What surrounds a scene: it is seen behind everything, mirrored in paint and glass, and lights the shadows. The latest
// active one holds.
class Sky : public Listed<Sky> {
public:
    enum class Kind {
        // Blue by day, red while the sun stands low.
        Open,
        // Stars above the floodlights of a race track, which the scene's sun stands for.
        Night,
        // A dark hall with long lamps above, for showing cars.
        Studio,
    };

    Kind kind = Kind::Open;
    // From 0 for a clear sky to 1 for a closed grey one.
    float clouds = 0.3f;
    // Makes the whole surroundings brighter or darker.
    float brightness = 1;
    Color tint;

    // Fog takes half of the light from what lies so far away; 0 for none.
    float fogDistance = 0;
    float fogHeight = 60;
    Color fogColor{0.75f, 0.8f, 0.87f, 1};

    // Steps of light: one more makes the picture half as bright.
    float exposure = 0;
    MEMBERS(kind, clouds, brightness, tint, fogDistance, fogHeight, fogColor, exposure)
};

} // namespace torvane
