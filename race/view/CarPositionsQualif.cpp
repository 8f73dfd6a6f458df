/*
 * Stages the player's first car at its pit box and then drives it out. The end of qualifying
 * places and paints the car and turns the show on; the end of matchmaking lays out a path, which
 * the fixed steps follow until arrival is announced. The start of the grid hides everything. An
 * inactive show makes the steps in between do nothing.
 */
#include "race/view/CarPositionsQualif.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/view/Sky.h"
#include "engine/scene/view/ViewSettings.h"
#include "race/model/RaceModel.h"
#include "race/view/CarWheel.h"

namespace torvane {

COMPONENT(CarPositionsQualif)

namespace {

// Nothing farther away is seen.
constexpr float kShadows = 50;
// Lumen by day; eyes that are used to the night need less.
constexpr float kLamp = 10000000;
// Degrees to the side, so that its length can be seen.
constexpr float kTurned = 18;
constexpr float kWideView = 38;
constexpr float kUprightView = 62;

} // namespace

void CarPositionsQualif::OnCreated() {
    EventService& events = System<EventService>();
    events.AddListener(*this, &CarPositionsQualif::HearQualificationFinished);
    events.AddListener(*this, &CarPositionsQualif::HearMatchmakingFinished);
    events.AddListener(*this, &CarPositionsQualif::HearStartGrid);
}

// Its nose and the camera look out of the box, whichever side of the lane it lies on.
void CarPositionsQualif::PlaceAt(const PitGarage& box) {
    const Vector2 stop = box.stopPoint.position;
    // The angle is measured from the scene's z axis: 0 gives (0, 1).
    m_alongLane = {std::sin(box.stopPoint.angle), std::cos(box.stopPoint.angle)};
    // Only the part of the way that is square to the lane counts. The dot product's sign picks the
    // side: a waiting point 4 to the right gives -4 times left, which is 4 to the right.
    m_toLane = LeftOf(m_alongLane) * Dot(box.wait.position - stop, LeftOf(m_alongLane));
    Object().SetWorldPosition({stop.x, 0, stop.y});
    Object().SetWorldRotation(Quaternion::LookAlong({m_toLane.x, 0, m_toLane.y}));
    // Turned relative to this object, which already faces the lane; the scale is kept because the
    // pose replaces all three parts.
    playerCar->Object().SetLocalPose(
        {{}, Quaternion::FromEuler({0, kTurned, 0}), playerCar->Object().LocalPose().scale});
}

void CarPositionsQualif::HearQualificationFinished(const OnQualificationFinished&) {
    World& world = World::Current();
    const RaceModel& model = System<RaceModel>();
    const int car = model.race.playerCars[0];
    // Without a first car the show stays off, and so do the later steps.
    if (car < 0) return;
    PlaceAt(model.race.track->Pits().garages[static_cast<size_t>(model.race.teams[car])]);
    playerCar->SetCar(model.race.stats[car]);
    playerCar->SwapLiveryById(model.TeamOf(car).LiveryItemID);

    const Sky* sky = world.Find<Sky>();
    // Each step of exposure doubles the lamp: -2 leaves a quarter of it, and no sky counts as 0,
    // the full value.
    lamp->intensity = kLamp * std::exp2(sky ? sky->exposure : 0);
    System<ViewSettings>().shadowDistance = kShadows;
    show->SetActive(true);
}

void CarPositionsQualif::HearMatchmakingFinished(const OnMatchmakingFinished&) {
    if (!show->IsActive()) return;
    const Pose& pose = playerCar->Object().WorldPose();
    const Vector2 place{pose.position.x, pose.position.z};
    const Vector2 lane = place + m_toLane;
    // From the box straight out to half the way, then slanting to the lane's middle 6 further
    // along, and 14 along to the end. Leaving out the corner itself keeps the car from having to
    // turn on the spot.
    m_driveOut.emplace(std::vector{place, place + m_toLane * 0.5f, lane + m_alongLane * 6, lane + m_alongLane * 14},
                       pose.rotation.ToEuler().y * kDegrees, World::Current().random.Range(0.1f, 0.4f));
}

void CarPositionsQualif::OnFixedStep() {
    if (!m_driveOut || !show->IsActive()) return;
    m_driveOut->Run(World::Current().clock.FrameTime());
    const RacingCar& car = m_driveOut->Car();
    SceneObject& object = playerCar->Object();
    // The path was given as scene x and z, but the moving car's position holds them the other way
    // round.
    object.SetWorldPosition({car.position.y, 0, car.position.x});
    object.SetWorldRotation(Quaternion::FromEuler({0, car.angle / kDegrees, 0}));
    for (CarWheel* wheel : object.GetAllBelow<CarWheel>()) {
        wheel->UpdateWheel(Length(car.velocity));
        wheel->Orientation(car.steerAngle / kDegrees);
    }
    if (!m_driveOut->HasArrived()) return;
    // Cleared before the event, so later steps return early and the arrival is announced once for
    // each drive.
    m_driveOut.reset();
    System<EventService>().TriggerEvent(OnAllCarsArrived{});
}

void CarPositionsQualif::HearStartGrid(const OnStartGrid&) { show->SetActive(false); }

void CarPositionsQualif::OnFrame() {
    if (!show->IsActive()) return;
    const World& world = World::Current();
    cam->horizontal += turn * world.clock.FrameTime();
    // Set in each frame, so turning the screen takes effect at once.
    cam->fieldOfView = world.screen.IsLandscape() ? kWideView : kUprightView;
}

} // namespace torvane
