/*
 * Cuts between the racing camera's orbit and five shots of its own: two for the tutorial's cars,
 * one each for the grid, the finish and the pits. Race events note in m_places where a car is;
 * SetPlace checks through ShownCar whether that concerns the picture, and ShowCar then enables the
 * matching shot. With all shots disabled the orbit is seen, so the way back to the road is simply
 * to disable them. The shots are made when the practice begins and have to exist before one is
 * shown. The shadow distance changes along with them.
 */
#include "race/view/cameras/SceneryCamera.h"

#include "core/events/ScreenEvents.h"
#include "core/services/PlayerStatus.h"
#include "engine/base/FindIn.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/Timeline.h"
#include "engine/scene/motion/Tween.h"
#include "engine/scene/view/ViewSettings.h"
#include "engine/ui/SceneTouches.h"
#include "race/model/RaceModel.h"
#include "race/view/cameras/GlobalCamera.h"
#include "race/view/cameras/GridFlight.h"
#include "race/view/cameras/PitFlights.h"
#include "race/view/cameras/RacingCamera.h"
#include "race/view/cars/CarDisplay.h"
#include "ui/common/OnboardingGuide.h"

namespace torvane {

COMPONENT(SceneryCamera, "Timeline")

namespace {

// An enabled shot has to win over the racing camera's rig, which stays enabled all the time.
constexpr int kPriority = 20;
constexpr float kNearShadows = 150;
constexpr float kFarShadows = 400;
// From the lower to the upper edge; upright screens show less to the sides and need more.
constexpr float kNearView = 50;
constexpr float kFarView = 35;
// An upright screen gets 70 degrees instead of 50, and 49 instead of 35 at the finish.
constexpr float kUprightShare = 1.4f;
// Until the finished car is out of sight.
constexpr double kFinishTime = 6;
constexpr auto kFirstFreeRace = TutorialState::FIRSTRACE_END;

// In which its own camera catches up with a car that has started, and with one that comes back from the pits; all
// others cut.
constexpr float kCatchUpTime = 1;
constexpr float kWayBackTime = 0.9f;
// As the car has its sides. Its team mate stands behind it.
constexpr Vector3 kPlayerCarsPlace{-1.2f, 2.6f, 5.8f};
constexpr Vector3 kOpponentCarsPlace{1.6f, 3, -8};
// It drives ahead of the car, so that line, gantry and crowd come into the picture behind it.
constexpr Vector3 kFinishPlaces[] = {{-2.4f, 1.3f, 7.5f}, {2.4f, 1.8f, 8}, {0.8f, 3.2f, 9}};

RaceModel& TheRace() { return System<RaceModel>(); }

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

// The shot starts disabled, as it would otherwise take the picture at once, and cuts in because
// its blend time is 0.
Ref<VirtualCamera> SceneryCamera::MakeShot(const char* name) {
    SceneObject& object = Object().GetScene().Create(name, &Object());
    VirtualCamera& shot = object.Add<VirtualCamera>();
    shot.priority = kPriority;
    shot.blendTime = 0;
    shot.SetEnabled(false);
    return shot;
}

// The view settings are shared, so they must not keep the distance that the last shot has set.
void SceneryCamera::OnDestroyed() { System<ViewSettings>().shadowDistance = m_shadowsBefore; }

// The practice has chosen the circuit's track by then.
void SceneryCamera::HearPracticeBegin(const OnFreePracticeStateBegin&) {
    // The event can come again; the grid's shot stands for all five, which are made together.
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
        // The shots are empty until the practice has begun, and this can run before.
        if (*shot) (*shot)->SetEnabled(false);
    }
    System<ViewSettings>().shadowDistance = kFarShadows;
}

void SceneryCamera::OpenFromBlack() {
    constexpr float kAtOnce = 0.01f;
    constexpr float kOpening = 0.2f;
    EventService::Raise(OnFadeToBlack{.fadeInTime = kAtOnce, .fadeOutTime = kOpening, .waitTime = kAtOnce});
}

// Prepares a shot for its next use. Flights have to start after this call, because it kills the
// shot's tweens and resets the point that it looks at.
void SceneryCamera::Show(VirtualCamera& shot, SceneObject* target) {
    DisableAllVirtualCameras();
    // Flights behind a car run on the shot, the one through the box on its object; either would go
    // on moving the camera in its next use.
    KillTweens(shot);
    KillTweens(shot.Object());
    const float view = &shot == m_finish.Get() ? kFarView : kNearView;
    shot.fieldOfView = World::Current().screen.IsLandscape() ? view : view * kUprightShare;
    shot.lookAt = target;
    shot.lookAtOffset = {0, 0.8f, 0};
    shot.SetEnabled(true);
    System<ViewSettings>().shadowDistance = kNearShadows;
}

// The place is worked out once from the car's pose, so the camera stands still and only turns
// after the car. Without a car the picture stays as it is.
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
    // The message gets the sequence to run afterwards; if there is none to show, the sequence
    // starts here.
    if (!TheRace().IsFirstEnduranceRace() ||
        !System<OnboardingGuide>().ShowMessage("FIRSTTIME_ENDURANCE_FUEL", {}, run)) {
        run();
    }
}

