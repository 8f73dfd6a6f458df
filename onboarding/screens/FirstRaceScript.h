#pragma once
#include "onboarding/rules/StepOutlook.h"

namespace torvane {

// The steps of the player's first race, from the loaded grid to the results.
namespace FirstRaceScript {

// What the step says and shows when the tutorial has come to it.
void Enter(TutorialState step);
StepFacts Facts();

} // namespace FirstRaceScript

} // namespace torvane
