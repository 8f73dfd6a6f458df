#pragma once
#include "backend/client/records/Friend.h"

#include <string>
#include <vector>

namespace torvane {

// Who has said yes to the player, also while the game was closed. The device remembers whom he has asked until he has
// read their answer, whatever comes in between.
class FriendAnswers {
public:
    // Those who are still to be told, each once.
    std::vector<Friend> TakeNew();
    void NoteRead(const std::string& playerId);

private:
    // On their way to him.
    std::vector<std::string> m_taken;
};

} // namespace torvane
