/*
 * Closes the inventory on a tap if it is open, and otherwise leaves the tap unhandled.
 */
#include "ui/common/map/ZoneScript.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(ZoneScript)

bool ZoneScript::OnPointerClick(const PointerEvent&) {
    if (!inventory || !inventory->IsActive()) return false;
    inventory->SetActive(false);
    return true;
}

} // namespace torvane
