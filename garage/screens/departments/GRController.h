#pragma once
#include "engine/ui/Button.h"

namespace torvane {

// The tab of one category.
class GRController : public Component {
public:
    enum class GroupState { Unselected, Selected, Locked };

    GroupState GetGroupState() const { return m_state; }
    // A locked one can't be pressed.
    void SetGroupState(GroupState state);

    Ref<SceneObject> unselectedParent;
    Ref<SceneObject> selectedParent;
    Ref<SceneObject> lockedParent;
    // Something new waits in the category.
    Ref<SceneObject> newLabel;
    MEMBERS(unselectedParent, selectedParent, lockedParent, newLabel)

private:
    GroupState m_state = GroupState::Unselected;
};

} // namespace torvane
