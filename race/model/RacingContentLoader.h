#pragma once
#include "engine/scene/Task.h"

namespace torvane {

// Fills the game's RacingContent and the tuning of its RaceModel, as every start does: circuits from the built-in data,
// all else from the content documents. Fails when cars or drivers can't be had, or when two records share an id.
Task<> LoadRacingContents();

} // namespace torvane
