#pragma once
#include "core/kinds/TutorialState.h"
#include "engine/ui/ScriptedPlayer.h"

namespace torvane {

// Does what the tutorial asks for, from the terms on.
class NewPlayer : public ScriptedPlayer {
public:
    // Throws when a step can't be done.
    void FollowTo(TutorialState last);
    // Presses it once he has read or closed what is in front of it.
    void Reach(std::string_view control, double seconds = 60);
    // Mags speaks, cards wait to be turned, a show to end, or a popup to be closed.
    void ReadOn();
    // From the terms to his home as if he had followed it all, and knew every other screen too.
    void SkipLessons();
    // He comes to a step, and hasn't done anything yet.
    Signal<TutorialState> looking;

private:
    void Do(TutorialState step);
};

} // namespace torvane
