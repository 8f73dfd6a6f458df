/*
 * Points at the controls a player should use next: push, boost, or the paces that spare an engine.
 * During a race, after the tutorial, OnFrame starts and ends the hints slot by slot; only the
 * boost hint starts from an event. They share one guide, so push and boost wait until it lifts
 * nothing else. Each slot's Prompt remembers what is shown, so that only a lifted control is put
 * back.
 */
#include "race/hud/slots/DriverPrompts.h"

#include "engine/scene/ComponentClass.h"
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
constexpr int kHintPoints = 500;
// Both limits include their own value: at 500 points the hints still come, but the message about
// the engine doesn't.
constexpr int kEnginePoints = 499;
// The rest of the screen stays as it is, and the gauges beside it can be read.
constexpr OnboardingGuide::Light kHint{.hasHand = false, .isAlone = false};
constexpr OnboardingGuide::Light kWarning{.hasHand = false, .blinks = true, .isAlone = false};

double Now() { return World::Current().clock.Time(); }
// Chosen is the lasting pace: the one that a boost or the pit lane forces doesn't count here.
bool SparesEngine(const DriverSlot& slot) { return slot.Pace().Chosen() <= DriverState::MINUSONE; }

} // namespace

void DriverPrompts::OnCreated() { System<EventService>().AddListener(*this, &DriverPrompts::HearBoostAdvice); }

bool DriverPrompts::IsBeginner(int mostLeaguePoints) {
    return System<UserService>().User.LeaguePoints() <= mostLeaguePoints;
}

bool DriverPrompts::MayHint() const {
    return !m_guide.IsLifting() && drivers->AreControlsFree() && IsBeginner(kHintPoints);
}

bool DriverPrompts::IsEngineInDanger(const DriverSlot& slot) const {
    const Race& race = m_model.race;
    return !race.progress[slot.Car()].lastMeters &&
           race.reliability[slot.Car()].currentAmount <= slot.reliability->GetLowReliabilityThreshold();
}

void DriverPrompts::OnFrame() {
    const RaceMoment moment = m_model.Moment();
    if (!moment.IsTutorialDone() || moment.phase != RacingState::RACE || !drivers->panel->IsActive()) return;
    for (size_t i = 0; i < m_prompts.size(); ++i) {
        DriverSlot& slot = drivers->Slot(static_cast<int>(i));
        Prompt& prompt = m_prompts[i];
        if (slot.Car() == -1) continue;
        PromptPush(slot, prompt, World::Current().clock.FrameTime());
        if (IsBoostHintOver(slot, prompt)) HideBoost(slot, prompt);
        PromptEngine(slot, prompt);
        // The race goes on with the deed, not only with a tap beside it.
        if (m_warned == &slot && SparesEngine(slot)) m_guide.CloseMessage();
        PromptPreserve(slot, prompt);
    }
}

void DriverPrompts::PromptPush(const DriverSlot& slot, Prompt& prompt, float delta) {
    const int car = slot.Car();
    const bool isHealthy =
        m_model.race.reliability[car].currentAmount > slot.reliability->GetSafeReliabilityThreshold();
    // True once the hint has stood for more than 5 seconds; the branch below then takes it away
    // and starts the safe time from 0.
    const bool isSeen = prompt.isPushShown && Now() - prompt.pushShownAt > kPushTime;
    if (!isHealthy || isSeen || m_model.race.driveModes[car] == DriverState::TWO || !slot.Controls().driveMode ||
        !drivers->AreControlsFree()) {
        prompt.safeTime = 0;
        return HidePush(slot, prompt);
    }
    prompt.safeTime += delta;
    // The time goes on counting while the guide is busy, so the hint can come as soon as it is
    // free. The slots share the count of pushes.
    if (prompt.safeTime <= kSafeTime || prompt.isPushShown || m_pushes == kMostPushes || !MayHint()) return;
    ++m_pushes;
    prompt.isPushShown = true;
    prompt.pushShownAt = Now();
    m_guide.Lift(*slot.tutorialPush, kHint);
}

