/*
 * Shows one place of a department in the view asked for if the place is open, or else as locked,
 * with a price and a button to buy it.
 */
#include "hq/screens/building/JobTile.h"

#include "engine/scene/ComponentClass.h"
#include "hq/rules/DepartmentSlots.h"
#include "hq/screens/building/SlotPrice.h"
#include "hq/screens/building/UnlockSlotPopup.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(JobTile, "Rectangle")

void JobTile::Show(const DepartmentSlot& slot, View view) {
    const bool isOpen = System<DepartmentSlots>().IsOpen(slot);
    running->SetActive(isOpen && view == View::Running);
    over->SetActive(isOpen && view == View::Over);
    empty->SetActive(isOpen && view == View::Empty);
    locked->SetActive(!isOpen);
    if (isOpen) return;
    const auto place = static_cast<size_t>(slot.place);
    ShowSlotPrice(*price, slot);
    // The offer is copied into the listener, so a later tap doesn't depend on `slot`, which is
    // only a reference.
    buy->SetListener(*this, [offer = UnlockSlot{slot.building, place}] { System<PopupController>().Open(offer); });
}

} // namespace torvane
