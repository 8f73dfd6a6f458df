#include "onboarding/screens/Tutorial.h"

#include "core/config/DebugOptions.h"
#include "core/events/EventService.h"
#include "core/scenes/ChangeScene.h"
#include "core/services/PlayerStatus.h"
#include "onboarding/screens/FirstRaceScript.h"
#include "onboarding/screens/HomeScript.h"
#include "ui/common/OnboardingGuide.h"
#include "ui/common/home/BottomPanelController.h"

namespace torvane {

Tutorial::Tutorial() {
    m_player.tutorialStepEntered.Add(*this, [this] { m_isEntering = true; });
    System<EventService>().dropped.Add(*this, [this] { HearArrivals(); });
    HearArrivals();
}

void Tutorial::HearArrivals() { System<EventService>().AddListener(*this, &Tutorial::HearArrival); }

void Tutorial::EndFrame() {
    SkipIfWanted();
    if (m_isArriving && !Transition::IsCoveringGame()) {
        m_isArriving = false;
        HomeScript::Arrive();
    }
    // The steps at home wait for it, also during a race or a restart.
    if (m_player.User.TutoState > TutorialState::FIRSTRACE_END && !FindSystem<BottomPanelController>()) return;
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

void Tutorial::SkipIfWanted() const {
    if (!DebugOptions::Current().SkipTutorial || !System<PlayerStatus>().isLoaded || System<ChangeScene>().IsLoading())
        return;
    DebugOptions::Current().SkipTutorial = false;
    if (!m_player.User.IsMainTutorialDone()) HomeScript::Skip();
}

void Tutorial::GoOnWithoutPlayer() {
    const TutorialState step = m_player.User.TutoState;
    const StepFacts facts = step <= TutorialState::FIRSTRACE_END ? FirstRaceScript::Facts() : HomeScript::Facts(step);
    if (FindOutlook(step, facts) != StepOutlook::Possible) m_player.IncrementTutorialStep();
}

} // namespace torvane
