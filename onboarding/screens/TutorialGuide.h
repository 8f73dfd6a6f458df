#pragma once
#include "onboarding/screens/OnboardingMessage.h"
#include "onboarding/screens/OnboardingOverlay.h"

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
    void ShowPinch() override { Overlay().hand->Pinch(); }
    void ShowCarry(const SceneObject& card, const SceneObject& slot) override { Overlay().hand->Carry(card, slot); }

    // Takes the place of an open one.
    bool ShowMessage(std::string_view name, std::string text, std::function<void()> closed) override;
    // With all that would follow it.
    void CloseMessage() override;

private:
    MessageTable m_table = LoadTable();
    Ref<OnboardingOverlay> m_overlay;
    Ref<OnboardingMessage> m_message;

    static MessageTable LoadTable();
    // Made when it is first needed.
    OnboardingOverlay& Overlay();
};

} // namespace torvane
