/*
 * Runs a visit as a small state machine: EnterBuilding checks whether the player may go in and
 * starts GoIn, LeaveBuilding replaces whatever routine is running with GoOut, and BreakOff ends it
 * at once without one. Both ways out meet in End, which resets the state, frees the camera and
 * brings the bars back. Other screens learn of it through OnBuildingEntered and OnBuildingLeft,
 * and the second is raised only if the first stage of the screen was reached, which
 * m_isScreenShown records.
 */
#include "hq/screens/place/BuildingVisit.h"

#include "analytics/AnalyticsService.h"
#include "core/audio/SoundManager.h"
#include "core/events/EventService.h"
#include "core/scenes/FaderManager.h"
#include "engine/base/EnumNames.h"
#include "engine/scene/ComponentClass.h"
#include "hq/rules/BuildingLessons.h"
#include "hq/rules/CreationService.h"
#include "hq/screens/BuildingEvents.h"
#include "ui/common/HomeStage.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/home/TopPanelController.h"

namespace torvane {

COMPONENT(BuildingVisit)

namespace {

constexpr float kBackToLight = 0.5f;

void PlayTransition() { System<SoundManager>().PlaySound("Transition_01", 0.1f); }

} // namespace

void BuildingVisit::OnCreated() {
    System<EventService>().AddListener(*this, &BuildingVisit::HearCloseWanted);
    System<EventService>().AddListener(*this, &BuildingVisit::HearTab);
}

void BuildingVisit::EnterBuilding(BuildingType type) {
    // Camera, level and lessons go by the parent building, while m_building keeps the type that
    // was asked for, possibly a department.
    const BuildingType building = BuildingHelper::GetParentBuilding(type);
    SceneObject* const zoom = cameras->Child("Zoom_" + std::string(EnumName(building)));
    const bool isOpen = System<UserService>().GetBuildingLevel(building) > 0 && BuildingLessons::MayEnter(building);
    // A refusal is silent; callers can tell by IsClosed, as EnterToFill does. A building without a
    // zoom camera can't be entered either.
    if (!IsActive() || !IsClosed() || System<HomeStage>().IsTaken() || !zoom || !isOpen) return;
    System<CreationService>().MarkSeen(building);
    BuildingLessons::HearEntered(building);
    m_state = State::GoingIn;
    m_building = type;
    m_camera.emplace(*zoom->Get<VirtualCamera>());
    StartRoutine(GoIn());
    System<AnalyticsService>().RecordEvent(
        TRVGameEvent("visit_facility")
            .AddParam("visit_facility_name", std::string(EnumName(building)))
            .AddParams({Attribute::UserId, Attribute::DeviceName, Attribute::PlayerAttributes}));
}

void BuildingVisit::EnterToFill(const DepartmentSlot& slot) {
    if (!IsClosed()) return;
    EnterBuilding(slot.building);
    // Kept only if the visit has really begun. GoIn reads it after its wait in the dark, so
    // setting it after EnterBuilding is early enough.
    if (!IsClosed()) m_slotToFill = &slot;
}

Routine BuildingVisit::GoIn() {
    constexpr float kIntoTheDark = 0.8f;
    FaderManager& fader = System<FaderManager>();
    PlayTransition();
    fader.FadeOut(kIntoTheDark);
    co_await UnscaledSeconds(kIntoTheDark);
    // The bars and the building's screen change behind full black; the light comes back after the
    // listeners have heard.
    fader.SetBlack();
    m_state = State::Open;
    m_isScreenShown = true;
    ShowBars(false);
    EventService::Raise(OnBuildingEntered{m_building, m_slotToFill});
    fader.FadeIn(kBackToLight);
}

void BuildingVisit::LeaveBuilding() {
    if (m_state == State::Closed || m_state == State::GoingOut) return;
    // On the way in this stops GoIn before it can open the screen.
    StopAllRoutines();
    StartRoutine(GoOut());
}

Routine BuildingVisit::GoOut() {
    FaderManager& fader = System<FaderManager>();
    m_state = State::GoingOut;
    PlayTransition();
    // Someone who turns back on the way in has no screen to hide, so the picture isn't forced to
    // black.
    if (m_isScreenShown) fader.SetBlack();
    co_await NextFrame();
    End();
    fader.FadeIn(kBackToLight);
}

void BuildingVisit::ShowBars(bool areShown) {
    if (facilitiesPanel) facilitiesPanel->Show(areShown);
    if (auto* tabs = FindSystem<BottomPanelController>()) tabs->Object().SetActive(areShown);
    auto* top = FindSystem<TopPanelController>();
    if (top && IsActive()) top->UpdateSimpleView(areShown, areShown, areShown);
}

void BuildingVisit::End() {
    // Everything is reset before the event goes out: a listener already finds IsClosed true and
    // Building EMPTY, and gets the building from the event itself.
    m_state = State::Closed;
    m_slotToFill = nullptr;
    const BuildingType building = std::exchange(m_building, BuildingType::EMPTY);
    m_camera.reset();
    // A visit that ended on the way in never hid the bars or raised OnBuildingEntered, so there is
    // nothing to undo.
    if (!std::exchange(m_isScreenShown, false)) return;
    ShowBars(true);
    EventService::Raise(OnBuildingLeft{building});
}

void BuildingVisit::BreakOff() {
    if (IsClosed()) return;
    StopAllRoutines();
    // On the way in or out, the routine that would have brought the light back has just been
    // stopped.
    if (m_state != State::Open) System<FaderManager>().SetClear();
    End();
}

} // namespace torvane
