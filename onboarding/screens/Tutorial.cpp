#include "onboarding/screens/Tutorial.h"

#include "onboarding/screens/FirstRaceScript.h"
#include "onboarding/screens/HomeScript.h"
#include "ui/common/OnboardingGuide.h"

namespace torvane {

Tutorial::Tutorial() {
    m_player.tutorialStepEntered.Add(*this, [this] { m_isEntering = true; });
}

void Tutorial::EndFrame() {
    // Some steps only do their work and go on.
    while (std::exchange(m_isEntering, false)) EnterStep();
    GoOnWithoutPlayer();
}

void Tutorial::EnterStep() {
    OnboardingGuide& guide = System<OnboardingGuide>();
    guide.CloseOverlay();
    guide.CloseMessage();
    const TutorialState step = m_player.User.TutoState;
    step <= TutorialState::FIRSTRACE_END ? FirstRaceScript::Enter(step) : HomeScript::Enter(step);
}

void Tutorial::GoOnWithoutPlayer() {
    const TutorialState step = m_player.User.TutoState;
    const StepFacts facts = step <= TutorialState::FIRSTRACE_END ? FirstRaceScript::Facts() : HomeScript::Facts(step);
    if (FindOutlook(step, facts) != StepOutlook::Possible) m_player.IncrementTutorialStep();
}

} // namespace torvane
