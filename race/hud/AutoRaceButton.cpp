/*
 * Turns a press into OnNextButtonPressed and a later OnNextFinished, kept more than minPressTime
 * apart even for a short tap. A release that comes too early is only noted, and OnFrame carries it
 * out when the time is up; disabling the button ends the press at once.
 */
#include "race/hud/AutoRaceButton.h"

#include "core/events/EventService.h"
#include "core/services/PlayerStatus.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "race/model/RaceFlowEvents.h"
#include "ui/common/OnboardingGuide.h"

namespace torvane {

COMPONENT(AutoRaceButton, "Rectangle")

namespace {

using enum PostTutorialManager::PostTutoStep;

// The reminder of this button ends with its first use.
void RememberUse() {
    if (System<PlayerStatus>().IsMainTutorialDone()) System<Settings>().FirstTime("FirstTime_NextClicked");
}

} // namespace

bool AutoRaceButton::OnPointerDown(const PointerEvent&) {
    m_isReleasedEarly = false;
    // A new touch while an early release is waiting continues the old press: the note is cleared
    // above, the time runs on and no second event is raised.
    if (m_isPressed) return true;
    m_isPressed = true;
    m_elapsed = 0;
    RememberUse();
    System<OnboardingGuide>().FinishStep(FAST_TRACK);
    EventService::Raise(OnNextButtonPressed{});
    return true;
}

void AutoRaceButton::OnPointerUp(const PointerEvent&) {
    constexpr float kHeld = 1;
    m_elapsed > kHeld ? System<OnboardingGuide>().FinishStep(FAST_TRACK_HOLD)
                      : System<OnboardingGuide>().HandleStep(FAST_TRACK_HOLD);
    if (m_elapsed > minPressTime) {
        Release();
    } else {
        m_isReleasedEarly = true;
    }
}

void AutoRaceButton::OnFrame() {
    if (!m_isPressed) return;
    m_elapsed += World::Current().clock.UnscaledFrameTime();
    if (m_isReleasedEarly && m_elapsed > minPressTime) Release();
}

void AutoRaceButton::Release() {
    // Disabling comes here even when nothing is pressed; the exchange lets one end at most follow
    // each press.
    if (std::exchange(m_isPressed, false)) EventService::Raise(OnNextFinished{});
}

} // namespace torvane
