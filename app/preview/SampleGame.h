#pragma once
#include "engine/scene/World.h"

namespace torvane {

// A game for looking at single screens: the services of a start, a race that is set up, and a player past the tutorial
// who has some of everything. Nothing of it is kept.
class SampleGame {
public:
    // On a device in that language; "long" is English with words a third longer.
    explicit SampleGame(const std::string& language = "en");

    World world;
};

} // namespace torvane