void SceneryCamera::HearTutorialLights(const OnTutoRacingLightSequence&) {
    ShowGridCar();
    EndGridSequence();
}

void SceneryCamera::ShowGridCar() {
    SceneObject* car = System<CarDisplay>().CarObject(TheRace().race.playerCars[0]);
    if (!car) return;
    Show(*m_gridCar, car);
    // Way 0 puts the camera 12 degrees off the car's nose, about 5.5 metres ahead, 1.2 to the side
    // and 1.3 up.
    FlyRoundGridCar(*m_gridCar, TheRace().race.playerCars[0], 0);
}

// Now that the car can be seen, it gets its label, and the lights come on.
void SceneryCamera::EndGridSequence() {
    EventService::Raise(OnCarGridCamSelected{TheRace().race.playerCars[0]});
    EventService::Raise(OnGridSequenceEnded{});
}

void SceneryCamera::HearLights(const OnRacingLightSequence& event) {
    if (!m_gridCar) return;
    // Halfway the angle is 93 degrees, so the camera is beside the car and about 5.85 metres away
    // instead of 6.85.
    Tween(*m_gridCar, event.time, [this, car = TheRace().race.playerCars[0]](float way) {
        FlyRoundGridCar(*m_gridCar, car, way);
    }).SetEase(Ease::InOutSine);
}

// A tap leads on to the lights.
Routine SceneryCamera::RunGridSequence() {
    ShowGridCar();
    Timeline& shot = *Object().Get<Timeline>();
    shot.Play();
    // The timeline ends by itself or through the tap listener from OnCreated; both go on to the
    // same events.
    co_await Until([&shot] { return !shot.IsPlaying(); });
    EndGridSequence();
}

void SceneryCamera::HearStartGridSwitch(const OnStartGridSwitch& event) {
    DisableAllVirtualCameras();
    // The blend time counts for the camera that takes over, so it is the rig that glides from the
    // grid's shot to its orbit. ShowCar sets it back to 0.
    System<RacingCamera>().rig->blendTime = kCatchUpTime;
    CallLater("DisableCamPath", static_cast<double>(event.delay), [] { EventService::Raise(OnTurnOffGridCam{}); });
}

// The car that the picture is about, or -1 before one is followed. From above, a team mate at the
// pits or the finish takes over while the followed car is on the road: with car 0 followed and car
// 1 in the box the answer is 1, but from the orbit it stays 0.
int SceneryCamera::ShownCar() const {
    const int followed = System<RacingCamera>().TargetIndex();
    const auto isFilmed = [this](int car) { return car >= 0 && m_places[car] != Place::Road; };
    if (!GlobalCamera::IsSeenFromAbove() || isFilmed(followed)) return followed;
    const auto& cars = TheRace().race.playerCars;
    const auto* other = FindWhere(cars, isFilmed);
    return other ? *other : followed;
}

