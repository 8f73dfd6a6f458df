#pragma once
#include "engine/ui/ScriptedPlayer.h"
#include "race/sim/Weather.h"

namespace torvane {

// From now to the end.
void SetWeather(Weather weather);
// From the practice until the cars drive.
void StartPlayedRace(ScriptedPlayer& player);
// For so long, or to the flag: he boosts when he can, and comes in when tyres are worn.
void DrivePlayedRace(ScriptedPlayer& player, double seconds);
// The laps are cut short, with the player's cars before or behind all others.
void EndPlayedRace(ScriptedPlayer& player, bool isWon);

} // namespace torvane
