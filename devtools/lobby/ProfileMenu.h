#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/DropDown.h"
#include "engine/ui/TextInput.h"

namespace torvane {

// Names the team and chooses its language, after an offer to sign in. Players have popups for that; this one is the
// staff's.
class ProfileMenu : public Component {
public:
    // Over whatever is shown; once.
    static void Open();
    void SocialNetworkAuthentication();
    void FirstTimeSkipSocialNetwork();
    // Nothing has changed before.
    void ValidateProfile();
    void Skip() { Destroy(Object()); }
    OPERATIONS(SocialNetworkAuthentication, FirstTimeSkipSocialNetwork, ValidateProfile, Skip)

    void OnCreated() override;
    void OnFrame() override;

    Ref<SceneObject> firstTimePanel;
    Ref<SceneObject> setInitialDataPanel;
    Ref<TextInput> nameInputField;
    Ref<DropDown> countryDropdown;
    Ref<Button> continueButton;
    Ref<Button> cancelButton;
    MEMBERS(firstTimePanel, setInitialDataPanel, nameInputField, countryDropdown, continueButton, cancelButton)
};

} // namespace torvane
