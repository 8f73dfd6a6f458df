/*
 * Compares the exact step before moving on, so that an action done too early or too late skips no
 * lesson.
 */
#include "race/hud/RaceLessons.h"

#include "core/services/PlayerStatus.h"
#include "player/record/UserService.h"

namespace torvane {

bool FinishLesson(TutorialState step) {
    if (System<PlayerStatus>().tutorialState != step) return false;
    System<UserService>().IncrementTutorialStep();
    return true;
}

} // namespace torvane
