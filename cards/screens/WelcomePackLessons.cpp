/*
 * Moves the tutorial on while the first pack is opened. NoteFlip stamps the time from which
 * MayFlip measures the wait. The comparisons rely on the order of the values in TutorialState.
 */
#include "cards/screens/WelcomePackLessons.h"

#include "engine/scene/World.h"
#include "ui/common/OnboardingGuide.h"

namespace torvane {

using enum TutorialState;

void WelcomePackLessons::NoteTorn() const {
    if (State() == WELCOME_PACK) System<OnboardingGuide>().CloseOverlay();
}

void WelcomePackLessons::NoteFlip() {
    m_lastFlip = World::Current().clock.Time();
    if (State() >= WELCOME_PACK && State() < CLOSE_WELCOME_PACK) m_player.DelayedIncrementTutorialStep();
}

bool WelcomePackLessons::MayFlip() const {
    constexpr double kTimeToRead = 2.5;
    // After a flip at 10.0 the next is allowed from 12.5; the two states named first need no wait.
    return State() > WELCOME_PACK_BUSINESS_DEVELOPER || State() == WELCOME_PACK_DRIVERS2 ||
           World::Current().clock.Time() - m_lastFlip >= kTimeToRead;
}

void WelcomePackLessons::NoteAllShown() const {
    const bool isLast = State() == WELCOME_PACK_CARPART || State() == WELCOME_PACK_BUSINESS_DEVELOPER;
    if (isLast) m_player.DelayedIncrementTutorialStep();
}

void WelcomePackLessons::Close() const {
    // Leaving early skips the remaining steps; a player who is further on isn't set back.
    if (State() >= WELCOME_PACK && State() <= CLOSE_WELCOME_PACK) m_player.SetTutorialStep(HQ_PRESENTATION);
}

} // namespace torvane
