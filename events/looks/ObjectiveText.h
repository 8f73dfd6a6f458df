#pragma once
#include "engine/ui/Label.h"
#include "events/rules/ChallengeRace.h"

namespace torvane {

// What wins it.
void SetObjective(Label& label, const ChallengeRace& race);

} // namespace torvane
