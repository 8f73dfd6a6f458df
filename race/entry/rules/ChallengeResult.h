#pragma once
#include "race/model/RaceOutcome.h"

namespace torvane {

// Whether the daily race or test drive that was driven has reached its objective.
bool IsObjectiveReached(const RaceOutcome& race, bool hasWonDuel);
// From now on its reward waits to be collected.
void CompleteChallenge();

} // namespace torvane
