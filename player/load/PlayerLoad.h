#pragma once
#include "backend/client/records/PreLoadUserResponse.h"
#include "player/record/UserService.h"

namespace torvane {

// Makes a stored record the running game's player, with his cards, buildings, jobs, season and milestones. The
// catalogue of cards has to be loaded. In the first run the record comes from the application itself, and the player
// begins with the first race.
Task<> LoadPlayer(PreLoadUserResponse response, bool isFirstRun);

} // namespace torvane
