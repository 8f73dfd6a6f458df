#pragma once
#include "race/entry/rules/RaceSettlement.h"

namespace torvane {

// Everything that changes for the player with a race's end, in the frame that pays its cash: all of it is kept together
// or not at all. A rule that a race touches has a line here.
void NoteRace(const RaceOutcome& race, const RaceGains& gains);

} // namespace torvane
