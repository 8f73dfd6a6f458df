#pragma once
#include "engine/ui/Label.h"
#include "hq/rules/SlotTable.h"

namespace torvane {

// What a locked slot costs, paler while the player can't pay it.
void ShowSlotPrice(Label& label, const DepartmentSlot& slot);

} // namespace torvane
