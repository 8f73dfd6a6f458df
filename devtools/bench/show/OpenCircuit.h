#pragma once
#include "engine/scene/Task.h"

namespace torvane {

// Opens a circuit's scene beside the bench's own. Nobody leads a race there by himself.
Task<> OpenCircuit(int circuitId);

} // namespace torvane
