#include "race/view/SceneryCamera.h"

#include "core/events/ScreenEvents.h"
#include "core/services/PlayerStatus.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/ObjectMotion.h"
#include "engine/scene/motion/Timeline.h"
#include "engine/scene/view/ViewSettings.h"
#include "engine/ui/SceneTouches.h"
#include "player/record/UserService.h"
#include "race/model/RaceModel.h"
#include "race/view/CarDisplay.h"
#include "race/view/GlobalCamera.h"
#include "race/view/RacingCamera.h"
#include "ui/common/OnboardingGuide.h"

namespace torvane {

COMPONENT(SceneryCamera, "Timeline")

namespace {

constexpr int kPriority = 20;
constexpr float kNearShadows = 150;
constexpr float kFarShadows = 400;
// From the lower to the upper edge; upright screens show less to the sides and need more.
constexpr float kNearView = 50;
constexpr float kFarView = 35;
constexpr float kUprightShare = 1.4f;
// Until the finished car is out of sight.
constexpr double kFinishTime = 6;
constexpr auto kFirstFreeRace = TutorialState::FIRSTRACE_END;

// Round the player's car while the lights come on: degrees from straight ahead of it, metres from it and above the
// ground, and how far beyond it the camera looks.
struct GridView {
    float angle;
    float distance;
    float height;
    float ahead;
};
constexpr GridView kGridFront{12, 5.7f, 1.3f, 0};
constexpr GridView kGridBack{174, 8, 3, 12};
// Metres by which it comes nearer beside the car.
constexpr float kGridNearer = 1;
constexpr float kCatchUpTime = 1;
// As the car has its sides. Its team mate stands behind it.
constexpr Vector3 kPlayerCarsPlace{-1.2f, 2.6f, 5.8f};
constexpr Vector3 kOpponentCarsPlace{1.6f, 3, -8};
// It drives ahead of the car, so that line, gantry and crowd come into the picture behind it.
constexpr Vector3 kFinishPlaces[] = {{-2.4f, 1.3f, 7.5f}, {2.4f, 1.8f, 8}, {0.8f, 3.2f, 9}};
struct Flight {
    Vector3 from;
    Vector3 to;
};
// In the box, as its places are given, and beside the car's way in and out, so that it never drives into the lens.
// Behind the car and its crew the lane, the road and the stand come into the picture.
constexpr Flight kBoxFlights[] = {{{-3, 1.5f, 9.5f}, {-6, 2.8f, 8}},
                                  {{-4.3f, 4, -7.5f}, {-8.3f, 3.6f, -4.5f}},
                                  {{-7.5f, 3.2f, 6.5f}, {-9, 3.2f, 1.5f}}};
constexpr float kBoxFlightTime = 4.5f;
// From behind, as the car has its sides, but to the lane instead of to the right: where the camera is, and the point
// that it looks at.
struct RearFlight {
    Flight place;
    Flight aim;
    float seconds;
};
// While it waits, its team mate's stop is seen beyond it; on the way out the road that it comes back to.
constexpr RearFlight kQueueFlight{{{3.6f, 2.4f, -9.5f}, {2.4f, 3.4f, -10}}, {{0, 0.8f, 7}, {0, 0.8f, 9}}, 5};
constexpr RearFlight kWayOutFlight{{{-2, 2.2f, -8}, {-2.2f, 3.6f, -8.5f}}, {{0, 0.8f, 3}, {2.5f, 0, 10}}, 3.5f};
// Seconds from there to the car's own camera; all others cut.
constexpr float kWayBackTime = 0.9f;

template <class T>
const T& PickOne(std::span<const T> all) {
    return all[static_cast<size_t>(World::Current().random.Range(0, static_cast<int32_t>(all.size())))];
}

RaceModel& TheRace() { return System<RaceModel>(); }

// The box of a car's team. Its places are given from where the car stops: towards the lane, up, and ahead.
struct TeamBox {
    explicit TeamBox(int car) {
        const Race& race = TheRace().race;
        const PitGarage& garage = race.track->Pits().garages[static_cast<size_t>(race.teams[car])];
        stop = garage.stopPoint.position;
        ahead = {std::sin(garage.stopPoint.angle), std::cos(garage.stopPoint.angle)};
        laneSide = Dot(garage.wait.position - stop, LeftOf(ahead)) > 0 ? -1.0f : 1.0f;
    }
    Vector3 At(Vector3 place) const {
        const Vector2 ground = stop - LeftOf(ahead) * (laneSide * place.x) + ahead * place.z;
        return {ground.x, place.y, ground.y};
    }

