#pragma once
#include "engine/ui/Button.h"
#include "garage/rules/JokerBlueprints.h"
#include "garage/screens/workshop/BlueprintPanel.h"

namespace torvane {

// Offers to give the player's jokers to the shown car, and celebrates when he does.
class JokerPanel : public Component {
public:
    void Show(const Item& car);
    void Hide();
    // They have gone to this car.
    void Celebrate(const Item& car, int32_t jokers);
    void CloseFx() { jokerFx->SetActive(false); }

    // Title, panel and button.
    std::vector<Ref<SceneObject>> jokerPanel;
    Ref<Label> jokerCategoryText;
    // Gives them all, where that makes sense.
    Ref<Button> allButton;
    Ref<Label> allButtonText;
    Ref<BlueprintPanel> jokerBpValue;
    Ref<SceneObject> jokerFx;
    Ref<Label> jokerFxTitle;
    Ref<Button> jokerFxButton;
    Ref<BlueprintPanel> jokerBpController;
    MEMBERS(jokerPanel, jokerCategoryText, allButton, allButtonText, jokerBpValue, jokerFx, jokerFxTitle, jokerFxButton,
            jokerBpController)
    OPERATIONS(CloseFx)

private:
    JokerBlueprints& m_jokers = System<JokerBlueprints>();
};

} // namespace torvane
