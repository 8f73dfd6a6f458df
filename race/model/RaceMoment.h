#pragma once
#include "core/kinds/TutorialState.h"
#include "race/sim/RacingState.h"

namespace torvane {

// What decides beside the race itself which of its screen's controls can be pressed.
struct RaceMoment {
    RacingState phase = RacingState::RACE;
    TutorialState tutorial = TutorialState::DONE;
    // The player lets the race run fast and gives no orders meanwhile.
    bool isFastForward = false;

    bool IsTutorialDone() const { return tutorial >= TutorialState::DONE; }
};

} // namespace torvane
