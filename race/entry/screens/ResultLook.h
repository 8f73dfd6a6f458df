#pragma once
#include "engine/scene/Picture.h"
#include "engine/ui/Rectangle.h"
#include "race/model/RaceResultEntry.h"

namespace torvane {

// What several lines of a race's result share.

// From the side, in its livery.
std::shared_ptr<const Picture> CarPicture(const RaceResultEntry& car);
// Again and again: the line is the player's.
void RunLightOver(const Rectangle& line, Rectangle& light);

} // namespace torvane
