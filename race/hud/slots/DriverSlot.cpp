/*
 * Runs one of the player's slots: it turns the state of a car into gauges, labels and buttons, and
 * taps into orders for the race model. Begin has to come before the first Notify, which uses the
 * notifications it makes. Each Refresh works out m_controls first; the drawing and the tap
 * handlers then go by that one set of permissions until the next frame. A tapped pace waits in
 * m_pace until LeadDriver hands it on, while boosts and stops go to the model from the tap itself.
 * The handlers also finish the lessons and tips that ask for their tap.
 */
#include "race/hud/slots/DriverSlot.h"

#include "core/audio/SoundManager.h"
#include "engine/scene/ComponentClass.h"
#include "race/hud/RaceLessons.h"
#include "race/hud/radio/HudEvents.h"
#include "race/model/RaceFlowEvents.h"
#include "race/model/TireLook.h"
#include "race/sim/PitStops.h"
#include "ui/common/OnboardingGuide.h"
#include "ui/common/Pictures.h"

namespace torvane {

COMPONENT(DriverSlot, "Rectangle")

namespace {

using enum PostTutorialManager::PostTutoStep;

// In the first race the crew wants new tyres earlier than they are needed, and has them changed once.
float LessonsTireShare(int slot, TutorialState lesson, const RacingTire& tire) {
    // Holds through FIRSTRACE_END and only for tyres whose equippedLap is still -1, so a change of
    // tyres gives the gauge its full range back. At equal wear the first slot looks emptier: 0.9
    // shows as 0.36 there and as 0.45 in the second.
    if (lesson > TutorialState::FIRSTRACE_END || tire.equippedLap != -1) return 1;
    return slot == 0 ? 0.4f : 0.5f;
}

// Tyres that the crew has just found low bring the car home when they last within a quarter of a lap.
bool DoTiresLast(const Race& race, int car) {
    // What is left of the tyre, a share of 1, times the laps of a new one gives the laps it still
    // holds. With 0.3 left of a tyre for 10 laps and 3.2 laps to go, 3 + 0.25 is enough; with 3.5
    // to go it isn't.
    constexpr float kMissingLaps = 0.25f;
    const float lapsLeft = static_cast<float>(race.LapNb) - race.progress[car].progression;
    const RacingTire& tire = race.tires[car];
    return tire.tireDegradation * LapsOfNewTire(race, car, tire.Type) + kMissingLaps >= lapsLeft;
}

// Both slots are copies of one layout, and lessons find each control by a name of its own.
std::string NameInSecondSlot(const std::string& name) {
    // Tutorial_Preserve1 becomes Tutorial_Preserve2, and Tutorial_Boost, which has no digit,
    // becomes Tutorial_Boost2. The driver's name spells its number out and needs a case of its
    // own.
    if (name == "Tutorial_FirstDriver") return "Tutorial_SecondDriver";
    return (name.ends_with('1') ? name.substr(0, name.size() - 1) : name) + '2';
}

} // namespace

void DriverSlot::OnCreated() {
    if (slot == 1) NameControls();
    followButton->AddListener(*this, [this] { OnFollow(); });
    // The place of a button in the list is cast to a DriverState, so the list has to run in the
    // enum's order.
    for (size_t i = 0; i < driveModeButtonScript->buttons.size(); ++i) {
        Button* button = driveModeButtonScript->buttons[i]->Object().Get<Button>();
        button->AddListener(*this, [this, i] { ChooseMode(static_cast<DriverState>(i)); });
    }
    const auto bind = [this](Component& widget, std::function<void()> action) {
        widget.Object().Get<Button>()->AddListener(*this, std::move(action));
    };
    bind(*boostButtonScript, [this] { PressBoost(); });
    bind(*pitStopButtonScript, [this] {
        EventService::Raise(OnRadioClosed{});
        PitStop();
    });
    bind(*tireGauge, [this] {
        System<OnboardingGuide>().HideMessage();
        Ask(RaceMessageCondition::INT_TIRE);
    });
    bind(*gasGauge, [this] { Ask(RaceMessageCondition::INT_FUEL); });
    bind(*reliability, [this] { Ask(RaceMessageCondition::INT_ENGINE); });
    pitStopTimer->OnGone.Add(*this, [this] { FillGauges(); });
}

void DriverSlot::NameControls() const {
    // Hidden parts are renamed too; left out, they would answer to the first slot's name once they
    // are shown.
    for (const Rectangle* part : Object().GetAllBelow<Rectangle>(SceneObject::Including::Inactive)) {
        SceneObject& control = part->Object();
        if (control.Name().starts_with("Tutorial_")) control.SetName(NameInSecondSlot(control.Name()));
    }
}

void DriverSlot::Ask(RaceMessageCondition question) const {
    // A lesson that only wants the tap goes on instead of an answer.
    if (question == RaceMessageCondition::INT_TIRE && FinishLesson(TutorialState::FIRSTRACE_TIRE_GAUGE)) return;
    EventService::Raise(OnCrewAsked{question, slot});
}

void DriverSlot::Begin() {
    const int car = Car();
    Object().SetActive(car != -1);
    if (car == -1) return;
    const Race& race = m_model.race;
    const DriverVO& driver = race.drivers[car];
    nameText->SetText(driver.ShortName);
    face->picture = PersonPicture(driver.Id);
    // A sprint takes no fuel, and its tyres get the room.
    if (race.rules.isSprint) {
        gasGauge->Object().SetActive(false);
        const auto width = [](const Component& gauge) -> float& { return gauge.Object().Get<Rectangle>()->size.x; };
        width(*tireGauge) = gasGauge->Object().Get<Rectangle>()->position.x + width(*gasGauge);
    }
    m_pace = {};
    // The limits are read from the gauges, so that what they show as low and what the crew warns
    // of can't drift apart.
    m_notifications.emplace(GaugeNotifications::Limits{.lowTire = tireGauge->GetLowThreshold(),
                                                       .lowEngine = reliability->GetLowReliabilityThreshold(),
                                                       .safeEngine = reliability->GetSafeReliabilityThreshold()});
}

void DriverSlot::SetFollowed(bool value) {
    m_isFollowed = value;
    followedMark->SetActive(value);
    watchSign->SetActive(!value && !m_isOver);
    boostButtonScript->SetFollowed(value);
}

void DriverSlot::Refresh(const RaceMoment& moment, float delta) {
    if (Car() == -1) return;
    m_controls = FindSlotControls(m_model.race, slot, moment);
    if (!m_model.IsPaused()) LeadDriver(delta);
    ShowPlace();
    LockGauges();
    ShowGauges();
    ShowControls();
    // Needs the m_shownLap that ShowPlace has just set. The m_isOver it sets changes gauges and
    // buttons from the next frame on.
    ShowEnd();
}

void DriverSlot::LeadDriver(float delta) {
    const int car = Car();
    const bool isBoosting = m_model.race.boosts[car].IsBoosting;
    const auto order = m_pace.Update(m_model.race.cars[car].pitstop, isBoosting, delta);
    if (order && !m_model.race.progress[car].finish) m_model.SwitchDriveMode(car, *order);
    // While the race runs fast, the driver's own pace is shown.
    const DriverState shown = m_model.isFastForward ? m_model.race.driveModes[car] : m_pace.Shown();
    driveModeButtonScript->SetSelectedMode(shown, isBoosting, m_pace.IsLocked());
}

void DriverSlot::ShowPlace() {
    const Race& race = m_model.race;
    const int car = Car();
    // 0 is no place and makes the label say RET; the others count from 1, so a ShownPosition of 2
    // is shown as 3.
    place->Show(race.cars[car].retired ? 0 : m_model.ShownPosition(car) + 1, m_isFollowed,
                m_isFollowed && !race.cars[car].pitstop);
    // After the flag one lap too many would show: with 10 laps done of 10 the sum is 11, and min
    // holds it at 10.
    const int lap = std::min(race.progress[car].currentLapNb + 1, race.LapNb);
    if (std::exchange(m_shownLap, lap) != lap) lapText->SetKey("RacingUI.LapOfDriver", lap);
}

void DriverSlot::LockGauges() {
    const bool isInPits = m_model.race.cars[Car()].pitstop;
    // Goes on only in the frame that enters the lane: exchange returns the last frame's state and
    // stores this one's. Locking comes before ShowGauges in Refresh, so the gauges keep what was
    // left, and the values set under the lock show when FillGauges runs.
    if (std::exchange(m_wasInPits, isInPits) || !isInPits) return;
    tireGauge->LockValue(true);
    gasGauge->LockValue(true);
}

void DriverSlot::FillGauges() const {
    tireGauge->StartFillAnim();
    gasGauge->StartFillAnim();
    boostButtonScript->PlayAnim();
}

void DriverSlot::ShowGauges() {
    const Race& race = m_model.race;
    const int car = Car();
    const RacingTire& tire = race.tires[car];
    if (m_shownTire != tire.Type) {
        m_shownTire = tire.Type;
        const TireLook look = TireLook::Of(tire.Type);
        playerCarTireType->SetText(look.letter);
        tireGauge->SetColor(look.color);
    }
    const float level = tire.tireDegradation * LessonsTireShare(slot, m_model.Moment().tutorial, tire);
    tireGauge->SetValue(level, 100 * level);
    gasGauge->SetValue(race.gas[car].currentAmount, race.gas[car].lapRemaining);
    tireHighlight->SetActive(tireGauge->IsLow() && m_controls.pitStop);
    gasHighlight->SetActive(gasGauge->IsLow());
    const bool needsNoWarning = m_isOver || m_pace.Shown() == DriverState::MINUSTWO;
    reliability->SetValue(race.reliability[car].currentAmount, car, needsNoWarning);

    const RacingBoost& boost = race.boosts[car];
    boostButtonScript->SetRemainingBoost(boost.BoostCount);
    // The ratio is divided by m_currentBoostCount: 0.5 with a count of 2 leaves 1 - 0.25 = 0.75.
    // The floor of 0.01 keeps a running boost apart from the 0 of a car that has none running.
    boostButtonScript->SetFill(
        boost.IsBoosting ? std::max(1 - boost.GetRatio() / static_cast<float>(boost.m_currentBoostCount), 0.01f) : 0);
}

void DriverSlot::ShowControls() {
    const auto enable = [](const Component& widget, bool value) {
        widget.Object().Get<Button>()->isInteractable = value;
    };
    followButton->isInteractable = m_controls.follow && !m_isFollowed;
    for (const auto& mode : driveModeButtonScript->buttons) enable(*mode, m_controls.driveMode);
    enable(*boostButtonScript, m_controls.boost);
    enable(*pitStopButtonScript, m_controls.pitStop || m_controls.cancelPitStop);
    enable(*tireGauge, m_controls.askTires);
    enable(*gasGauge, m_controls.askFuel);
    enable(*reliability, m_controls.askEngine);

    constexpr float kFaint = 0.5f;
    const bool isLed = !m_model.isFastForward && !m_model.race.cars[Car()].pitstop && !m_model.race.cars[Car()].broken;
    driverGroup->alpha = isLed ? 1 : kFaint;
    buttonsGroup->alpha = isLed && !tireChoicePanel->IsOpen() ? 1 : kFaint;
    pitStopTimer->Follow(m_model, Car());
    // The timer takes the place of the buttons, so it has to follow the car first. After the end
    // the buttons are left alone, or each frame could bring them back.
    if (!m_isOver) buttonsGroup->Object().SetActive(!pitStopTimer->Object().IsActive());
    pitStopButtonScript->Follow(m_model.race, Car());
}

void DriverSlot::ShowEnd() {
    const Race& race = m_model.race;
    const int car = Car();
    const bool isLost = race.cars[car].broken;
    const bool isFinished = race.progress[car].finish && race.progress[car].lastMeters;
    if (m_isOver || (!isLost && !isFinished)) return;
    m_isOver = true;
    tireChoicePanel->Close();
    watchSign->SetActive(false);
    if (isLost) {
        carFinished->ShowLost(race.gas[car].emptyFuel, m_shownLap);
    } else {
        carFinished->ShowFinished(GetPositionByIndex(race, car));
    }
}

void DriverSlot::Notify(bool isListening, float delta) {
    const int car = Car();
    if (car == -1 || m_isOver) return;
    const Race& race = m_model.race;
    const GaugeNotifications::Messages due =
        m_notifications->Update({.tire = race.tires[car].tireDegradation,
                                 .fuel = race.gas[car].currentAmount,
                                 .engine = race.reliability[car].currentAmount,
                                 .isStopPlanned = IsPitStopOrdered(race, car) || race.cars[car].pitstop,
                                 .doTiresLast = DoTiresLast(race, car),
                                 .isLastLap = IsFinalLap(race, car),
                                 .isLastMeters = race.progress[car].lastMeters,
                                 .isEngineRecovering = reliability->ReliabilityIsRecovering(),
                                 .isListening = isListening},
                                delta);
    const auto tell = [this](bool isDue, RaceMessageCondition question, PostTutorialManager::PostTutoStep tip) {
        if (!isDue) return;
        Ask(question);
        System<OnboardingGuide>().HandleStep(tip, slot);
    };
    // All three can be due in one frame and are then asked in this order. The engine has a tip for
    // each slot; tyres and fuel share theirs between the slots.
    tell(due.engine, RaceMessageCondition::INT_ENGINE, slot == 0 ? RELIABILITY0 : RELIABILITY1);
    tell(due.tire, RaceMessageCondition::INT_TIRE, TIRE);
    tell(due.fuel, RaceMessageCondition::INT_FUEL, FUEL);
    if (due.engineIsWell) Ask(RaceMessageCondition::INT_ENGINE);
}

void DriverSlot::ChooseMode(DriverState mode) {
    if (!m_controls.driveMode) return;
    // Taken before Choose changes what Shown returns: from ONE to MINUSONE it is -2. Tapping the
    // pace he already has raises nothing but still counts for the lessons below.
    const int change = static_cast<int>(mode) - static_cast<int>(m_pace.Shown());
    m_pace.Choose(mode);
    if (change != 0) EventService::Raise(OnPaceWanted{Car(), change});
    if (mode < DriverState::NEUTRAL) {
        FinishLesson(TutorialState::FIRSTRACE_PROMPT_ENGINE);
        System<OnboardingGuide>().FinishStep(slot == 0 ? RELIABILITY0 : RELIABILITY1);
    }
    if (mode > DriverState::NEUTRAL) FinishLesson(TutorialState::FIRSTRACE_PROMPT_PUSH);
}

void DriverSlot::PressBoost() {
    if (!m_controls.boost) return;
    // The next Refresh works it out anew; until then a second tap would spend another boost.
    m_controls.boost = false;
    FinishLesson(TutorialState::FIRSTRACE_PROMPT_BOOST_TO_PASS);
    boostButtonScript->PlayUseBoostAnim();
    m_model.UseBoost(Car());
    System<SoundManager>().PlaySound("PushToPass", 0.3f);
}

void DriverSlot::PitStop() {
    if (tireChoicePanel->IsOpen()) return;
    // Cancelling goes first, so the tap takes back a stop that is ordered. Opening the panel
    // orders nothing yet: SwitchTire does that, and a panel closed without a choice leaves no
    // stop.
    if (m_controls.cancelPitStop) {
        m_model.SwitchPitStop(Car(), false);
    } else if (m_controls.pitStop) {
        tireChoicePanel->Open(m_model.race, slot);
        FinishLesson(slot == 0 ? TutorialState::FIRSTRACE_PROMPT_PITSTOP : TutorialState::FIRSTRACE_PITSTOP_2);
    } else {
        return;
    }
    System<SoundManager>().PlaySound("PopUp_Open", 0.5f);
}

void DriverSlot::SwitchTire(TireType tire) {
    const TutorialState lesson = m_model.Moment().tutorial;
    // The first stop is for soft tyres.
    if (lesson == TutorialState::FIRSTRACE_PROMPT_TIRE_CHOICE && tire != TireType::Soft) return;
    // The panel closes and the lesson goes on before the checks below, so a choice that comes too
    // late still clears the screen.
    tireChoicePanel->Close();
    FinishLesson(slot == 0 ? TutorialState::FIRSTRACE_PROMPT_TIRE_CHOICE
                           : TutorialState::FIRSTRACE_PROMPT_TIRE_CHOICE_2);
    for (const auto tip : {TIRE, FUEL}) System<OnboardingGuide>().FinishStep(tip);
    // He may have come into his last lap, or into the lane, while the choice was open.
    const Race& race = m_model.race;
    if (race.cars[Car()].pitstop || IsFinalLap(race, Car())) return;
    m_model.SwitchTire(Car(), tire);
    m_model.SwitchPitStop(Car(), true);
    EventService::Raise(OnStopOrdered{slot});
    System<SoundManager>().PlaySound("PopUp_Open", 0.5f);
}

void DriverSlot::HearPitStop() {
    if (m_notifications) m_notifications->HearPitStop();
}

} // namespace torvane
