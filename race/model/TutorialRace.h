#pragma once
#include "race/sim/TutorialInstructions.h"

namespace torvane {

// What a tutorial race prescribes. Steps count from 0; none for other races.
std::shared_ptr<const TutorialInstructions> LoadTutorialInstructions(int tutoStep);

// In the practice each car is as fast as its place asks for.
void OverrideCarStats(Race& race, const TutorialInstructions& instructions);
void OverrideCarStartingTyre(Race& race, const TutorialInstructions& instructions);
// The place of each car: those that are prescribed, and the others behind them in their order.
std::vector<int> TutorialGrid(const TutorialInstructions& instructions, int carCount);

} // namespace torvane
