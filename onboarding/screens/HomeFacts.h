#pragma once
#include "hq/rules/DepartmentSlots.h"
#include "onboarding/rules/StepOutlook.h"

namespace torvane {

// What the home holds for a step; nothing for one that asks for nothing there.
StepFacts ReadHomeFacts(TutorialState step);
// Where a lesson about cards takes place; none for other steps.
const DepartmentSlot* SlotOf(TutorialState step);

} // namespace torvane
