/*
 * Counts the living holds in one shared number, so that with overlapping shows the stage is free
 * only after the last one ends.
 */
#include "ui/common/StageHold.h"

#include "engine/scene/World.h"

namespace torvane {

StageHold::StageHold() { ++System<Count>().holders; }

StageHold::~StageHold() { --System<Count>().holders; }

bool StageHold::IsHeld() { return System<Count>().holders > 0; }

} // namespace torvane
