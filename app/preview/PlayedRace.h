#pragma once
#include "engine/ui/ScriptedPlayer.h"

namespace torvane {

// From the practice until the cars drive.
void StartPlayedRace(ScriptedPlayer& player);
// The laps are cut short, with the player's cars before or behind all others.
void EndPlayedRace(ScriptedPlayer& player, bool isWon);

} // namespace torvane
