#pragma once
#include "engine/scene/Component.h"

namespace torvane {

// Draws the data of the circuit over its road. Each line has the colour of the speed above which drivers lift: up to 50
// white, 100 green, 150 yellow, then red; the points on it change theirs with the sector. Between the first two lines
// lies their distance. Large marks are where the pits begin (blue), where cars stop (cyan) and where the pits end
// (white); frames are the places on the grid.
class TrackDrawing : public Component {
public:
    void OnStarted() override;
};

} // namespace torvane
