#pragma once
#include <string>

namespace torvane {

// What a pack holds for certain, rarity by rarity in its colour. `isLong`: a line for each, with its name.
std::string BoosterText(const std::string& booster, bool isLong);
// How likely a blueprint is of each rarity, in the player's division.
std::string DropRateText();

} // namespace torvane
