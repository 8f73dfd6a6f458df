/*
 * Shows who sits in a seat and compares him with a candidate. Who it is gets asked anew each time,
 * so calling again after an assignment is enough.
 */
#include "garage/screens/departments/DriverSeatUI.h"

#include "engine/scene/ComponentClass.h"
#include "hq/rules/AssignDriver.h"

namespace torvane {

COMPONENT(DriverSeatUI, "Rectangle")

void DriverSeatUI::Show() {
    const auto seated = DriverIn(slot);
    driver->Object().SetActive(seated != nullptr);
    noDriver->SetActive(!seated);
    stats->Object().SetActive(seated != nullptr);
    if (!seated) return;
    driver->Setup(seated);
    stats->Show(*seated);
}

void DriverSeatUI::ShowFor(const Item& candidate, bool canBeAssigned) {
    Show();
    const auto seated = DriverIn(slot);
    // An empty seat has nobody to compare with, but can still be assigned.
    if (seated) stats->Compare(*seated, candidate);
    const bool isHere = seated && seated->Id() == candidate.Id();
    assignButton->Object().SetActive(canBeAssigned && !isHere);
    assignedLabel->SetActive(isHere);
}

} // namespace torvane
