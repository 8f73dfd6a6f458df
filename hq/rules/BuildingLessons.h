#pragma once
#include "core/kinds/BuildingType.h"

namespace torvane {

// Where the tutorial leads through buildings: what it lets the player do, and which steps his deeds end. Each does so
// only in the step that waits for it.
namespace BuildingLessons {

// During the main tutorial only the building that it speaks of opens, and so it is with the drivers' centre.
bool MayEnter(BuildingType building);
void HearEntered(BuildingType building);

// By its button, the back key or anything else.
bool MayLeave();
void HearLeft();

// The chooser of cards, by its buttons or the back key.
bool MayCloseChooser();
// A card was chosen there.
void HearChosen();

void HearInventoryOpened();
// The lesson goes on with the second driver as soon as the player sees his team.
void HearBothDriversInView();

} // namespace BuildingLessons

} // namespace torvane
