#pragma once
#include "core/kinds/TutorialState.h"

namespace torvane {

// The player has done what a step of the tutorial waits for: it goes on, if it's at that step. True if it was.
bool FinishLesson(TutorialState step);

} // namespace torvane
