#pragma once
#include "onboarding/rules/StepOutlook.h"

namespace torvane {

// The steps at home: first pack, first part, first car, and the first visits to drivers and marketing.
namespace HomeScript {

// What the step says and shows when the tutorial has come to it.
void Enter(TutorialState step);
StepFacts Facts(TutorialState step);

// The player has come home, and sees it: steps that waited for that go on or begin anew.
void Arrive();
// Gives what the main tutorial would have given, and ends it.
void Skip();

} // namespace HomeScript

} // namespace torvane
