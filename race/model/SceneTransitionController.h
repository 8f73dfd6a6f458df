#pragma once
#include "engine/scene/System.h"

#include <optional>

namespace torvane {

// What a race leaves for the headquarters: their scenes never exist at the same time. One lives as long as the game.
struct SceneTransitionController {
    // How the home goes on, once.
    enum class NextStep {
        None,
        // What may be offered after a ranked race.
        Offers,
        // Back to the day's races, where a reward may wait or the event goes on.
        Today
    };
    NextStep nextStep = NextStep::None;
    // The cash that the player has earned, until he is back.
    std::optional<int> earnings;
};

} // namespace torvane
