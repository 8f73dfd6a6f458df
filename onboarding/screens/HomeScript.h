#pragma once
#include "onboarding/rules/StepOutlook.h"

namespace torvane {

// The steps at home: first pack, first part, first car, and the first visits to drivers and marketing.
namespace HomeScript {

// What the step says and shows when the tutorial has come to it.
void Enter(TutorialState step);
StepFacts Facts(TutorialState step);

} // namespace HomeScript

} // namespace torvane
