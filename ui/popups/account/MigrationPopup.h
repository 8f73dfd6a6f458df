#pragma once
#include "engine/scene/Task.h"
#include "engine/ui/TextInput.h"
#include "ui/common/popups/PopupInfo.h"

namespace torvane {

// For players with a code from the game's earlier home. Codes are no longer taken; the makers help by mail.
class MigrationPopup : public PopupInfo {
public:
    void Init() override;

    Ref<TextInput> migrationCodeInputField;
    Ref<Button> contactSupportButton;
    Ref<Label> errorText;
    DERIVED_MEMBERS(PopupInfo, migrationCodeInputField, contactSupportButton, errorText)

private:
    Task<> SendContactUsEmail();
};

} // namespace torvane
