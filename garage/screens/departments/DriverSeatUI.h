#pragma once
#include "engine/ui/Button.h"
#include "garage/screens/departments/DriverCardUI.h"
#include "garage/screens/departments/DriverStats.h"

namespace torvane {

// One of the team's two seats: who sits there, and how another driver would do.
class DriverSeatUI : public Component {
public:
    void Show();
    // The candidate can be put here if the player has him and he doesn't sit here already.
    void ShowFor(const Item& candidate, bool canBeAssigned);

    // DriverInventory::kFirstDriver or kSecondDriver.
    int32_t slot = 0;
    Ref<DriverCardUI> driver;
    Ref<SceneObject> noDriver;
    Ref<DriverStats> stats;
    // Where one is chosen for it.
    Ref<Button> assignButton;
    Ref<SceneObject> assignedLabel;
    MEMBERS(slot, driver, noDriver, stats, assignButton, assignedLabel)
};

} // namespace torvane
