#include "hq/screens/place/BuildingVisit.h"

#include "core/audio/SoundManager.h"
#include "core/events/EventService.h"
#include "core/scenes/FaderManager.h"
#include "engine/base/EnumNames.h"
#include "engine/scene/ComponentClass.h"
#include "hq/screens/BuildingEvents.h"
#include "player/record/UserService.h"
#include "ui/common/StageHold.h"

namespace torvane {

COMPONENT(BuildingVisit)

namespace {

constexpr float kBackToLight = 0.5f;

void PlayTransition() { System<SoundManager>().PlaySound("Transition_01", 0.1f); }

} // namespace

void BuildingVisit::OnCreated() { System<EventService>().AddListener(*this, &BuildingVisit::HearCloseWanted); }

void BuildingVisit::EnterBuilding(BuildingType type) {
    const BuildingType building = BuildingHelper::GetParentBuilding(type);
    if (!IsActive() || !IsClosed() || StageHold::IsHeld() || building == BuildingType::EMPTY) return;
    SceneObject* const zoom = cameras->Child("Zoom_" + std::string(EnumName(building)));
    if (!zoom) return;
    m_state = State::GoingIn;
    m_building = type;
    m_camera.emplace(*zoom->Get<VirtualCamera>());
    StartRoutine(GoIn());
}

Routine BuildingVisit::GoIn() {
    constexpr float kIntoTheDark = 0.8f;
    FaderManager& fader = System<FaderManager>();
    PlayTransition();
    fader.FadeOut(kIntoTheDark);
    co_await UnscaledSeconds(kIntoTheDark);
    fader.SetBlack();
    m_state = State::Open;
    m_isScreenShown = true;
    EventService::Raise(OnBuildingEntered{m_building});
    fader.FadeIn(kBackToLight);
}

void BuildingVisit::LeaveBuilding() {
    if (m_state == State::Closed || m_state == State::GoingOut) return;
    StopAllRoutines();
    StartRoutine(GoOut());
}

Routine BuildingVisit::GoOut() {
    FaderManager& fader = System<FaderManager>();
    m_state = State::GoingOut;
    PlayTransition();
    if (m_isScreenShown) fader.SetBlack();
    co_await NextFrame();
    End();
    fader.FadeIn(kBackToLight);
}

void BuildingVisit::End() {
    m_state = State::Closed;
    const BuildingType building = std::exchange(m_building, BuildingType::EMPTY);
    m_camera.reset();
    if (std::exchange(m_isScreenShown, false)) EventService::Raise(OnBuildingLeft{building});
}

void BuildingVisit::OnDisabled() {
    if (IsClosed()) return;
    if (m_state != State::Open) System<FaderManager>().SetClear();
    End();
}

} // namespace torvane
