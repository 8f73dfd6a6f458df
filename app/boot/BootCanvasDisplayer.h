#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"

namespace torvane {

// The boot screen around the loading bar: version, player id, and a new player's terms with their two buttons.
class BootCanvasDisplayer : public Component {
public:
    void OnCreated() override { EnablePoliciesText(false); }
    void Init();
    std::string GetVersionNumber() const;
    void EnablePoliciesText(bool value) { policiesText->Object().SetActive(value); }

    // In place of the loading bar, over the grid of the first race.
    void ShowTerms();
    void Accept();
    void OpenSignInPopup();
    void OpenPrivacyPolicy() { OpenAddress("Privacy.Policy"); }
    void OpenTermsOfService() { OpenAddress("Settings.TermsAndConditions"); }

    Ref<Button> acceptButton;
    Ref<Button> iAlreadyHaveAnAccount;
    Ref<CanvasGroup> introCg;
    Ref<CanvasGroup> launchRaceCg;
    Ref<Label> versionNumber;
    Ref<Label> debugPlayerId;
    Ref<Label> policiesText;
    MEMBERS(acceptButton, iAlreadyHaveAnAccount, introCg, launchRaceCg, versionNumber, debugPlayerId, policiesText)
    OPERATIONS(Accept, OpenSignInPopup, OpenPrivacyPolicy, OpenTermsOfService)

private:
    void OpenAddress(const char* key);
};

} // namespace torvane
