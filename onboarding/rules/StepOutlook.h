#pragma once
#include "core/kinds/TutorialState.h"
#include "race/sim/DriverState.h"
#include "race/sim/RacingState.h"

#include <array>

namespace torvane {

// What lies before the player, as far as the tutorial's steps ask for it.
struct StepFacts {
    // One of his cars, with the buttons that can be pressed.
    struct Car {
        bool takesPace = false;
        bool takesBoost = false;
        bool takesStop = false;
        // The crew can be asked about its tyres, and its driver be looked at.
        bool takesQuestion = false;
        bool isFollowable = false;

        DriverState pace = DriverState::NEUTRAL;
        bool isBoosting = false;
        bool isTireChoiceOpen = false;
        bool isStopOrdered = false;
        bool isInPits = false;
        // It has stood in its box since the lesson about stops began.
        bool hasStopped = false;

        bool IsStopSettled() const { return isStopOrdered || isInPits || hasStopped; }
    };
    std::array<Car, 2> cars;
    // Of the race's scene.
    RacingState phase = RacingState::NONE;
    bool isRacing = false;
    bool isTopView = false;

    // The welcome pack is being shown.
    bool isPackOpen = false;
    // The building that the step speaks of stands, and the player is inside.
    bool isBuilt = false;
    bool isInside = false;
    // The slot that the step speaks of has its card; others that fit are at rest; he is choosing among them.
    bool isSlotFilled = false;
    bool hasCards = false;
    bool isChoosing = false;
    // A card fills the screen, with all that can be done with it.
    bool isCardOpen = false;
    // The first car part can be upgraded, and has been.
    bool isUpgradable = false;
    bool isUpgraded = false;
    bool hasCar = false;
};

enum class StepOutlook { Possible, Done, Impossible };

// Whether the player can still do what the step waits for. Steps that end by themselves, or by a message that he reads,
// always can. When it is done or impossible, the tutorial goes on, so that no step waits for ever.
StepOutlook FindOutlook(TutorialState step, const StepFacts& facts);

} // namespace torvane
