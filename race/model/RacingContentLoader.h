#pragma once
#include "core/content/RacingContent.h"
#include "engine/scene/Task.h"

namespace torvane {

// Fills the game's RacingContent and the tuning of its RaceModel, as every start does: circuits from the built-in data,
// all else from the content documents. Fails when cars or drivers can't be had, or when two records share an id.
Task<> LoadRacingContents();

// Most starts lead home, and the grounds are half of all that is read: the first race brings them.
std::shared_ptr<const CircuitDataVO> GroundOf(const CircuitVO& circuit);

// All that races need without a player's record and a backend: the services that they ask for, and their content.
Task<> PrepareRacesAlone();

} // namespace torvane
