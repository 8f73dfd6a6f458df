#pragma once
#include "hq/screens/building/GenericStatContainer.h"
#include "hq/screens/building/SlotController.h"

namespace torvane {

// One of the two drivers, with what he and his team bring.
class DriverSeat : public Component {
public:
    void GenerateInformation(const BuildingBadges& badges);
    SlotController& Slot() const { return *Object().Get<SlotController>(); }

    // FIRST_DRIVER or SECOND_DRIVER.
    BuildingType department = BuildingType::EMPTY;
    Ref<Label> topText;
    // Above his team's slots.
    Ref<Label> teamName;
    Ref<GenericStatContainer> statController;
    MEMBERS(department, topText, teamName, statController)
};

} // namespace torvane
