/*
 * Leads both slots: it begins them when the cars start, refreshes them in each late frame while
 * the panel is active, and turns race events into switches of view, sounds and words of the crew.
 * Events name a car; CarByIndex makes a slot of it, and -1, somebody else's car, is dropped.
 * m_followed holds the slot in view and changes only in Follow, which tells the slots and the rest
 * of the screen. Later switches, as after a finish, run through CallLater and ask again whether
 * they still apply.
 */
#include "race/hud/slots/DriversPanelController.h"

#include "core/audio/SoundManager.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"
#include "race/hud/RaceLessons.h"
#include "race/hud/radio/HudEvents.h"
#include "race/view/cameras/GlobalCamera.h"
#include "ui/common/OnboardingGuide.h"

namespace torvane {

COMPONENT(DriversPanelController)

void DriversPanelController::OnCreated() {
    EventService& events = System<EventService>();
    events.AddListener(*this, &DriversPanelController::HearTurnOffGridCam);
    events.AddListener(*this, &DriversPanelController::HearTireChosen);
    events.AddListener(*this, &DriversPanelController::HearFinished);
    events.AddListener(*this, &DriversPanelController::HearLastMeters);
    events.AddListener(*this, &DriversPanelController::HearBroken);
    events.AddListener(*this, &DriversPanelController::HearRetired);
    events.AddListener(*this, &DriversPanelController::HearPitLane);
    events.AddListener(*this, &DriversPanelController::HearWaiting);
    events.AddListener(*this, &DriversPanelController::HearPitStop);
    events.AddListener(*this, &DriversPanelController::HearGarageEnter);
    events.AddListener(*this, &DriversPanelController::HearGarageExit);
    events.AddListener(*this, &DriversPanelController::HearLapDone);
    events.AddListener(*this, &DriversPanelController::HearResults);
    for (const auto& slot : slots) {
        // Refers to the element of slots itself, so the vector mustn't grow or shrink after this.
        slot->OnFollow.Add(*this, [this, &slot] { FollowDriver(slot->slot); });
    }
}

void DriversPanelController::OnLateFrame() {
    if (!panel->IsActive()) return;
    const RaceMoment moment = m_model.Moment();
    const float delta = World::Current().clock.FrameTime();
    for (const auto& slot : slots) {
        slot->Refresh(moment, delta);
        // Asked again for the second slot, since the first one's Notify may have made the guide
        // speak.
        if (MayCrewSpeak()) slot->Notify(IsListening(), delta);
    }
}

bool DriversPanelController::AreControlsFree() const {
    return !settings->IsActive() &&
           std::ranges::none_of(slots, [](const auto& slot) { return slot->tireChoicePanel->IsOpen(); });
}

bool DriversPanelController::HasRoom() const {
    return AreControlsFree() && !IsListening() && !System<OnboardingGuide>().IsSpeaking();
}

// Unlike HasRoom it allows a busy radio; Notify is told of that through isListening instead.
bool DriversPanelController::MayCrewSpeak() const {
    return m_model.Moment().IsTutorialDone() && !m_model.IsPaused() && AreControlsFree() &&
           !System<OnboardingGuide>().IsSpeaking();
}

// The cars race: now they are his to lead.
void DriversPanelController::HearTurnOffGridCam(const OnTurnOffGridCam&) {
    for (const auto& slot : slots) {
        slot->Begin();
        if (GlobalCamera* above = FindSystem<GlobalCamera>()) {
            above->NoTopViewWhenActiveObjects.push_back(slot->tireChoicePanel->Object());
        }
    }
    panel->SetActive(true);
    // m_followed is 0 already, yet this is needed: it raises OnTargetSwitch and sets the marks of
    // both slots.
    FollowDriver(0);
    if (m_model.IsFirstEnduranceRace()) PointAtFuel();
}

// He was told of it on the grid.
void DriversPanelController::PointAtFuel() {
    constexpr double kBegin = 1;
    constexpr double kEnd = 7;
    SceneObject& gauge = Slot(0).gasGauge->Object();
    // Lifted after 1 second and put back at 7, the gauge stands out for 6. Both calls hold a
    // reference to it, so it has to live that long.
    CallLater("PointAtFuel", kBegin,
              [&gauge] { System<OnboardingGuide>().Lift(gauge, {.hasHand = false, .isAlone = false}); });
    CallLater("LeaveFuel", kEnd, [&gauge] { System<OnboardingGuide>().PutBack(gauge); });
}

void DriversPanelController::FollowDriver(int slot) {
    const int car = Slot(slot).Car();
    if (car == -1) return;
    // The tap counts for lessons before the check for the last metres, so they go on even when the
    // view stays.
    FinishLesson(TutorialState::FIRSTRACE_TIRE_GAUGE);
    FinishLesson(TutorialState::FIRSTRACE_WAIT_AFTER_PITSTOP_2);
    if (slot == 1) System<OnboardingGuide>().FinishStep(PostTutorialManager::PostTutoStep::SECOND_DRIVER);
    // The last metres are filmed from beside the road.
    if (m_model.race.progress[car].finish || m_model.race.progress[car].lastMeters) return;
    Follow(slot);
}

// Asks nothing about the car. HearLastMeters relies on that, since FollowDriver would turn down a
// car in its last metres.
void DriversPanelController::Follow(int slot) {
    m_followed = slot;
    EventService::Raise(OnTargetSwitch{Slot(slot).Car()});
    for (const auto& other : slots) {
        if (other->Car() != -1) other->SetFollowed(other->slot == slot);
    }
    System<SoundManager>().PlaySound("PopUp_Open", 0.5f);
}

// He is seen at the flag first.
void DriversPanelController::HearFinished(const OnRaceFinished& event) {
    constexpr double kTimeAtFlag = 2;
    // The car is kept for later: if he changes the view within the 2 seconds, FollowOther finds
    // another slot in view and does nothing.
    CallLater("FollowOther", kTimeAtFlag, [this, car = event.indexCar] { FollowOther(car); });
}

// His own finish doesn't wait until his team mate has been looked at.
void DriversPanelController::HearLastMeters(const OnLastMetersReached& event) {
    const int slot = CarByIndex(event.indexCar);
    if (slot == -1 || slot == m_followed || m_model.phase != RacingState::RACE) return;
    const int followed = Slot(m_followed).Car();
    if (m_model.race.progress[followed].finish || m_model.race.cars[followed].broken) Follow(slot);
}

// It rolls out for longer than anybody wants to look.
void DriversPanelController::HearBroken(const OnCarBroken& event) {
    constexpr double kTimeWithBrokenCar = 3;
    CallLater("FollowOther", kTimeWithBrokenCar, [this, car = event.indexCar] { FollowOther(car); });
}

// His race is over; the other one may still be on the road.
void DriversPanelController::FollowOther(int car) {
    const int slot = CarByIndex(car);
    // 1 - slot turns 0 into 1 and 1 into 0. Where that slot has no car, or its car is in its last
    // metres, FollowDriver leaves the view.
    if (slot != -1 && slot == m_followed && m_model.phase == RacingState::RACE) FollowDriver(1 - slot);
}

void DriversPanelController::HearPitLane(const OnPitStopRoadEnter& event) {
    const int slot = CarByIndex(event.indexCar);
    if (slot == -1) return;
    const RacingBoost& boost = m_model.race.boosts[event.indexCar];
    // He comes in with nothing missing from his boosts, which is what the crew remarks on.
    if (boost.BoostCount == boost.PlayerMaxBoostCount) {
        EventService::Raise(OnCrewNews{RaceMessageCondition::PTP_DONT_USE, slot});
    }
}

void DriversPanelController::HearWaiting(const OnCarIsWaiting& event) {
    if (const int slot = CarByIndex(event.indexCar); slot != -1) m_hasWaited[static_cast<size_t>(slot)] = true;
}

void DriversPanelController::HearPitStop(const OnPitStop& event) {
    const int slot = CarByIndex(event.indexCar);
    if (slot == -1) return;
    Slot(slot).HearPitStop();
    // exchange takes back the flag that HearWaiting set, so one wait is told of once and a stop
    // without a wait stays silent.
    if (!std::exchange(m_hasWaited[static_cast<size_t>(slot)], false)) return;
    const float lost = m_model.ShownTime(m_model.race.orders[event.indexCar].lastPitStopTime);
    EventService::Raise(OnCrewNews{RaceMessageCondition::LOSE_TIME_PIT, slot, lost});
}

void DriversPanelController::HearGarageEnter(const OnPitStopGarageEnter& event) {
    // The order of the two tests matters: a team mate's stop leaves before exchange and doesn't
    // use up the sound, which is played once.
    if (CarByIndex(event.indexCar) != m_followed || std::exchange(m_hasHeardPits, true)) return;
    System<SoundManager>().PlaySound("PitStop", 0.25f);
}

void DriversPanelController::HearGarageExit(const OnPitStopGarageExit& event) {
    if (CarByIndex(event.indexCar) == m_followed) System<SoundManager>().PlaySound("LeavePitStop", 0.35f);
}

// What there is to do once the first excitement is over.
void DriversPanelController::TellOfLap(int lap) const {
    OnboardingGuide& guide = System<OnboardingGuide>();
    if (lap == 1) guide.HandleStep(PostTutorialManager::PostTutoStep::SECOND_DRIVER);
    if (lap == 2) guide.HandleStep(PostTutorialManager::PostTutoStep::FAST_TRACK);
}

void DriversPanelController::HearLapDone(const OnLapDone& event) {
    const RaceMoment moment = m_model.Moment();
    if (moment.phase != RacingState::RACE || !moment.IsTutorialDone() || CarByIndex(event.indexCar) == -1) return;
    if (CarByIndex(event.indexCar) == 0) TellOfLap(event.currentLap);
    // With 10 laps it is the ninth one done that matters. Whichever of his cars does it first sets
    // the flag, and the other one's lap is passed over.
    if (event.currentLap != m_model.race.LapNb - 1 || std::exchange(m_isLastLapTold, true)) return;
    constexpr int kLastLapPicture = 4;
    EventService::Raise(
        OnScreenHint{{.messageText = LocalizationHelpers::Localize("RacingUI.LastLap"), .step = kLastLapPicture}});
}

} // namespace torvane