    Vector2 stop;
    Vector2 ahead;
    // 1 for a lane to the right of the car, -1 for one to its left.
    float laneSide;
};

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
    events.AddListener(*this, &SceneryCamera::HearLights);
    events.AddListener(*this, &SceneryCamera::HearStartGridSwitch);
    events.AddListener(*this, &SceneryCamera::HearTurnOff);
    events.AddListener(*this, &SceneryCamera::HearLastMeters);
    events.AddListener(*this, &SceneryCamera::HearTarget);
    events.AddListener(*this, &SceneryCamera::HearTopView);
    events.AddListener(*this, &SceneryCamera::HearPitLaneEnter);
    events.AddListener(*this, &SceneryCamera::HearPitStop);
    events.AddListener(*this, &SceneryCamera::HearGarageExit);
    events.AddListener(*this, &SceneryCamera::HearPitLaneExit);
    System<SceneTouches>().tapped.Add(*this, [this](const SceneTouch&) { Object().Get<Timeline>()->Stop(); });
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
    if (m_gridCar) return;
    m_playerCars = MakeShot("TutorialPlayerCars");
    m_opponentCars = MakeShot("TutorialOpponentCars");
    m_gridCar = MakeShot("GridCar");
    m_finish = MakeShot("Finish");
    m_pits = MakeShot("Pits");
}

void SceneryCamera::HearSceneLoaded(const OnRacingSceneLoaded&) { System<ViewSettings>().shadowDistance = kFarShadows; }

void SceneryCamera::DisableAllVirtualCameras() {
    for (const auto* shot : {&m_playerCars, &m_opponentCars, &m_gridCar, &m_finish, &m_pits}) {
        if (*shot) (*shot)->SetEnabled(false);
    }
    System<ViewSettings>().shadowDistance = kFarShadows;
}

void SceneryCamera::OpenFromBlack() {
    constexpr float kAtOnce = 0.01f;
    constexpr float kOpening = 0.2f;
    System<EventService>().TriggerEvent(
        OnFadeToBlack{.fadeInTime = kAtOnce, .fadeOutTime = kOpening, .waitTime = kAtOnce});
}

void SceneryCamera::Show(VirtualCamera& shot, SceneObject* target) {
    DisableAllVirtualCameras();
    KillTweens(shot);
    KillTweens(shot.Object());
    const float view = &shot == m_finish.Get() ? kFarView : kNearView;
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

// In the tutorial's races the lessons go on first.
void SceneryCamera::HearStartGrid(const OnStartGrid&) {
    if (System<PlayerStatus>().tutorialState < kFirstFreeRace) return;
    const auto run = [this] { StartRoutine(RunGridSequence()); };
    if (!IsFirstEnduranceRace() || !System<OnboardingGuide>().ShowMessage("FIRSTTIME_ENDURANCE_FUEL", {}, run)) {
        run();
    }
}

void SceneryCamera::HearTutorialLights(const OnTutoRacingLightSequence&) {
    ShowGridCar();
    System<EventService>().TriggerEvent(OnGridSequenceEnded{});
}

void SceneryCamera::ShowGridCar() {
    SceneObject* car = System<CarDisplay>().CarObject(TheRace().race.playerCars[0]);
    if (!car) return;
    Show(*m_gridCar, car);
    PlaceGridCamera(0);
    System<EventService>().TriggerEvent(OnCarGridCamSelected{TheRace().race.playerCars[0]});
}

void SceneryCamera::HearLights(const OnRacingLightSequence& event) {
    if (m_gridCar) Tween(*m_gridCar, event.time, [this](float way) { PlaceGridCamera(way); }).SetEase(Ease::InOutSine);
}

// On the side where no other car stands.
void SceneryCamera::PlaceGridCamera(float way) {
    if (!m_gridCar->lookAt) return;
    const int car = TheRace().race.playerCars[0];
    const Pose& pose = m_gridCar->lookAt->WorldPose();
    const SceneObject* neighbour = System<CarDisplay>().CarObject(car > 0 ? car - 1 : car + 1);
    const float side = neighbour && pose.ToInner(neighbour->WorldPose().position).x > 0 ? -1.0f : 1.0f;
    const float angle = std::lerp(kGridFront.angle, kGridBack.angle, way) * kDegrees;
    const float distance =
        std::lerp(kGridFront.distance, kGridBack.distance, way) - kGridNearer * std::sin(angle) * std::sin(angle);
    m_gridCar->Object().SetWorldPosition(
        pose.ToOuter({side * distance * std::sin(angle), std::lerp(kGridFront.height, kGridBack.height, way),
                      distance * std::cos(angle)}));
    m_gridCar->lookAtOffset.z = std::lerp(kGridFront.ahead, kGridBack.ahead, std::pow(way, 8.0f));
}

// A tap leads on to the lights.
Routine SceneryCamera::RunGridSequence() {
    ShowGridCar();
    Timeline& shot = *Object().Get<Timeline>();
    shot.Play();
    co_await Until([&shot] { return !shot.IsPlaying(); });
    System<EventService>().TriggerEvent(OnGridSequenceEnded{});
}

// The car shoots away, and its own camera catches up with it.
void SceneryCamera::HearStartGridSwitch(const OnStartGridSwitch& event) {
    DisableAllVirtualCameras();
    OrbitalCamera& rig = *System<RacingCamera>().rig;
    const float cuts = std::exchange(rig.blendTime, kCatchUpTime);
    CallLater("DisableCamPath", static_cast<double>(event.delay), [&rig, cuts] {
        rig.blendTime = cuts;
        System<EventService>().TriggerEvent(OnTurnOffGridCam{});
    });
}

int SceneryCamera::ShownCar() const {
    const int followed = System<RacingCamera>().TargetIndex();
    const auto isFilmed = [this](int car) { return car >= 0 && m_places[car] != Place::Road; };
    if (!GlobalCamera::IsSeenFromAbove() || isFilmed(followed)) return followed;
    const auto& cars = TheRace().race.playerCars;
    const auto other = std::ranges::find_if(cars, isFilmed);
    return other == cars.end() ? followed : *other;
}

void SceneryCamera::HearLastMeters(const OnLastMetersReached& event) {
    if (TheRace().race.state != RacingState::RACE) return;
    SetPlace(event.indexCar, Place::Finish);
    CallLater("Finish", kFinishTime, [this, car = event.indexCar] { SetPlace(car, Place::Road); });
}

// Whoever comes right behind his team mate will wait for the box.
void SceneryCamera::HearPitLaneEnter(const OnPitLaneEnterTrigger& event) {
    const bool isTaken = std::ranges::any_of(TheRace().race.playerCars, [&](int car) {
        return car != event.indexCar && car >= 0 && m_places[car] == Place::Box;
    });
    SetPlace(event.indexCar, isTaken ? Place::Queue : Place::Box);
}

// What happens to a car that isn't shown leaves the picture alone.
void SceneryCamera::SetPlace(int car, Place place) {
    const int before = ShownCar();
    const Place former = std::exchange(m_places[car], place);
    if (former == place || (car != before && car != ShownCar())) return;
    ShowCar();
    if (former == Place::WayOut) System<RacingCamera>().rig->blendTime = kWayBackTime;
}

void SceneryCamera::ShowCar() {
    DisableAllVirtualCameras();
    System<RacingCamera>().rig->blendTime = 0;
    const int car = ShownCar();
    shownCarChanged();
    if (car < 0) return;
    switch (m_places[car]) {
        case Place::Road: return;
        case Place::Finish: return ShowFinish(car);
        case Place::Box: return ShowBox(car);
        default: return ShowBehind(car);
    }
}

void SceneryCamera::ShowBox(int car) {
    const TeamBox box(car);
    const Flight& flight = PickOne<Flight>(kBoxFlights);
    Show(*m_pits, System<CarDisplay>().CarObject(car));
    m_pits->follow = nullptr;
    m_pits->Object().SetWorldPosition(box.At(flight.from));
    MoveTo(m_pits->Object(), box.At(flight.to), kBoxFlightTime).SetEase(Ease::InOutSine);
}

void SceneryCamera::ShowBehind(int car) {
    const RearFlight& flight = m_places[car] == Place::Queue ? kQueueFlight : kWayOutFlight;
    SceneObject* object = System<CarDisplay>().CarObject(car);
    Show(*m_pits, object);
    m_pits->follow = object;
    const auto fly = [this, &flight, side = TeamBox(car).laneSide](float way) {
        const auto at = [&](const Flight& of) { return Lerp(of.from, of.to, way) * Vector3{side, 1, 1}; };
        m_pits->followOffset = at(flight.place);
        m_pits->lookAtOffset = at(flight.aim);
    };
    fly(0);
    Tween(*m_pits, flight.seconds, fly).SetEase(Ease::InOutSine);
}

void SceneryCamera::ShowFinish(int car) {
    SceneObject* object = System<CarDisplay>().CarObject(car);
    m_finish->follow = object;
    m_finish->followOffset = PickOne<Vector3>(kFinishPlaces);
    Show(*m_finish, object);
}

} // namespace torvane
