#pragma once
#include "engine/scene/Task.h"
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

    Ref<Label> maxCharacters;
    Ref<TextInput> inputField;
    // Takes the name that he has elsewhere.
    Ref<Button> syncName;
    DERIVED_MEMBERS(PopupInfo, maxCharacters, inputField, syncName)

private:
    void Validate(bool restarts);
    Task<> SyncName();
};

} // namespace torvane
