#pragma once
#include "engine/scene/Task.h"

namespace torvane {

// Reads what races, slots and waiting cost. Fails when a document can't be had or isn't what it should be; what was
// read before it counts.
Task<> LoadStartConstants();

} // namespace torvane
