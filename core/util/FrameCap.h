#pragma once

namespace torvane {

// The most frames a second that the program draws: half of the usual ones for a player who saves his battery, and in
// races on slow devices.
class FrameCap {
public:
    // `usual`: without a reason to spare.
    void Apply(int usual = 60) const;
    // What the player has chosen stays as it is, and counts again afterwards.
    void SpareInRace(bool spares);

private:
    bool m_sparesInRace = false;
};

} // namespace torvane
