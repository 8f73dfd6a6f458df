#pragma once
#include "engine/scene/World.h"

namespace torvane {

// A game for looking at single screens: the services of a start, a race that is set up, and a player past the tutorial
// who has some of everything. Nothing of it is kept.
class SampleGame {
public:
    SampleGame();

    World world;
};

} // namespace torvane
