#include "onboarding/screens/RaceTip.h"

#include "core/audio/SoundManager.h"
#include "engine/base/Texts.h"
#include "engine/scene/ComponentClass.h"
#include "race/hud/HudEvents.h"
#include "ui/common/OnboardingGuide.h"
#include "ui/common/widgets/TextWriter.h"

namespace torvane {

COMPONENT(RaceTip)

namespace {

using enum PostTutorialManager::PostTutoStep;
using PostTutorialManager::PostTutoStep;

bool IsAboutEngine(PostTutoStep step) { return step == RELIABILITY0 || step == RELIABILITY1; }

const char* TextOf(PostTutoStep step) {
    if (IsAboutEngine(step)) return "RaceMessage.LowReliabilityTuto1";
    return step == FUEL ? "RaceMessage.LowFuelTuto2" : "RaceMessage.LowTireTuto";
}

} // namespace

SceneObject& RaceTip::ControlOf(PostTutoStep step, const DriverSlot& slot) {
    return IsAboutEngine(step) ? *slot.tutorialPreserve : slot.pitStopButtonScript->Object();
}

bool RaceTip::IsPossible(PostTutoStep step, const DriverSlot& slot) {
    const RaceModel& model = System<RaceModel>();
    const SlotControls controls = FindSlotControls(model.race, slot.slot, model.Moment());
    return IsAboutEngine(step) ? controls.driveMode : controls.pitStop;
}

void RaceTip::Show(PostTutoStep step, const DriverSlot& slot) {
    m_step = step;
    m_slot = slot;
    m_pause = System<RaceModel>().PauseRace();
    System<EventService>().AddListener(*this, &RaceTip::HearResults);
    EventService::Raise(OnRadioClosed{});
    PointAt(ControlOf(step, slot));
    const std::string& driver = System<RaceModel>().race.drivers[slot.Car()].Name;
    System<TextWriter>().WriteText(*this, System<Texts>().Get(TextOf(step), driver), 0, *text);
    System<SoundManager>().PlaySound("PopUp_Open", 0.5f);
}

void RaceTip::PointAt(SceneObject& control) {
    OnboardingGuide& guide = System<OnboardingGuide>();
    if (m_control) guide.PutBack(*m_control);
    m_control = control;
    guide.Lift(control, {});
    TakePlace();
}

void RaceTip::OnLateFrame() {
    if (!m_slot) return Destroy(Object());
    SceneObject& choice = m_slot->tireChoicePanel->Object();
    const bool hasChosen = m_control == &choice;
    if (m_slot->tireChoicePanel->IsOpen()) {
        if (!hasChosen) PointAt(choice);
    } else if (hasChosen || !IsPossible(m_step, *m_slot)) {
        return Destroy(Object());
    }
    TakePlace();
}

// Above the control, as far as the screen has room.
void RaceTip::TakePlace() {
    constexpr float kGap = 50;
    constexpr float kEdge = 20;
    const float scale = Canvas::UnitScale();
    const Rect control = m_control->Get<Rectangle>()->ScreenRect();
    const float half = bubble->size.x / 2 + kEdge;
    const float middle = control.Center().x / scale;
    const float place = std::clamp(middle, half, World::Current().screen.Size().x / scale - half);
    bubble->position = {place, control.High().y / scale + kGap};
    tail->position.x = middle - place;
}

void RaceTip::OnDestroyed() {
    m_pause.reset();
    if (m_control && World::IsRunning()) System<OnboardingGuide>().PutBack(*m_control);
}

} // namespace torvane
