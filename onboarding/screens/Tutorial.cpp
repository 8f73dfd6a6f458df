/*
 * Moves the tutorial on at the end of a frame, in the race up to FIRSTRACE_END and at home after
 * it. The event of a new step merely raises m_isEntering, which outlasts a wait between the two
 * places. GoOn then passes over the step if it is idle, or else has the script of its place do the
 * work. As both can bring the next step, EndFrame repeats this while there is one to enter.
 */
#include "onboarding/screens/Tutorial.h"

#include "core/config/DebugOptions.h"
#include "core/events/EventService.h"
#include "core/scenes/ChangeScene.h"
#include "core/services/PlayerStatus.h"
#include "onboarding/screens/FirstRaceScript.h"
#include "onboarding/screens/HomeScript.h"
#include "race/model/RaceModel.h"
#include "ui/common/OnboardingGuide.h"
#include "ui/common/home/BottomPanelController.h"

namespace torvane {

Tutorial::Tutorial() {
    m_player.tutorialStepEntered.Add(*this, [this] { m_isEntering = true; });
    System<EventService>().AddLastingListener(*this, &Tutorial::HearArrival);
}

void Tutorial::EndFrame() {
    SkipIfWanted();
    if (m_isArriving && !Transition::IsDown()) {
        m_isArriving = false;
        HomeScript::Arrive();
    }
    while (GoOn()) {
    }
}

// Some steps only do their work and go on, and what a step that is skipped would show never appears.
bool Tutorial::GoOn() {
    // Between two places it waits.
    const bool isAtHome = FindSystem<BottomPanelController>();
    const bool isInRace = System<RaceModel>().phase != RacingState::NONE;
    if (m_player.User.TutoState <= TutorialState::FIRSTRACE_END ? !isInRace : !isAtHome) return false;
    if (IsStepIdle()) {
        m_player.IncrementTutorialStep();
    } else if (std::exchange(m_isEntering, false)) {
        // The flag has fallen by now, so a step whose work goes on at once can raise it again, and
        // the loop takes the next one too.
        EnterStep();
    }
    return m_isEntering;
}

void Tutorial::EnterStep() {
    OnboardingGuide& guide = System<OnboardingGuide>();
    guide.CloseOverlay();
    guide.CloseMessage();
    // Read after the message has closed, since what follows a message may move the step on.
    const TutorialState step = m_player.User.TutoState;
    step <= TutorialState::FIRSTRACE_END ? FirstRaceScript::Enter(step) : HomeScript::Enter(step);
}

void Tutorial::SkipIfWanted() const {
    if (!DebugOptions::Current().SkipTutorial || !System<PlayerStatus>().isLoaded || System<ChangeScene>().IsLoading())
        return;
    DebugOptions::Current().SkipTutorial = false;
    if (!m_player.User.IsMainTutorialDone()) HomeScript::Skip();
}

bool Tutorial::IsStepIdle() const {
    const TutorialState step = m_player.User.TutoState;
    const StepFacts facts = step <= TutorialState::FIRSTRACE_END ? FirstRaceScript::Facts() : HomeScript::Facts(step);
    return FindOutlook(step, facts) != StepOutlook::Possible;
}

} // namespace torvane
