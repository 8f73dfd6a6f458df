#pragma once
#include "backend/local/ServerContext.h"
#include "backend/local/StoredPlayer.h"

namespace torvane {

// What new days and months change in the player's record. Each date and each month counts once, in whatever order his
// device's clock shows them.

// The day of the first save is his first.
void NoteFirstDay(ServerContext& context);
// Each later save tells that the last load has reached him: what it has begun counts from then on.
void NoteArrival(ServerContext& context);
// Lets the day begin unless it has before, and returns on how many he has come, with this one.
int32_t BeginDay(ServerContext& context, StoredPlayer& player);
// Each month's season has its own race points and pass. One that runs again has them back; one that is over is summed
// up for the player to confirm.
void BeginSeason(ServerContext& context, StoredPlayer& player);

} // namespace torvane
