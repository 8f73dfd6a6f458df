#pragma once
#include "onboarding/screens/OnboardingMessage.h"
#include "onboarding/screens/OnboardingOverlay.h"
#include "onboarding/screens/RaceTip.h"

namespace torvane {

// Guides the player with the manager's messages and with controls lifted out of the dark.
class TutorialGuide : public OnboardingGuide {
public:
    void Lift(SceneObject& control, const Light& light) override;
    void PutBack(SceneObject& control) override;
    void PutBackAll() override;
    bool IsLifting() const override { return m_overlay && m_overlay->IsLifting(); }
    void CloseOverlay() override { PutBackAll(); }
    void ShowHint(const SceneObject& control, std::string words) override {
        Overlay().bubble->PointTowards(control, OnboardingBubble::Side::Below, std::move(words));
    }
    void ShowPinch(const SceneObject& hint) override { Overlay().hand->PinchWhile(hint); }
    void ShowCarry(const SceneObject& card, const SceneObject& slot) override { Overlay().hand->Carry(card, slot); }

    // Takes the place of an open one.
    bool ShowMessage(std::string_view name, std::string text, std::function<void()> closed) override;
    // With all that would follow it.
    void CloseMessage() override;
    bool IsSpeaking() const override { return m_message && m_message->IsOpen(); }
    void HideMessage() override {
        if (m_message) m_message->CloseWithoutDestroy();
    }

    // One at a time, and only where nothing else is pointed at or read.
    void HandleStep(PostTutorialManager::PostTutoStep step, int driver) override;
    void FinishStep(PostTutorialManager::PostTutoStep step) override;

private:
    bool ShowTip(PostTutorialManager::PostTutoStep step, int driver);

    MessageTable m_table = LoadTable();
    Ref<OnboardingOverlay> m_overlay;
    Ref<OnboardingMessage> m_message;
    Ref<RaceTip> m_tip;

    static MessageTable LoadTable();
    // Made when it is first needed.
    OnboardingOverlay& Overlay();
};

} // namespace torvane
