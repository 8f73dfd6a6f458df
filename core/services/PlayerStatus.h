#pragma once
#include "core/kinds/TutorialState.h"
#include "engine/scene/System.h"

#include <string>

namespace torvane {

// The few facts about the player that everything below his record asks for. The record's owner keeps them up to date;
// until there is a record, they are those of a player who is past the tutorial.
struct PlayerStatus {
    TutorialState tutorialState = TutorialState::DONE;
    int level = 1;
    int totalRaceCompeted = 0;
    std::string playerId;
    // False before there is a record.
    bool isLoaded = false;

    bool IsMainTutorialDone() const { return tutorialState >= TutorialState::DONE; }
};

} // namespace torvane
