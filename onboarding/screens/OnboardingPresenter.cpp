/*
 * Carries out what a layout or clip asks for: darkens a rectangle, speaks small or large with a
 * place to tap, and moves the hand. Small speech hides the manager's object; large speech brings
 * it back and hides the small bubble. Close ends the show, and TapScreen gets there once no text
 * is being written.
 */
#include "onboarding/screens/OnboardingPresenter.h"

#include "core/audio/SoundManager.h"
#include "engine/base/Texts.h"
#include "engine/scene/ComponentClass.h"
#include "ui/common/TextWriter.h"

namespace torvane {

COMPONENT(OnboardingPresenter)

void OnboardingPresenter::HideRect(Anchors area) {
    dark->Object().Get<Rectangle>()->anchors = area;
    ShowBackground(true);
}

void OnboardingPresenter::SetBaseBubbleText(std::string key) {
    constexpr float kHeight = 0.5f;
    manager->SetActive(false);
    anywhere->SetActive(true);
    bubble->Say(System<Texts>().Get(key), kHeight);
}

void OnboardingPresenter::SetBigText(std::string key) {
    // Has to come first, since it also turns off the large bubble that the next line turns on.
    ShowManagerWithoutText();
    bigBubble->SetActive(true);
    anywhere->SetActive(true);
    System<TextWriter>().WriteText(*this, System<Texts>().Get(key), 0, *bigText);
    System<SoundManager>().PlaySound("PopUp_Open", 0.5f);
}

void OnboardingPresenter::ShowManagerWithoutText() {
    bubble->Object().SetActive(false);
    manager->SetActive(true);
    bigBubble->SetActive(false);
}

void OnboardingPresenter::TapScreen() {
    TextWriter& writer = System<TextWriter>();
    writer.isWriting() ? writer.SkipWriting() : Close();
}

void OnboardingPresenter::Close() {
    for (const auto& part : {anywhere, manager}) part->SetActive(false);
    bubble->Object().SetActive(false);
    hand->Stop();
    ShowBackground(false);
}

} // namespace torvane
