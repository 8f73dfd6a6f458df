#pragma once
#include "engine/ui/Rectangle.h"

namespace torvane {

// Keeps what it holds at the right of the standings while the screen lies on its side, and gives it their room when
// they slide away: from above it would hide more of the circuit.
class BesideStandings : public Component {
public:
    void OnFrame() override;

    Ref<Rectangle> standings;
    // That they take from their left edge on, with all that a row can show.
    float room = 0;
    MEMBERS(standings, room)
};

} // namespace torvane
