#include "race/view/cars/CarPositionsQualif.h"

#include "core/audio/RandomClipPlayer.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/Tween.h"
#include "engine/scene/view/Sky.h"
#include "engine/scene/view/ViewSettings.h"
#include "race/model/RaceModel.h"
#include "race/view/cars/CarWheel.h"

#include <numbers>

namespace torvane {

COMPONENT(CarPositionsQualif)

namespace {

// Nothing farther away is seen.
constexpr float kShadows = 50;
// Lumen by day; eyes that are used to the night need less.
constexpr float kLamp = 10000000;
// Metres from one car to the next: against the lane's direction, and into the box.
constexpr float kAside = 5;
constexpr float kBehind = 3;
// Seconds that each car still stands, at least and at most.
constexpr std::array<std::pair<float, float>, 2> kWaits{{{0.1f, 0.4f}, {0.5f, 0.9f}}};
// Metres that the first car drives along the lane, and how much less the next one, so that it stops behind.
constexpr float kAlongLane = 14;
constexpr float kShorter = 3;
// As they start, the camera draws back this far before the first one, until the grid is shown.
constexpr float kDrawnBack = 14;
constexpr float kDrawingBack = 1.8f;
constexpr float kWideView = 38;
constexpr float kUprightView = 62;
// How far the camera looks past the first car, towards the panel where the tyres are chosen: it lies at the right of a
// wide screen, and at the lower edge of an upright one.
constexpr Vector3 kWidePanel{-3, 0, 0};
constexpr Vector3 kUprightPanel{0, -1.4f, 0};
// Degrees that the camera swings to each side, and in how many seconds there and back: farther round, the second car
// and the crew would be in its way.
constexpr float kSwing = 30;
constexpr float kSwingTime = 63;

} // namespace

void CarPositionsQualif::OnCreated() {
    EventService& events = System<EventService>();
    events.AddListener(*this, &CarPositionsQualif::HearQualificationFinished);
    events.AddListener(*this, &CarPositionsQualif::HearMatchmakingFinished);
    events.AddListener(*this, &CarPositionsQualif::HearStartGrid);
    for (const auto& mechanic : mechanics) m_mechanicPlaces.push_back(mechanic->LocalPose());
    m_aim = cam->lookAtOffset;
}

// Their noses and the camera look out of the box, whichever side of the lane it lies on.
void CarPositionsQualif::PlaceAt(const PitGarage& box) {
    m_stop = box.stopPoint.position;
    m_alongLane = {std::sin(box.stopPoint.angle), std::cos(box.stopPoint.angle)};
    m_toLane = LeftOf(m_alongLane) * Dot(box.wait.position - m_stop, LeftOf(m_alongLane));
    const Quaternion outwards = Quaternion::LookAlong({m_toLane.x, 0, m_toLane.y});
    const Vector3 right = outwards * Vector3{1, 0, 0};
    m_side = Dot(m_alongLane, {right.x, right.z}) > 0 ? 1.0f : -1.0f;
    Object().SetWorldPosition({m_stop.x, 0, m_stop.y});
    Object().SetWorldRotation(outwards);
}

void CarPositionsQualif::PlaceCars(const Spot& spot) {
    for (size_t i = 0; i < playerCars.size(); ++i) {
        const auto behind = static_cast<float>(i);
        SceneObject& car = playerCars[i]->Object();
        car.SetLocalPose({{-m_side * kAside * behind, 0, -spot.back - kBehind * behind},
                          Quaternion::FromEuler({0, m_side * spot.turned, 0}),
                          car.LocalPose().scale});
    }
}

// Else one would stand between the car and the camera.
void CarPositionsQualif::PlaceMechanics(const Spot& spot) const {
    for (size_t i = 0; i < mechanics.size(); ++i) {
        const auto& [position, rotation, scale] = m_mechanicPlaces[i];
        mechanics[i]->SetLocalPose({{m_side * position.x, 0, position.z - spot.back},
                                    Quaternion::FromEuler({0, m_side * rotation.ToEuler().y, 0}),
                                    scale});
    }
}

void CarPositionsQualif::SwitchVirtualCamera(int index) {
    if (index < 0 || index >= std::ssize(spots)) {
        return Log::Error(
            "error -- trying to use a camera index that doesn't seem to be here, check Virtual Cam array in car "
            "garage behaviour");
    }
    m_view = spots[static_cast<size_t>(index)].view;
    m_viewTime = 0;
    cam->horizontal = m_side * m_view;
}

void CarPositionsQualif::HearQualificationFinished(const OnQualificationFinished&) {
    World& world = World::Current();
    const RaceModel& model = System<RaceModel>();
    const int first = model.race.playerCars[0];
    // A tutorial race prescribes the tyres, and shows its grid meanwhile.
    if (first < 0 || System<PlayerModel>().GameMode == GameMode::TUTO) return;
    PlaceAt(model.race.track->Pits().garages[static_cast<size_t>(model.race.teams[first])]);
    const int spot = world.random.Range(0, static_cast<int>(spots.size()));
    PlaceCars(spots.at(static_cast<size_t>(spot)));
    PlaceMechanics(spots.at(static_cast<size_t>(spot)));
    SwitchVirtualCamera(spot);
    for (size_t i = 0; i < playerCars.size(); ++i) {
        const int car = model.race.playerCars.at(i);
        playerCars[i]->Object().SetActive(car >= 0);
        if (car < 0) continue;
        playerCars[i]->SetCar(model.race.stats[car]);
        playerCars[i]->SwapLiveryById(model.TeamOf(car).LiveryItemID);
    }

    const Sky* sky = world.Find<Sky>();
    lamp->intensity = kLamp * std::exp2(sky ? sky->exposure : 0);
    System<ViewSettings>().shadowDistance = kShadows;
    show->SetActive(true);
}

// Straight out of the box, then along the middle of the lane.
std::vector<Vector2> CarPositionsQualif::WayOut(Vector2 place, float end) const {
    const Vector2 out = m_toLane * (1 - Dot(place - m_stop, m_toLane) / Dot(m_toLane, m_toLane));
    return {place, place + out * 0.5f, place + out + m_alongLane * 6, place + out + m_alongLane * end};
}

void CarPositionsQualif::HearMatchmakingFinished(const OnMatchmakingFinished&) {
    if (!show->IsActive()) return;
    // It swings around the front of the box.
    const float away = kDrawnBack + playerCars.front()->Object().LocalPose().position.z;
    Tween(*cam, kDrawingBack, [this, away, distance = cam->middleRing.radius, aim = cam->lookAtOffset](float way) {
        cam->middleRing.radius = std::lerp(distance, away, way);
        cam->lookAtOffset = Lerp(aim, m_aim, way);
    }).SetEase(Ease::InOutQuad);
    m_driveOuts.clear();
    for (size_t i = 0; i < playerCars.size(); ++i) {
        SceneObject& car = playerCars[i]->Object();
        if (!car.IsActive()) continue;
        const Pose& pose = car.WorldPose();
        const auto [least, most] = kWaits.at(i);
        m_driveOuts.emplace_back(
            WayOut({pose.position.x, pose.position.z}, kAlongLane - kShorter * static_cast<float>(i)),
            pose.rotation.ToEuler().y * kDegrees, World::Current().random.Range(least, most));
        if (auto* engine = car.Get<RandomClipPlayer>()) engine->OnDoSomeThing();
    }
}

bool CarPositionsQualif::HaveArrived() const {
    return std::ranges::all_of(m_driveOuts, [](const CarSimpleMove& car) { return car.HasArrived(); });
}

void CarPositionsQualif::OnFixedStep() {
    if (m_driveOuts.empty() || !show->IsActive()) return;
    const bool hadArrived = HaveArrived();
    for (size_t i = 0; i < m_driveOuts.size(); ++i) {
        m_driveOuts[i].Run(World::Current().clock.FrameTime());
        const RacingCar& car = m_driveOuts[i].Car();
        SceneObject& object = playerCars[i]->Object();
        object.SetWorldPosition({car.position.y, 0, car.position.x});
        object.SetWorldRotation(Quaternion::FromEuler({0, car.angle / kDegrees, 0}));
        for (CarWheel* wheel : object.GetAllBelow<CarWheel>()) {
            wheel->UpdateWheel(Length(car.velocity));
            wheel->Orientation(car.steerAngle / kDegrees);
        }
    }
    if (!hadArrived && HaveArrived()) EventService::Raise(OnAllCarsArrived{});
}

void CarPositionsQualif::HearStartGrid(const OnStartGrid&) {
    m_driveOuts.clear();
    show->SetActive(false);
}

void CarPositionsQualif::OnFrame() {
    if (!show->IsActive()) return;
    const World& world = World::Current();
    m_viewTime += world.clock.FrameTime();
    cam->horizontal = m_side * (m_view - kSwing * std::sin(2 * std::numbers::pi_v<float> * m_viewTime / kSwingTime));
    const bool isLandscape = world.screen.IsLandscape();
    cam->fieldOfView = isLandscape ? kWideView : kUprightView;
    if (m_driveOuts.empty()) cam->lookAtOffset = m_aim + (isLandscape ? kWidePanel : kUprightPanel);
}

} // namespace torvane
