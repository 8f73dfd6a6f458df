/*
 * Tells whether a control can be tapped, by asking the interface which object lies at the
 * control's centre.
 */
#include "ui/common/Reach.h"

#include "engine/ui/UserInterface.h"

namespace torvane {

bool IsInReach(const Rectangle& control) {
    const SceneObject* there = System<UserInterface>().GetPointer().ObjectAt(control.ScreenRect().Center());
    // A child found there, such as a button's caption, counts as the control too; no object at all
    // means out of reach.
    return there && (there == &control.Object() || there->IsBelow(control.Object()));
}

} // namespace torvane