void DriverPrompts::HidePush(const DriverSlot& slot, Prompt& prompt) {
    if (std::exchange(prompt.isPushShown, false)) m_guide.PutBack(*slot.tutorialPush);
}

void DriverPrompts::HearBoostAdvice(const OnShouldHighlightBoost& event) {
    Prompt& prompt = m_prompts.at(static_cast<size_t>(event.indexDriver));
    prompt.isBoostAdvised = event.highlight;
    if (event.highlight) PromptBoost(drivers->Slot(event.indexDriver), prompt);
}

// Only for a driver who attacks already.
void DriverPrompts::PromptBoost(const DriverSlot& slot, Prompt& prompt) {
    // Tried only when advice arrives; if a condition fails, nothing is kept for later. A hint that
    // ended at second 40 blocks the next until 50.
    if (prompt.boostShownAt >= 0 || !m_model.Moment().IsTutorialDone() || !slot.Controls().boost ||
        slot.Pace().Chosen() != DriverState::TWO || Now() - m_lastBoostEnd < kBoostPause || !MayHint()) {
        return;
    }
    prompt.boostShownAt = Now();
    m_guide.Lift(slot.boostButtonScript->Object(), kHint);
}

bool DriverPrompts::IsBoostHintOver(const DriverSlot& slot, const Prompt& prompt) const {
    // Advice withdrawn after 1 second leaves the hint up until 3; losing the button or the
    // controls ends it at once.
    const bool isSeen = Now() - prompt.boostShownAt >= kLeastBoostTime;
    return (isSeen && !prompt.isBoostAdvised) || !slot.Controls().boost || !drivers->AreControlsFree();
}

void DriverPrompts::HideBoost(const DriverSlot& slot, Prompt& prompt) {
    // OnFrame also gets here with no hint shown. Going on would set m_lastBoostEnd each time, and
    // the pause would never run out.
    if (std::exchange(prompt.boostShownAt, -1.0) < 0) return;
    m_lastBoostEnd = Now();
    m_guide.PutBack(slot.boostButtonScript->Object());
}

// Once in a race.
void DriverPrompts::PromptEngine(DriverSlot& slot, Prompt& prompt) {
    if (m_isEngineShown || !IsEngineInDanger(slot) || SparesEngine(slot) || !slot.Controls().driveMode ||
        !IsBeginner(kEnginePoints) || !drivers->HasRoom()) {
        return;
    }
    const bool isShown = m_guide.ShowMessage("OUTOFTUTO_RACECREW_NOTIF_ENGINE", {}, [this, &slot] {
        m_warned = nullptr;
        // If he hasn't taken a sparing pace by now, the slowest is chosen for him. As it doesn't
        // last, a pit stop brings his own back; while a pace is forced, Choose drops it.
        if (!SparesEngine(slot)) slot.Pace().Choose(DriverState::MINUSTWO, false);
    });
    // The flag below stays unset, so the next frame can try again.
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

// The paces that save the car blink until he takes the slowest, in every league.
void DriverPrompts::PromptPreserve(const DriverSlot& slot, Prompt& prompt) {
    // Shown includes forced paces: in the pit lane it is MINUSTWO and the hint ends, during a
    // boost it is TWO and the hint can stay.
    const bool isMeant = IsEngineInDanger(slot) && slot.Controls().driveMode && drivers->AreControlsFree() &&
                         slot.Pace().Shown() != DriverState::MINUSTWO;
    // A busy guide only delays the start, since isPreserveShown stays false and the next frame
    // tries again. Taking the hint away doesn't wait.
    if (isMeant == prompt.isPreserveShown || (isMeant && m_guide.IsLifting())) return;
    prompt.isPreserveShown = isMeant;
    isMeant ? m_guide.Lift(*slot.tutorialPreserve, kWarning) : m_guide.PutBack(*slot.tutorialPreserve);
}

} // namespace torvane
