#pragma once
#include "hq/screens/building/DriverSeat.h"
#include "hq/screens/building/GenericPanelController.h"

namespace torvane {

// The drivers' centre: two drivers, a team for each, and the rooms that both share.
class DriverPanelController : public GenericPanelController {
public:
    void GenerateInformation() override;
    SlotController* FindSlot(const DepartmentSlot& slot) const override;
    // Out of here, and to all drivers in the workshop.
    void GoTo3DDriversView();
    void OnFrame() override;

    std::vector<Ref<DriverSeat>> seats;
    DERIVED_MEMBERS(GenericPanelController, seats)
    DERIVED_OPERATIONS(GenericPanelController, GoTo3DDriversView)
};

} // namespace torvane
