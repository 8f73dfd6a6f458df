#pragma once
#include "cards/rules/CardUpgrade.h"
#include "engine/ui/Label.h"

namespace torvane {

// Writes what the next level costs on the button that buys it, and what experience it brings beside it.
void ShowUpgradeOffer(const CardUpgrade& upgrade, Label& button, Label& experience);
// Members learn twice as much on some days.
bool IsExperienceDoubled();

} // namespace torvane
