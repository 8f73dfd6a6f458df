/*
 * Fills one driver's seat from the card that lies in the department's slot: the slot itself, the
 * stats of the department and two captions.
 */
#include "hq/screens/building/DriverSeat.h"

#include "engine/scene/ComponentClass.h"
#include "hq/screens/BuildingLook.h"

namespace torvane {

COMPONENT(DriverSeat, "Rectangle")

void DriverSeat::GenerateInformation(const BuildingBadges& badges) {
    const DepartmentSlots& slots = System<DepartmentSlots>();
    const DepartmentSlot& seat = *slots.SeatOf(department);
    Slot().SetSlot(seat);
    Slot().InitialiseSlot(badges);
    statController->ComputeStats(department);
    const std::shared_ptr<Item> driver = slots.CardIn(seat);
    if (!driver) {
        // Without a driver both captions fall back to the department's name.
        topText->SetText(BuildingLook::Name(department));
        return teamName->SetText(BuildingLook::Name(department));
    }
    const std::string& name = driver->Name();
    topText->SetText(name);
    // Takes what follows the last space: "A B C" gives "C". Without a space rfind returns npos,
    // and adding 1 wraps to 0, so the whole name is used.
    teamName->SetKey("BuildingUI.TeamOf", name.substr(name.rfind(' ') + 1));
}

} // namespace torvane