void SceneryCamera::HearLastMeters(const OnLastMetersReached& event) {
    if (TheRace().race.state != RacingState::RACE) return;
    SetPlace(event.indexCar, Place::Finish);
    // The results come in a moment once both have finished.
    CallLater("Finish", kFinishTime, [this, car = event.indexCar] {
        // At the flag the finish stays in the picture; otherwise the car goes back to the orbit.
        if (!TheRace().isAtFlag) SetPlace(car, Place::Road);
    });
}

// Its own camera would only flash up between its team mate's finish and its own.
void SceneryCamera::HearTarget(const OnTargetSwitch& event) {
    constexpr float kShortWay = 260;
    const Race& race = TheRace().race;
    const CarProgress& car = race.progress[event.indexCar];
    const float lapsLeft = static_cast<float>(race.LapNb) - car.progression;
    const bool isOnRoad = m_places[event.indexCar] == Place::Road && car.racingLine == 1 && !car.finish;
    // With 0.05 laps left on a track of 5000 metres, 250 remain and the finish is shown already.
    // The later event for the last metres then finds the place unchanged, so the shot doesn't
    // start again, but its timer still ends it.
    if (isOnRoad && lapsLeft * race.track->Length(1) < kShortWay) m_places[event.indexCar] = Place::Finish;
    ShowCar();
}

// Whoever comes right behind his team mate will wait for the box.
void SceneryCamera::HearPitLaneEnter(const OnPitLaneEnterTrigger& event) {
    // Only a team mate at Place::Box blocks the stop; one on its way out doesn't. An empty slot is
    // below 0 and must not reach m_places.
    const bool isTaken = std::ranges::any_of(TheRace().race.playerCars, [&](int car) {
        return car != event.indexCar && car >= 0 && m_places[car] == Place::Box;
    });
    SetPlace(event.indexCar, isTaken ? Place::Queue : Place::Box);
}

// What happens to a car that isn't shown leaves the picture alone.
void SceneryCamera::SetPlace(int car, Place place) {
    // Asked before and after the change, because the change itself can move the picture. From
    // above, car 1 entering the box turns the answer from 0 to 1, and its return to the road turns
    // it back; both times the picture has to follow.
    const int before = ShownCar();
    const Place former = std::exchange(m_places[car], place);
    if (former == place || (car != before && car != ShownCar())) return;
    ShowCar();
    // Has to come after ShowCar, which sets a cut.
    if (former == Place::WayOut) System<RacingCamera>().rig->blendTime = kWayBackTime;
}

void SceneryCamera::ShowCar() {
    DisableAllVirtualCameras();
    System<RacingCamera>().rig->blendTime = 0;
    const int car = ShownCar();
    // Raised on every pass, even if the same car has only changed its place, and before the new
    // shot is enabled.
    shownCarChanged();
    const Place place = car < 0 ? Place::Road : m_places[car];
    if (place == Place::Road) return;
    SceneObject* object = System<CarDisplay>().CarObject(car);
    if (place == Place::Finish) return ShowFinish(object);
    Show(*m_pits, object);
    switch (place) {
        case Place::Box: return FlyThroughBox(*m_pits, car);
        case Place::Queue: return FlyBehindWaitingCar(*m_pits, car);
        // Road and Finish have returned above, so this is the way out.
        default: return FlyBehindLeavingCar(*m_pits, car);
    }
}

void SceneryCamera::ShowFinish(SceneObject* car) {
    // Follow and offset are set before Show enables the shot, so that it drives along with the car
    // from its first picture.
    m_finish->follow = car;
    m_finish->followOffset = World::Current().random.Pick(kFinishPlaces);
    Show(*m_finish, car);
}

} // namespace torvane
