#pragma once
#include <string>

namespace torvane {

// The few facts about the player that everything below his record asks for. The record's owner keeps them up to date;
// until there is a record, they are those of a player who is past the tutorial.
struct PlayerStatus {
    // Ends the main tutorial.
    static constexpr int kTutorialDone = 62;
    // From 0 to 83.
    int tutorialState = kTutorialDone;
    int level = 1;
    int totalRaceCompeted = 0;
    std::string playerId;
    // False before there is a record.
    bool isLoaded = false;

    bool IsMainTutorialDone() const { return tutorialState >= kTutorialDone; }
};

} // namespace torvane
