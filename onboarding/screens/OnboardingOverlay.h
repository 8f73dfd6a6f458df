#pragma once
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "onboarding/screens/OnboardingBubble.h"
#include "onboarding/screens/OnboardingHand.h"
#include "race/model/RaceFlowEvents.h"
#include "ui/common/OnboardingGuide.h"

namespace torvane {

// Darkens the screen but for some controls. They stay where they are and are only shown above the dark. One serves all
// screens; what goes with its screen is forgotten.
class OnboardingOverlay : public Component {
public:
    void Lift(SceneObject& control, const OnboardingGuide::Light& light);
    void PutBack(const SceneObject& control);
    void PutBackAll();
    // `except` doesn't count.
    bool IsLifting(const SceneObject* except = nullptr) const;
    void OnLateFrame() override;

    Ref<SceneObject> dark;
    // A hint, and deeds that are more than a tap. They go when all is put back.
    Ref<OnboardingBubble> bubble;
    Ref<OnboardingHand> hand;
    std::shared_ptr<const Template> lightFrame;
    MEMBERS(dark, bubble, hand, lightFrame)

private:
    struct Lifted {
        Ref<SceneObject> control;
        Ref<Canvas> canvas;
        int formerOrder = 0;
        Ref<SceneObject> frame;
        Ref<CanvasGroup> blinking;
        bool isAlone = false;
    };
    static void Lower(const Lifted& lifted);
    void Blink();
    void Refresh();
    void HearResults(const OnRaceResultPanelDisplay&) { PutBackAll(); }

    std::vector<Lifted> m_lifted;
    float m_blinkTime = 0;
};

} // namespace torvane
