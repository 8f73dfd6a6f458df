#pragma once
#include "onboarding/screens/OnboardingBubble.h"
#include "onboarding/screens/OnboardingHand.h"

namespace torvane {

// What layouts and their clips let the manager do without a lesson: darken a part of the screen, say something large or
// small, and show a deed with her hand.
class OnboardingPresenter : public Component {
public:
    // In shares of the screen. Touches pass through until they are blocked.
    void HideRect(Anchors area);
    void HideAll() { HideRect({{0, 0}, {1, 1}}); }
    void HideLeft(float share) { HideRect({{0, 0}, {share, 1}}); }
    void HideRight(float share) { HideRect({{1 - share, 0}, {1, 1}}); }
    void HideTop(float share) { HideRect({{0, 1 - share}, {1, 1}}); }
    void HideBot(float share) { HideRect({{0, 0}, {1, share}}); }
    void BlockRaycast(bool block) { dark->catchesTouches = block; }
    void ShowBackground(bool show) { dark->Object().SetActive(show); }

    // They take the text's key.
    void SetBaseBubbleText(std::string key);
    void SetBigText(std::string key);
    void ShowManagerWithoutText();
    // The whole text is there at once; the next tap closes.
    void TapScreen();

    void ShowAnimClick() { hand->Tap(); }
    void ShowAnimSlide() { hand->Slide(); }
    void ShowAnimZoom() { hand->Pinch(); }

    void Close();
    OPERATIONS(HideRect, HideAll, HideLeft, HideRight, HideTop, HideBot, BlockRaycast, ShowBackground,
               SetBaseBubbleText, SetBigText, ShowManagerWithoutText, TapScreen, ShowAnimClick, ShowAnimSlide,
               ShowAnimZoom, Close)

    Ref<Image> dark;
    // Takes the taps while she speaks.
    Ref<SceneObject> anywhere;
    Ref<SceneObject> manager;
    Ref<SceneObject> bigBubble;
    Ref<Label> bigText;
    Ref<OnboardingBubble> bubble;
    Ref<OnboardingHand> hand;
    MEMBERS(dark, anywhere, manager, bigBubble, bigText, bubble, hand)
};

} // namespace torvane
