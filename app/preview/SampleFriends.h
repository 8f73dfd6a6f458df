#pragma once
#include "engine/scene/World.h"

namespace torvane {

// So many teams are asked and have said yes when it returns, some minutes later. The player is at home.
void MakeFriends(World& world, int count);
// The player has only the car that he drives, with five blueprints to spare, and one blueprint of each other car.
void BeginCollecting();

} // namespace torvane
