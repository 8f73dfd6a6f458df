#pragma once
#include "app/preview/NewPlayer.h"
#include "race/sim/Weather.h"

namespace torvane {

// From the terms to the practice of a race of his own, as if he had followed all lessons.
void EnterPlayedRace(NewPlayer& player);
// From now to the end.
void SetWeather(Weather weather);
// From the practice until the cars drive.
void StartPlayedRace(ScriptedPlayer& player);
// For so long, or to the flag: he boosts when he can, and comes in when tyres are worn.
void DrivePlayedRace(ScriptedPlayer& player, double seconds);
// The laps are cut short. The player's cars come in one behind the other, the first one at that place.
void EndPlayedRaceAt(ScriptedPlayer& player, int place);
// The same, before or behind all others.
void EndPlayedRace(ScriptedPlayer& player, bool isWon);

} // namespace torvane
