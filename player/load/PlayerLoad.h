#pragma once
#include "backend/client/records/PreLoadUserResponse.h"
#include "player/record/UserService.h"

namespace torvane {

// Makes a stored record the running game's player, with his cards, buildings, jobs, season and milestones. The
// catalogue of cards has to be loaded. In the first run the record comes from the application itself, and the player
// begins with the first race.
Task<> LoadPlayer(PreLoadUserResponse response, bool isFirstRun);
// Takes the cards as the backend has them now, after what waits to be saved has gone out. The backend has none before
// the main tutorial is done.
Task<> ReloadInventory();

} // namespace torvane
