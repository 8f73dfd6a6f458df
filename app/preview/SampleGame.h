#pragma once
#include "app/Program.h"

namespace torvane {

// A game for looking at single screens: no scene is there, a race is set up, and the player has some of everything.
// Nothing of it is kept.
class SampleGame {
public:
    // On a device in that language; "long" is English with words a third longer.
    explicit SampleGame(const std::string& language = "en");

private:
    Program m_program;

public:
    World& world = m_program.world;
};

} // namespace torvane
