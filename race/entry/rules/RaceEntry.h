#pragma once
#include "race/entry/rules/RaceCategories.h"
#include "race/model/PlayerModel.h"
#include "race/model/SceneTransitionController.h"

namespace torvane {

// Pays for the race and notes it as the one to launch. False, and nothing happens, when the cash doesn't reach.
bool EnterRankedRace(RaceMode mode, const GRCategoryInfo& category);
// When the player doesn't race after all. Once.
void GiveEntryFeeBack();

// Draws the circuit of the race that was entered and puts the player's team into it, alone as yet. Its weather is drawn
// here too.
void PrepareRankedRace();

// The player as he races there, with two cars of the same kind.
PlayerModel MakePlayerModel(const Item& car, int circuitId);

} // namespace torvane
