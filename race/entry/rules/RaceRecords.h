#pragma once
#include "race/entry/rules/RaceSettlement.h"

namespace torvane {

// The cars have begun to race.
void RecordRaceStart();
// Before the race's fee is forgotten.
void RecordRaceEnd(const RaceOutcome& race, const RaceGains& gains);

} // namespace torvane
