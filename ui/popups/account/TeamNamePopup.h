#pragma once
#include "engine/scene/Task.h"
#include "engine/scene/motion/Animator.h"
#include "engine/ui/TextInput.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

struct TeamNaming {
    static constexpr const char* kLayout = "TeamNamePopup";
    // The first run ends with it.
    bool restartsAfterName = false;
};

// The player gives his team its name; whoever leaves the line empty keeps the old one.
class TeamNamePopup : public PopupFor<TeamNaming> {
public:
    void Show(const TeamNaming& order) override;
    // When the cheers are over.
    void Leave();

    Ref<Label> maxCharacters;
    Ref<TextInput> inputField;
    // Takes the name that he has elsewhere.
    Ref<Button> syncName;
    Ref<Animator> animator;
    DERIVED_MEMBERS(PopupInfo, maxCharacters, inputField, syncName, animator)
    DERIVED_OPERATIONS(PopupInfo, Leave)

private:
    void Validate();
    Task<> SyncName();
    void EnableControls(bool enable);

    TeamNaming m_order;
};

} // namespace torvane
