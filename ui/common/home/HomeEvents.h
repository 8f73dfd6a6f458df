#pragma once
#include "core/kinds/EResourcesType.h"
#include "ui/common/home/PanelTag.h"

namespace torvane {

// XP or league points stand on the screen as the record has them, at once or after a run.
struct OnGaugeFilled {
    EResourcesType type{};
};
// All popups of an arrival at the headquarters have been seen.
struct OnArrivalPopupsEnd {};
// Another of the home's main panels is shown, or the same one anew.
struct OnBottomTabChanged {
    PanelTag panel{};
};
// The settings or the newsletter open from the top bar.
struct OnTopBarPageOpened {};
// What waits in the buildings may have changed: their billboards and the way there show it afresh.
struct UpdateBuildingBillboards {};

} // namespace torvane
