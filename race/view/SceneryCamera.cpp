#include "race/view/SceneryCamera.h"

#include "core/events/ScreenEvents.h"
#include "core/services/PlayerStatus.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/ObjectMotion.h"
#include "engine/scene/motion/Timeline.h"
#include "engine/scene/view/ViewSettings.h"
#include "player/record/UserService.h"
#include "race/model/RaceModel.h"
#include "race/view/CarDisplay.h"
#include "race/view/RacingCamera.h"
#include "ui/common/OnboardingGuide.h"

namespace torvane {

COMPONENT(SceneryCamera, "Timeline")

namespace {

constexpr int kPriority = 20;
constexpr float kNearShadows = 150;
constexpr float kFarShadows = 400;
// Seconds of the shot before the lights.
constexpr float kGridTime = 3;
// From the lower to the upper edge; upright screens show less to the sides and need more.
constexpr float kNearView = 50;
constexpr float kFarView = 35;
constexpr float kUprightShare = 1.4f;
// Until the finished car is out of sight.
constexpr double kFinishTime = 6;
// The whole grid is seen until the cars have left it.
constexpr float kGridFlightTime = 10;
constexpr auto kFirstFreeRace = TutorialState::FIRSTRACE_END;

// The way of a camera while it shows something that stands.
struct Flight {
    Vector3 from;
    Vector3 to;
};
// As the car has its sides: to the right, up, and ahead.
constexpr Flight kGridCarFlights[] = {{{-2.2f, 0.6f, 3.1f}, {1, 0.9f, 4}},
                                      {{2.3f, 0.5f, -3.8f}, {2.8f, 0.7f, 1.5f}},
                                      {{0.4f, 3.4f, 4.6f}, {-0.8f, 0.8f, 3.6f}}};
// As BesideStart takes them.
constexpr Flight kGridFlights[] = {
    {{9, 4.5f, 26}, {5, 3, 16}}, {{-7, 1.2f, 9}, {-7, 2, -25}}, {{0, 13, 34}, {0, 6, 20}}};
// As the car has its sides. Its team mate stands behind it.
constexpr Vector3 kPlayerCarsPlace{-1.2f, 2.6f, 5.8f};
constexpr Vector3 kOpponentCarsPlace{1.6f, 3, -8};
constexpr Vector3 kFinishPlaces[] = {{-7.3f, 3, 40}, {7.3f, 1.5f, 26}, {0, 7, 55}};
// As AtBox takes them.
constexpr Vector3 kPitStopPlaces[] = {{9, 2.8f, 6}, {8, 1.1f, -5}, {5, 4.3f, 9}};

template <class T>
const T& PickOne(std::span<const T> all) {
    return all[static_cast<size_t>(World::Current().random.Range(0, static_cast<int32_t>(all.size())))];
}

RaceModel& TheRace() { return System<RaceModel>(); }

// A place at the start line: to the left of the road, up, and along the road beyond the line.
Vector3 BesideStart(Vector3 offset) {
    const RacingTrackService& track = *TheRace().race.track;
    const SamplingPoint& point = track.GetProgressPoint(1, offset.z);
    const Vector2 ground = point.position + LeftOf(point.direction) * offset.x;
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

// It is the first one that takes fuel.
bool IsFirstEnduranceRace() {
    constexpr int kEndurance = 1;
    const auto& races = System<UserService>().User.TotalRaceCompetedDetail;
    const auto count = races.find(kEndurance);
    return (count == races.end() || count->second == 0) &&
           System<RacingContent>().circuits.Get(TheRace().CircuitId).Type != 0;
}

} // namespace

void SceneryCamera::OnCreated() {
    EventService& events = System<EventService>();
    events.AddListener(*this, &SceneryCamera::HearSceneLoaded);
    events.AddListener(*this, &SceneryCamera::HearPracticeBegin);
    events.AddListener(*this, &SceneryCamera::HearStartGrid);
    events.AddListener(*this, &SceneryCamera::HearTutorialLights);
    events.AddListener(*this, &SceneryCamera::HearStartGridSwitch);
    events.AddListener(*this, &SceneryCamera::HearTurnOff);
    events.AddListener(*this, &SceneryCamera::HearLastMeters);
    events.AddListener(*this, &SceneryCamera::HearTarget);
    events.AddListener(*this, &SceneryCamera::HearPitLaneEnter);
    events.AddListener(*this, &SceneryCamera::HearGarageEnter);
    events.AddListener(*this, &SceneryCamera::HearPitStopOver);
    events.AddListener(*this, &SceneryCamera::HearPitLaneExit);
}

Ref<VirtualCamera> SceneryCamera::MakeShot(const char* name) {
    SceneObject& object = Object().GetScene().Create(name, &Object());
    VirtualCamera& shot = object.Add<VirtualCamera>();
    shot.priority = kPriority;
    shot.blendTime = 0;
    shot.SetEnabled(false);
    return shot;
}

void SceneryCamera::OnDestroyed() { System<ViewSettings>().shadowDistance = m_shadowsBefore; }

// The practice has chosen the circuit's track by then.
void SceneryCamera::HearPracticeBegin(const OnFreePracticeStateBegin&) {
    if (m_grid) return;
    m_playerCars = MakeShot("TutorialPlayerCars");
    m_opponentCars = MakeShot("TutorialOpponentCars");
    m_gridCar = MakeShot("GridCar");
    m_grid = MakeShot("Grid");
    m_gridMiddle = Object().GetScene().Create("GridMiddle", &Object());
    m_finish = MakeShot("Finish");
    m_pits = MakeShot("Pits");
}

void SceneryCamera::HearSceneLoaded(const OnRacingSceneLoaded&) { System<ViewSettings>().shadowDistance = kFarShadows; }

void SceneryCamera::DisableAllVirtualCameras() {
    for (const auto* shot : {&m_playerCars, &m_opponentCars, &m_gridCar, &m_grid, &m_finish, &m_pits}) {
        if (*shot) (*shot)->SetEnabled(false);
    }
    System<ViewSettings>().shadowDistance = kFarShadows;
}

void SceneryCamera::FadeToBlack() { System<EventService>().TriggerEvent(OnFadeToBlack{}); }

void SceneryCamera::Show(VirtualCamera& shot, SceneObject* target) {
    DisableAllVirtualCameras();
    const bool isNear = &shot == m_gridCar.Get() || &shot == m_playerCars.Get() || &shot == m_opponentCars.Get();
    const float view = isNear ? kNearView : kFarView;
    shot.fieldOfView = World::Current().screen.IsLandscape() ? view : view * kUprightShare;
    shot.lookAt = target;
    shot.lookAtOffset = {0, 0.8f, 0};
    shot.SetEnabled(true);
    System<ViewSettings>().shadowDistance = kNearShadows;
}

void SceneryCamera::ShowFrom(Vector3 place, VirtualCamera& shot) {
    SceneObject* car = System<CarDisplay>().CarObject(TheRace().race.playerCars[0]);
    if (!car) return;
    shot.Object().SetWorldPosition(car->WorldPose().ToOuter(place));
    Show(shot, car);
}

void SceneryCamera::ShowPlayersCars() { ShowFrom(kPlayerCarsPlace, *m_playerCars); }

void SceneryCamera::ShowOpponents() { ShowFrom(kOpponentCarsPlace, *m_opponentCars); }

SceneObject* SceneryCamera::FollowedCar(int index) const {
    const RacingCamera* camera = FindSystem<RacingCamera>();
    return camera && camera->TargetIndex() == index ? camera->Target() : nullptr;
}

// In the tutorial's races the lessons go on first.
void SceneryCamera::HearStartGrid(const OnStartGrid&) {
    if (System<PlayerStatus>().tutorialState < kFirstFreeRace) return;
    const auto run = [this] { StartRoutine(RunGridSequence()); };
    if (!IsFirstEnduranceRace() || !System<OnboardingGuide>().ShowMessage("FIRSTTIME_ENDURANCE_FUEL", {}, run)) {
        run();
    }
}

void SceneryCamera::HearTutorialLights(const OnTutoRacingLightSequence&) { StartRoutine(ShowWholeGrid()); }

Routine SceneryCamera::RunGridSequence() {
    if (SceneObject* car = System<CarDisplay>().CarObject(TheRace().race.playerCars[0])) {
        Show(*m_gridCar, car);
        const Pose& pose = car->WorldPose();
        const Flight& flight = PickOne<Flight>(kGridCarFlights);
        m_gridCar->Object().SetWorldPosition(pose.ToOuter(flight.from));
        MoveTo(m_gridCar->Object(), pose.ToOuter(flight.to), Object().Get<Timeline>()->Duration())
            .SetEase(Ease::Linear);
        System<EventService>().TriggerEvent(OnCarGridCamSelected{TheRace().race.playerCars[0]});
        // It goes dark before it ends, so that nobody sees the cut to the whole grid.
        Timeline& shot = *Object().Get<Timeline>();
        shot.Play();
        co_await Until([&shot] { return !shot.IsPlaying(); });
        System<EventService>().TriggerEvent(OnCarGridCamSelected{});
    }
    co_await ShowWholeGrid();
}

Routine SceneryCamera::ShowWholeGrid() {
    // It doesn't turn with the cars when they start.
    if (const SceneObject* middle = System<CarDisplay>().CarObject(TheRace().race.CarCount / 3)) {
        m_gridMiddle->SetWorldPosition(middle->WorldPose().position);
    }
    Show(*m_grid, m_gridMiddle.Get());
    const Flight& flight = PickOne<Flight>(kGridFlights);
    m_grid->Object().SetWorldPosition(BesideStart(flight.from));
    MoveTo(m_grid->Object(), BesideStart(flight.to), kGridFlightTime).SetEase(Ease::Linear);
    co_await Seconds(kGridTime);
    System<EventService>().TriggerEvent(OnGridSequenceEnded{});
}

void SceneryCamera::HearStartGridSwitch(const OnStartGridSwitch& event) {
    CallLater("DisableCamPath", static_cast<double>(event.delay), [this] {
        DisableAllVirtualCameras();
        System<EventService>().TriggerEvent(OnTurnOffGridCam{});
    });
}

void SceneryCamera::HearLastMeters(const OnLastMetersReached& event) {
    SceneObject* car = FollowedCar(event.indexCar);
    if (!car || TheRace().race.state != RacingState::RACE) return;
    m_finish->Object().SetWorldPosition(BesideStart(PickOne<Vector3>(kFinishPlaces)));
    Show(*m_finish, car);
    CallLater("Finish", kFinishTime, [this] { ShowFollowedCar(); });
}

void SceneryCamera::SetPitState(int car, PitstopCamState state) {
    m_pitstopCamState[car] = state;
    if (FollowedCar(car)) ShowFollowedCar();
}

void SceneryCamera::ShowFollowedCar() {
    DisableAllVirtualCameras();
    const int car = System<RacingCamera>().TargetIndex();
    const PitstopCamState state = car < 0 ? PitstopCamState::OFF : m_pitstopCamState[car];
    if (state == PitstopCamState::OFF) return;
    // On its way out, the camera drives ahead of it.
    SceneObject* object = System<RacingCamera>().Target();
    m_pits->follow = state == PitstopCamState::AFTER_GARAGE ? object : nullptr;
    m_pits->followOffset = {-2, 1, 6.5f};
    const Vector3 place =
        state == PitstopCamState::BEFORE_GARAGE ? Vector3{6, 2.4f, 16} : PickOne<Vector3>(kPitStopPlaces);
    m_pits->Object().SetWorldPosition(AtBox(car, place));
    Show(*m_pits, object);
}

} // namespace torvane
