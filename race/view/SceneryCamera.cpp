#include "race/view/SceneryCamera.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/view/ViewSettings.h"
#include "race/model/RaceModel.h"
#include "race/view/CarDisplay.h"
#include "race/view/RacingCamera.h"

namespace torvane {

COMPONENT(SceneryCamera)

namespace {

constexpr int kPriority = 20;
constexpr float kNearShadows = 150;
constexpr float kFarShadows = 400;
// Seconds of the two shots before the lights.
constexpr float kGridCarTime = 3;
constexpr float kGridTime = 3;

RaceModel& TheRace() { return World::Current().System<RaceModel>(); }

// A place beside a line of the circuit, seen along it: to the left, up, and ahead of the point.
Vector3 Beside(int line, int point, Vector3 offset) {
    const SamplingPoint& place = TheRace().race.track->Line(line).m_samplingPoints[static_cast<size_t>(point)];
    const Vector2 ground = place.position + LeftOf(place.direction) * offset.x + place.direction * offset.z;
    return {ground.x, offset.y, ground.y};
}

} // namespace

void SceneryCamera::OnCreated() {
    EventService& events = EventService::Instance();
    events.AddListener(*this, &SceneryCamera::HearSceneLoaded);
    events.AddListener(*this, &SceneryCamera::HearQualifying);
    events.AddListener(*this, &SceneryCamera::HearStartGrid);
    events.AddListener(*this, &SceneryCamera::HearStartGridSwitch);
    events.AddListener(*this, &SceneryCamera::HearTurnOff);
    events.AddListener(*this, &SceneryCamera::HearLastMeters);
    events.AddListener(*this, &SceneryCamera::HearPitLaneEnter);
    events.AddListener(*this, &SceneryCamera::HearPitStop);
    events.AddListener(*this, &SceneryCamera::HearGarageExit);
    events.AddListener(*this, &SceneryCamera::HearPitLaneExit);
}

Ref<VirtualCamera> SceneryCamera::MakeShot(const char* name, Vector3 position) {
    SceneObject& object = Object().GetScene().Create(name, &Object());
    VirtualCamera& shot = object.Add<VirtualCamera>();
    shot.priority = kPriority;
    shot.blendTime = 0;
    shot.fieldOfView = 35;
    shot.SetEnabled(false);
    object.SetWorldPosition(position);
    return shot;
}

// The practice has chosen the circuit's track by then.
void SceneryCamera::HearQualifying(const OnQualifBegin&) {
    if (m_grid) return;
    const int stop = TheRace().race.track->PitStops().m_pitStopPoint;
    m_gridCar = MakeShot("GridCar", Beside(1, 0, {}));
    m_grid = MakeShot("Grid", Beside(1, 8, {9, 4.5f, 0}));
    m_qualifying = MakeShot("Qualifying", Beside(1, 970, {14, 5, 0}));
    m_finish = MakeShot("Finish", Beside(1, 12, {-9, 3, 0}));
    m_pitLaneEnter = MakeShot("PitLaneEnter", Beside(2, stop - 22, {5, 3.5f, 0}));
    m_pitStop = MakeShot("PitStop", Beside(2, stop + 3, {4, 2.2f, 0}));
    m_pitLaneExit = MakeShot("PitLaneExit", Beside(2, (stop + 18) % 1000, {6, 3, 0}));
}

void SceneryCamera::HearSceneLoaded(const OnRacingSceneLoaded&) {
    World::Current().System<ViewSettings>().shadowDistance = kFarShadows;
}

void SceneryCamera::DisableAllVirtualCameras() {
    for (const auto* shot :
         {&m_gridCar, &m_grid, &m_qualifying, &m_finish, &m_pitLaneEnter, &m_pitStop, &m_pitLaneExit}) {
        if (*shot) (*shot)->SetEnabled(false);
    }
    World::Current().System<ViewSettings>().shadowDistance = kFarShadows;
}

void SceneryCamera::Show(VirtualCamera& shot, SceneObject* target) {
    DisableAllVirtualCameras();
    shot.lookAt = target;
    shot.lookAtOffset = {0, 0.8f, 0};
    shot.SetEnabled(true);
    World::Current().System<ViewSettings>().shadowDistance = kNearShadows;
}

SceneObject* SceneryCamera::FollowedCar(int index) const {
    const RacingCamera* camera = RacingCamera::Instance();
    return camera && camera->TargetIndex() == index ? camera->Target() : nullptr;
}

void SceneryCamera::HearStartGrid(const OnStartGrid&) { StartRoutine(RunGridSequence()); }

Routine SceneryCamera::RunGridSequence() {
    const int car = std::max(0, TheRace().race.playerCars[0]);
    SceneObject* object = CarDisplay::Instance()->CarObject(car);
    if (object) {
        Show(*m_gridCar, object);
        // Slowly past the nose.
        for (float time = 0; time < kGridCarTime; time += World::Current().clock.FrameTime()) {
            const Pose& pose = object->WorldPose();
            const float share = time / kGridCarTime;
            m_gridCar->Object().SetWorldPosition(pose.position +
                                                 pose.rotation * Vector3{-5 + 4 * share, 1.2f, 9 - 2 * share});
            co_await NextFrame();
        }
    }
    SceneObject* middle = CarDisplay::Instance()->CarObject(TheRace().race.CarCount / 3);
    Show(*m_grid, middle);
    co_await Seconds(kGridTime);
    EventService::Instance().TriggerEvent(OnGridSequenceEnded{});
}

void SceneryCamera::HearStartGridSwitch(const OnStartGridSwitch& event) {
    CallLater("DisableCamPath", static_cast<double>(event.delay), [this] {
        DisableAllVirtualCameras();
        EventService::Instance().TriggerEvent(OnTurnOffGridCam{});
    });
}

void SceneryCamera::HearLastMeters(const OnLastMetersReached& event) {
    if (TheRace().race.state != RacingState::RACE) return;
    if (SceneObject* car = FollowedCar(event.indexCar)) Show(*m_finish, car);
}

void SceneryCamera::HearPitLaneEnter(const OnPitLaneEnterTrigger& event) {
    if (SceneObject* car = FollowedCar(event.indexCar)) Show(*m_pitLaneEnter, car);
}

void SceneryCamera::HearPitStop(const OnPitstopPointTrigger& event) {
    if (SceneObject* car = FollowedCar(event.indexCar)) Show(*m_pitStop, car);
}

void SceneryCamera::HearGarageExit(const OnGarageExitTrigger& event) {
    if (SceneObject* car = FollowedCar(event.indexCar)) Show(*m_pitLaneExit, car);
}

void SceneryCamera::HearPitLaneExit(const OnPitLaneCamExitTrigger& event) {
    if (FollowedCar(event.indexCar)) DisableAllVirtualCameras();
}

} // namespace torvane
