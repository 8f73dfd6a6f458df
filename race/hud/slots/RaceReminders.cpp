/*
 * Points the player at a control he hasn't used yet by lifting it in the guide beside a message.
 * Introduce waits for room on the drivers' panel, tries a reminder and then goes on to the zoom
 * tip; a target switch tries again. A reminder ends by its timer, by the use of its control or
 * when the panel gets busy, and all these ways meet in EndReminder.
 */
#include "race/hud/slots/RaceReminders.h"

#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "player/races/RaceMemory.h"
#include "player/record/UserService.h"

namespace torvane {

COMPONENT(RaceReminders)

void RaceReminders::OnCreated() {
    EventService& events = System<EventService>();
    events.AddListener(*this, &RaceReminders::HearTurnOffGridCam);
    events.AddListener(*this, &RaceReminders::HearTarget);
    events.AddListener(*this, &RaceReminders::HearTopView);
    events.AddListener(*this, &RaceReminders::HearNext);
}

Routine RaceReminders::Introduce() {
    co_await Until([this] { return drivers->HasRoom(); });
    Remind();
    co_await Until([this] { return !m_guide.IsLifting(); });
    CallTutoZoom();
}

void RaceReminders::Remind() {
    // m_reminded is never cleared, so it also records that the one reminder has been given;
    // m_isOpen tells whether it is still up.
    if (m_reminded || !System<RaceModel>().Moment().IsTutorialDone() || !drivers->HasRoom()) return;
    const Settings& settings = System<Settings>();
    const int races = System<UserService>().Part<RaceMemory>().TotalRaceCompeted;
    if (races == 3 && !settings.HasKey("FirstTime_MiniMapClicked")) RemindOf(*minimapRect, "REMINDER_PROMPT_TOPVIEW");
    // One race tells of it once, here or by its tip.
    using PostTutorialManager::PostTutoStep::FAST_TRACK;
    // RemindOf comes last because it shows the message: the tip counts as shown only if that
    // succeeded.
    if (races == 1 && !settings.HasKey("FirstTime_NextClicked") && !PostTutorialManager::IsOpen(FAST_TRACK) &&
        RemindOf(*autoRaceButton, "FIRSTRACE_PROMPT_FASTTRACK"))
        PostTutorialManager::HearShown(FAST_TRACK);
}

// The race goes on behind it.
bool RaceReminders::RemindOf(SceneObject& control, const char* message) {
    constexpr double kTime = 10;
    // On a refusal no state has changed yet, so a later target switch can try again.
    if (!m_guide.ShowMessage(message, {}, [this] { m_isRead = true; })) return false;
    m_reminded = control;
    m_isOpen = true;
    m_isRead = false;
    m_guide.Lift(control, {.isAlone = false});
    CallLater("Reminder", kTime, [this, &control] { EndReminder(control); });
    return true;
}

// It would lie over what he opens or asks meanwhile.
void RaceReminders::OnFrame() {
    if (m_isOpen && (!drivers->AreControlsFree() || drivers->IsListening())) EndReminder(*m_reminded);
}

void RaceReminders::EndReminder(const SceneObject& control) {
    // The control is compared first, so that using another one leaves m_isOpen alone. The exchange
    // lets only the first end through; the timer may still fire afterwards and then does nothing.
    if (m_reminded != &control || !std::exchange(m_isOpen, false)) return;
    // Another one may have taken its place.
    if (!m_isRead) m_guide.CloseMessage();
    m_guide.PutBack(*m_reminded);
}

} // namespace torvane
