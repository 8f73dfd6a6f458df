/*
 * Shows the one of three looks that matches the state of a category's tab, and lets its button be
 * pressed unless it is locked.
 */
#include "garage/screens/departments/GRController.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(GRController)

void GRController::SetGroupState(GroupState state) {
    m_state = state;
    unselectedParent->SetActive(state == GroupState::Unselected);
    selectedParent->SetActive(state == GroupState::Selected);
    lockedParent->SetActive(state == GroupState::Locked);
    Object().Get<Button>()->isInteractable = state != GroupState::Locked;
}

} // namespace torvane
