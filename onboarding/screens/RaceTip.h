#pragma once
#include "onboarding/rules/PostTutorialManager.h"
#include "onboarding/screens/OnboardingBubble.h"
#include "race/hud/slots/DriversPanelController.h"

namespace torvane {

// A tip about one of the player's cars, for which the race waits: it points at the one control that can be pressed. It
// ends with the deed, and also when the player closes the choice of tyres or that control goes dead.
class RaceTip : public Component {
public:
    void Show(PostTutorialManager::PostTutoStep step, const DriverSlot& slot);
    static SceneObject& ControlOf(PostTutorialManager::PostTutoStep step, const DriverSlot& slot);
    // Whether its control could be pressed now.
    static bool IsPossible(PostTutorialManager::PostTutoStep step, const DriverSlot& slot);
    void OnLateFrame() override;
    void OnDestroyed() override;

    Ref<OnboardingBubble> bubble;
    MEMBERS(bubble)

private:
    void PointAt(SceneObject& control);
    void HearResults(const OnRaceResultPanelDisplay&) { Destroy(Object()); }

    PostTutorialManager::PostTutoStep m_step{};
    Ref<const DriverSlot> m_slot;
    Ref<SceneObject> m_control;
    RaceHold m_pause;
};

} // namespace torvane
