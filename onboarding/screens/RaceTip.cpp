/*
 * Stops the race for a tip and points at one control until the player has used it or no longer
 * can. Show takes the pause, places the bubble and has the guide lift the control; OnLateFrame
 * then decides whether to move on to the tyre choice or to end. To end is to destroy the object:
 * OnDestroyed gives up the pause and puts the control back.
 */
#include "onboarding/screens/RaceTip.h"

#include "engine/base/Texts.h"
#include "engine/scene/ComponentClass.h"
#include "ui/common/OnboardingGuide.h"

namespace torvane {

COMPONENT(RaceTip)

namespace {

using enum PostTutorialManager::PostTutoStep;
using PostTutorialManager::PostTutoStep;

bool IsAboutEngine(PostTutoStep step) { return step == RELIABILITY0 || step == RELIABILITY1; }

const char* TextOf(PostTutoStep step) {
    if (IsAboutEngine(step)) return "RaceMessage.LowReliabilityTuto1";
    // TIRE gets the last text, as would a step that isn't named here.
    return step == FUEL ? "RaceMessage.LowFuelTuto2" : "RaceMessage.LowTireTuto";
}

} // namespace

SceneObject& RaceTip::ControlOf(PostTutoStep step, const DriverSlot& slot) {
    return IsAboutEngine(step) ? *slot.tutorialPreserve : slot.pitStopButtonScript->Object();
}

bool RaceTip::IsPossible(PostTutoStep step, const DriverSlot& slot) {
    const RaceModel& model = System<RaceModel>();
    const SlotControls controls = FindSlotControls(model.race, slot.slot, model.Moment());
    if (!IsAboutEngine(step)) return controls.pitStop;
    // Who spares his engine already needn't be told, nor he for whom the manager does.
    return controls.driveMode && slot.Pace().Shown() >= DriverState::NEUTRAL;
}

void RaceTip::Show(PostTutoStep step, const DriverSlot& slot) {
    m_step = step;
    m_slot = slot;
    m_pause = System<RaceModel>().PauseRace();
    System<EventService>().AddListener(*this, &RaceTip::HearResults);
    SceneObject& control = ControlOf(step, slot);
    const std::string& driver = System<RaceModel>().race.drivers[slot.Car()].Name;
    bubble->PointTowards(control, OnboardingBubble::Side::Above, System<Texts>().Get(TextOf(step), driver));
    PointAt(control);
}

void RaceTip::PointAt(SceneObject& control) {
    OnboardingGuide& guide = System<OnboardingGuide>();
    // When the tip moves on to the tyre choice, the control before it mustn't stay lifted.
    if (m_control) guide.PutBack(*m_control);
    m_control = control;
    guide.Lift(control, {});
    bubble->TurnTo(control);
}

void RaceTip::OnLateFrame() {
    if (!m_slot) return Destroy(Object());
    SceneObject& choice = m_slot->tireChoicePanel->Object();
    const bool hasChosen = m_control == &choice;
    if (m_slot->tireChoicePanel->IsOpen()) {
        // This happens once: from then on m_control is the panel, and its closing ends the tip,
        // even if a pit stop is still possible.
        if (!hasChosen) PointAt(choice);
    } else if (hasChosen || !IsPossible(m_step, *m_slot)) {
        Destroy(Object());
    }
}

void RaceTip::OnDestroyed() {
    m_pause.reset();
    if (m_control && World::IsRunning()) System<OnboardingGuide>().PutBack(*m_control);
}

} // namespace torvane
