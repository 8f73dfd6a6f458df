#include "ui/common/Reach.h"

#include "engine/ui/UserInterface.h"

namespace torvane {

bool IsInReach(const Rectangle& control) {
    const auto there = System<UserInterface>().GetPointer().ObjectsAt(control.ScreenRect().Center());
    return !there.empty() && (there.front() == &control.Object() || there.front()->IsBelow(control.Object()));
}

} // namespace torvane
