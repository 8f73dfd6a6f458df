#include "race/hud/slots/DriverPrompts.h"

#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "player/races/RaceMemory.h"
#include "player/record/UserService.h"

namespace torvane {

COMPONENT(DriverPrompts)

namespace {

constexpr float kSafeTime = 5;
// Seconds for which a car that could be pushed is pointed at, and how often in a race.
constexpr double kPushTime = 5;
constexpr int kMostPushes = 2;
constexpr double kLeastBoostTime = 3;
constexpr double kBoostPause = 10;
// The race goes on behind it.
constexpr double kReminderTime = 10;
constexpr int kHintPoints = 500;
constexpr int kEnginePoints = 499;
// The rest of the screen stays as it is, and the gauges beside it can be read.
constexpr OnboardingGuide::Light kHint{.hasHand = false, .isAlone = false};
constexpr OnboardingGuide::Light kReminder{.isAlone = false};
constexpr OnboardingGuide::Light kWarning{.hasHand = false, .blinks = true, .isAlone = false};

double Now() { return World::Current().clock.Time(); }
bool SparesEngine(const DriverSlot& slot) { return slot.Pace().Chosen() <= DriverState::MINUSONE; }

} // namespace

void DriverPrompts::OnCreated() {
    EventService& events = System<EventService>();
    events.AddListener(*this, &DriverPrompts::HearBoostAdvice);
    events.AddListener(*this, &DriverPrompts::HearBoost);
    events.AddListener(*this, &DriverPrompts::HearTurnOffGridCam);
    events.AddListener(*this, &DriverPrompts::HearTarget);
    events.AddListener(*this, &DriverPrompts::HearTopView);
    events.AddListener(*this, &DriverPrompts::HearNext);
}

bool DriverPrompts::IsBeginner(int mostLeaguePoints) {
    return System<UserService>().User.LeaguePoints() <= mostLeaguePoints;
}

bool DriverPrompts::IsFreeToShow(const DriverSlot& slot) const {
    return !m_guide.IsLifting() && !m_model.race.cars[slot.Car()].pitstop && IsBeginner(kHintPoints);
}

void DriverPrompts::OnFrame() {
    const RaceMoment moment = m_model.Moment();
    if (!moment.IsTutorialDone() || moment.phase != RacingState::RACE || !drivers->panel->IsActive()) return;
    for (size_t i = 0; i < m_prompts.size(); ++i) {
        DriverSlot& slot = drivers->Slot(static_cast<int>(i));
        if (slot.Car() == -1) continue;
        PromptPush(slot, m_prompts[i], World::Current().clock.FrameTime());
        if (slot.HasEngineRunLow()) PromptEngine(slot, m_prompts[i]);
        // The race goes on with the deed, not only with a tap beside it.
        if (m_warned == &slot && SparesEngine(slot)) m_guide.CloseMessage();
        PromptPreserve(slot, m_prompts[i]);
    }
}

void DriverPrompts::PromptPush(const DriverSlot& slot, Prompt& prompt, float delta) {
    const int car = slot.Car();
    const bool isHealthy = m_model.race.reliability[car].currentAmount > slot.reliability->GetSafeReliabiltyThreshold();
    const bool isSeen = prompt.isPushShown && Now() - prompt.pushShownAt > kPushTime;
    if (!isHealthy || isSeen || m_model.race.driveModes[car] == DriverState::TWO || m_model.race.progress[car].finish ||
        m_model.race.cars[car].pitstop || raceOptions->IsActive()) {
        prompt.safeTime = 0;
        return HidePush(slot, prompt);
    }
    prompt.safeTime += delta;
    if (prompt.safeTime <= kSafeTime || prompt.isPushShown || m_pushes == kMostPushes || !IsFreeToShow(slot)) return;
    ++m_pushes;
    prompt.isPushShown = true;
    prompt.pushShownAt = Now();
    m_guide.Lift(*slot.tutorialPush, kHint);
}

void DriverPrompts::HidePush(const DriverSlot& slot, Prompt& prompt) {
    if (std::exchange(prompt.isPushShown, false)) PutBack(*slot.tutorialPush);
}

void DriverPrompts::HearBoostAdvice(const OnShouldHighlightBoost& event) {
    const DriverSlot& slot = drivers->Slot(event.indexDriver);
    Prompt& prompt = m_prompts.at(static_cast<size_t>(event.indexDriver));
    event.highlight ? PromptBoost(slot, prompt) : HideBoost(slot, prompt);
}

// Only for a driver who attacks already.
void DriverPrompts::PromptBoost(const DriverSlot& slot, Prompt& prompt) {
    if (prompt.boostShownAt >= 0 || !m_model.Moment().IsTutorialDone() || !slot.Controls().boost ||
        slot.Pace().Chosen() != DriverState::TWO || Now() - m_lastBoostEnd < kBoostPause || !IsFreeToShow(slot)) {
        return;
    }
    prompt.boostShownAt = Now();
    m_guide.Lift(slot.boostButtonScript->Object(), kHint);
}

void DriverPrompts::HideBoost(const DriverSlot& slot, Prompt& prompt) {
    if (prompt.boostShownAt < 0 || Now() - prompt.boostShownAt < kLeastBoostTime) return;
    prompt.boostShownAt = -1;
    m_lastBoostEnd = Now();
    PutBack(slot.boostButtonScript->Object());
}

void DriverPrompts::HearBoost(const OnBoostConfirmed& event) {
    const int slot = drivers->CarByIndex(event.indexCar);
    if (slot != -1) HideBoost(drivers->Slot(slot), m_prompts.at(static_cast<size_t>(slot)));
}

void DriverPrompts::PromptEngine(DriverSlot& slot, Prompt& prompt) {
    if (m_isEngineShown || !IsBeginner(kEnginePoints) || slot.Pace().IsLocked() || SparesEngine(slot)) return;
    const bool isShown = m_guide.ShowMessage("OUTOFTUTO_RACECREW_NOTIF_ENGINE", {}, [this, &slot] {
        m_warned = nullptr;
        if (!SparesEngine(slot)) slot.Pace().Choose(DriverState::MINUSTWO, false);
    });
    if (!isShown) return;
    m_isEngineShown = true;
    m_warned = slot;
    for (size_t i = 0; i < m_prompts.size(); ++i) {
        const DriverSlot& other = drivers->Slot(static_cast<int>(i));
        HidePush(other, m_prompts[i]);
        HideBoost(other, m_prompts[i]);
    }
    prompt.isPreserveShown = true;
    m_guide.Lift(*slot.tutorialPreserve, kHint);
}

// The paces that save the car blink until he takes one, in every league.
void DriverPrompts::PromptPreserve(const DriverSlot& slot, Prompt& prompt) {
    const int car = slot.Car();
    const bool isInDanger =
        m_model.race.reliability[car].currentAmount <= slot.reliability->GetLowReliabiltyThreshold();
    const bool isMeant = isInDanger && slot.Controls().driveMode && slot.Pace().Shown() >= DriverState::NEUTRAL;
    if (isMeant == prompt.isPreserveShown || (isMeant && m_guide.IsLifting())) return;
    prompt.isPreserveShown = isMeant;
    isMeant ? m_guide.Lift(*slot.tutorialPreserve, kWarning) : PutBack(*slot.tutorialPreserve);
}

void DriverPrompts::PutBack(SceneObject& control) {
    m_guide.PutBack(control);
    if (!m_guide.IsLifting()) m_guide.CloseOverlay();
}

// After his first race he learns to let it run, after the third to look from above; until he has done it once.
void DriverPrompts::Remind() {
    if (!m_model.Moment().IsTutorialDone() || m_reminded) return;
    const Settings& settings = System<Settings>();
    const int races = System<UserService>().Part<RaceMemory>().TotalRaceCompeted;
    if (races == 3 && !settings.HasKey("FirstTime_MiniMapClicked")) RemindOf(*minimapRect, "REMINDER_PROMPT_TOPVIEW");
    if (races == 1 && !settings.HasKey("FirstTime_NextClicked"))
        RemindOf(*autoRaceButton, "FIRSTRACE_PROMPT_FASTTRACK");
}

void DriverPrompts::RemindOf(SceneObject& control, const char* message) {
    if (!m_guide.ShowMessage(message, {}, [this] { m_isReminderRead = true; })) return;
    m_reminded = control;
    m_isReminderOpen = true;
    m_isReminderRead = false;
    m_guide.Lift(control, kReminder);
    CallLater("Reminder", kReminderTime, [this, &control] { EndReminder(control); });
}

void DriverPrompts::EndReminder(SceneObject& control) {
    if (m_reminded != &control || !std::exchange(m_isReminderOpen, false)) return;
    // Another one may have taken its place.
    if (!m_isReminderRead) m_guide.CloseMessage();
    PutBack(control);
}

} // namespace torvane
