#pragma once
#include "race/entry/rules/Tickets.h"
#include "race/model/PlayerModel.h"
#include "race/model/RaceTicket.h"

namespace torvane {

// Notes the race as the one to launch, without anything of the last one, and pays for it; while the last one's result
// is still open the fee waits. False, and nothing happens, when the player can't pay.
bool EnterRace(const RaceTicket& ticket);
// The result is known now. Without a fee that has waited for it nothing happens.
void PayEntryFee();
// When the player doesn't race after all. Once.
void GiveEntryFeeBack();
// Goes into this frame's save, with all else that the race costs. Whoever is cut off before still has his fee.
void RecordEntryFee();
// The player sees his race: from here on it has cost its fee, however it ends.
void KeepEntryFee();

// Puts the player's team into the race that was entered, alone as yet. Circuit and weather are drawn here, unless the
// race has its own.
void PrepareRace();

// The player as he races there, with two cars of the same kind.
PlayerModel MakePlayerModel(const Item& car);

} // namespace torvane
