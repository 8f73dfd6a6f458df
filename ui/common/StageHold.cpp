#include "ui/common/StageHold.h"

#include "engine/scene/World.h"

namespace torvane {

StageHold::StageHold() { ++World::Current().System<Count>().holders; }

StageHold::~StageHold() { --World::Current().System<Count>().holders; }

bool StageHold::IsHeld() { return World::Current().System<Count>().holders > 0; }

} // namespace torvane
