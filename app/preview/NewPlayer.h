#pragma once
#include "core/kinds/TutorialState.h"
#include "engine/ui/ScriptedPlayer.h"

namespace torvane {

// Does at home what the tutorial asks for, from the first pack on.
class NewPlayer : public ScriptedPlayer {
public:
    // Throws when a step can't be done.
    void FollowTo(TutorialState last);
    // He comes to a step, and hasn't done anything yet.
    Signal<TutorialState> looking;

private:
    void Do(TutorialState step);
};

} // namespace torvane
