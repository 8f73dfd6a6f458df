#include "race/hud/RaceLessons.h"

#include "core/services/PlayerStatus.h"
#include "player/record/UserService.h"

namespace torvane {

bool FinishLesson(TutorialState step) {
    World& world = World::Current();
    if (world.System<PlayerStatus>().tutorialState != static_cast<int>(step)) return false;
    world.System<UserService>().IncrementTutorialStep();
    return true;
}

} // namespace torvane
