#pragma once
#include <cstdint>

namespace torvane {

// Blueprints that the player has beyond those that their cars need.
namespace SpareBlueprints {

// Those that he has promised to nobody.
int32_t Count(int32_t car);
// One changes hands. None does that its car still needs.
void GiveAway(int32_t car);

} // namespace SpareBlueprints

} // namespace torvane
