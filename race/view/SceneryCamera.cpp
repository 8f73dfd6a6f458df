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
// Until the finished car is out of sight.
constexpr double kFinishTime = 6;
// To the left of the road, up, and the point of the road.
constexpr Vector3 kFinishPlaces[] = {{-9, 3, 12}, {9, 1.2f, 6}, {0, 7, 16}};
// As AtBox takes them.
constexpr Vector3 kPitStopPlaces[] = {{9, 2.8f, 6}, {8, 1.1f, -5}, {5, 4.3f, 9}};

const Vector3& PickOne(std::span<const Vector3> places) {
    return places[static_cast<size_t>(World::Current().random.Range(0, static_cast<int32_t>(places.size())))];
}

RaceModel& TheRace() { return World::Current().System<RaceModel>(); }

// A place beside a line of the circuit, seen along it: to the left, up, and ahead of the point.
Vector3 Beside(int line, int point, Vector3 offset) {
    const SamplingPoint& place = TheRace().race.track->Line(line).m_samplingPoints[static_cast<size_t>(point)];
    const Vector2 ground = place.position + LeftOf(place.direction) * offset.x + place.direction * offset.z;
    return {ground.x, offset.y, ground.y};
}

// A place at the box of a car's team, seen from where the car stops: towards the lane, up, and ahead.
Vector3 AtBox(int car, Vector3 offset) {
    const Race& race = TheRace().race;
    const PitGarage& box = race.track->Pits().garages[static_cast<size_t>(race.teams[car])];
    const Vector2 stop = box.stopPoint.position;
    const Vector2 ahead{std::sin(box.stopPoint.angle), std::cos(box.stopPoint.angle)};
    const Vector2 toLane = LeftOf(ahead) * (Dot(box.wait.position - stop, LeftOf(ahead)) > 0 ? 1.0f : -1.0f);
    const Vector2 ground = stop + toLane * offset.x + ahead * offset.z;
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
    events.AddListener(*this, &SceneryCamera::HearTarget);
    events.AddListener(*this, &SceneryCamera::HearPitLaneEnter);
    events.AddListener(*this, &SceneryCamera::HearGarageEnter);
    events.AddListener(*this, &SceneryCamera::HearPitStopOver);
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
    m_gridCar = MakeShot("GridCar", {});
    m_gridCar->fieldOfView = 50;
    m_grid = MakeShot("Grid", Beside(1, 8, {9, 4.5f, 0}));
    m_finish = MakeShot("Finish", {});
    m_pits = MakeShot("Pits", {});
}

void SceneryCamera::HearSceneLoaded(const OnRacingSceneLoaded&) {
    World::Current().System<ViewSettings>().shadowDistance = kFarShadows;
}

void SceneryCamera::DisableAllVirtualCameras() {
    for (const auto* shot : {&m_gridCar, &m_grid, &m_finish, &m_pits}) {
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
            m_gridCar->Object().SetWorldPosition(
                pose.position + pose.rotation * Vector3{-4 + 5.5f * share, 0.9f + 0.4f * share, 5 + share});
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
    SceneObject* car = FollowedCar(event.indexCar);
    if (!car || TheRace().race.state != RacingState::RACE) return;
    const Vector3 place = PickOne(kFinishPlaces);
    m_finish->Object().SetWorldPosition(Beside(1, static_cast<int>(place.z), {place.x, place.y, 0}));
    Show(*m_finish, car);
    CallLater("Finish", kFinishTime, [this] { ShowFollowedCar(); });
}

void SceneryCamera::SetPitState(int car, PitstopCamState state) {
    m_pitstopCamState[car] = state;
    if (FollowedCar(car)) ShowFollowedCar();
}

void SceneryCamera::ShowFollowedCar() {
    DisableAllVirtualCameras();
    const int car = RacingCamera::Instance()->TargetIndex();
    const PitstopCamState state = car < 0 ? PitstopCamState::OFF : m_pitstopCamState[car];
    if (state == PitstopCamState::OFF) return;
    // On its way out, the camera drives ahead of it.
    SceneObject* object = RacingCamera::Instance()->Target();
    m_pits->follow = state == PitstopCamState::AFTER_GARAGE ? object : nullptr;
    m_pits->followOffset = {-2, 1, 6.5f};
    const Vector3 place = state == PitstopCamState::BEFORE_GARAGE ? Vector3{6, 2.4f, 16} : PickOne(kPitStopPlaces);
    m_pits->Object().SetWorldPosition(AtBox(car, place));
    Show(*m_pits, object);
}

} // namespace torvane
