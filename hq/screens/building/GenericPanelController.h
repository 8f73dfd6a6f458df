#pragma once
#include "hq/screens/building/BuildingDepartmentController.h"
#include "hq/screens/building/GenericStatContainer.h"

namespace torvane {

// What the screen shows of one building: its departments and what their cards add up to.
class GenericPanelController : public Component {
public:
    // Reads anew all that the player has there.
    virtual void GenerateInformation();
    // None for a slot that isn't shown.
    virtual SlotController* FindSlot(const DepartmentSlot& slot) const;

    // The player has come in. On the first visit after the main tutorial he is told what the building is for.
    virtual void Welcome();
    void OpenInfoPanel();

    BuildingType building = BuildingType::EMPTY;
    std::vector<Ref<BuildingDepartmentController>> departments;
    Ref<GenericStatContainer> statController;
    std::string infoPanelName;
    MEMBERS(building, departments, statController, infoPanelName)
    OPERATIONS(OpenInfoPanel)
};

} // namespace torvane
