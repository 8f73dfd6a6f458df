#include "race/view/cameras/RacingCamera.h"

#include "engine/scene/ComponentClass.h"
#include "race/model/RaceModel.h"
#include "race/view/cameras/CameraDistanceCulling.h"
#include "race/view/cameras/GlobalCamera.h"
#include "race/view/cars/CarDisplay.h"
#include "ui/common/OnboardingGuide.h"

namespace torvane {

COMPONENT(RacingCamera)

namespace {

// Lengths are units of the canvas. Degrees for each one of a sideways swipe, and what it moves the zoom.
constexpr float kTurnSpeed = 0.67f;
constexpr float kPinchSpeed = 10;
constexpr float kWheelStep = 150;
constexpr float kZoomSpeed = 10;
constexpr float kInertia = 0.05f;
constexpr float kInertiaLeft = 0.9f;
constexpr float kLeastInertia = 0.001f;
// How long a swipe is until it shows where it goes, and the angles from the horizontal that turn or zoom.
constexpr float kSwipeLength = 50;
constexpr float kTurnAngle = 30;
constexpr float kZoomAngle = 65;

// From the lower to the upper edge, for a screen that lies down and one that stands.
constexpr float kWideView = 48;
constexpr float kUprightView = 62;

// An upright tablet's panels cover more of its height, so that the car has to stand higher: widths for each metre of
// height, and the share of the way ahead that is aimed at.
constexpr float kPhone = 0.5625f;
constexpr float kTablet = 0.75f;
constexpr float kTabletAim = 0.45f;

// A boost shows more of the road from a little lower; a car on a kerb shakes the picture.
constexpr float kBoostView = 7;
constexpr float kBoostLower = 0.3f;
constexpr float kFeeling = 6;
// Degrees by which the view opens for a blink: when a boost begins, for a higher pace, and for a car that is passed.
constexpr float kBoostPush = 7;
constexpr float kPacePush = 3;
constexpr float kPassPush = 3;
// In how many parts of a second a push is at its height.
constexpr float kPushing = 11;
constexpr float kShake = 0.12f;
constexpr float kShakeSpeed = 70;
// Metres from the road's middle at which a car's outer wheels reach the kerb, and how much such a road turns.
constexpr float kKerbOffset = 6;
constexpr float kLeastBend = 0.02f;

constexpr float SmoothStep(float t) { return t * t * (3 - 2 * t); }

// The player knows how the picture is moved.
void EndTip() { System<OnboardingGuide>().FinishStep(PostTutorialManager::PostTutoStep::ZOOM); }

} // namespace

void RacingCamera::OnCreated() {
    m_aim = rig->lookAtOffset;
    EventService& events = System<EventService>();
    events.AddListener(*this, &RacingCamera::HearDisplayed);
    events.AddListener(*this, &RacingCamera::HearResults);
    events.AddListener(*this, &RacingCamera::HearTarget);
    events.AddListener(*this, &RacingCamera::HearPace);
    events.AddListener(*this, &RacingCamera::HearOvertaken);
    SceneTouches& touches = System<SceneTouches>();
    touches.dragBegan.Add(*this, [this](const SceneTouch&) { Grab(); });
    touches.dragged.Add(*this, [this](const SceneTouch& touch) { Swipe(touch); });
    touches.dragEnded.Add(*this, [this](const SceneTouch&) { m_isHeld = false; });
    touches.gripped.Add(*this, [this](const SceneGrip& grip) {
        EndTip();
        Pull(-kPinchSpeed * grip.spread);
    });
    touches.wheelTurned.Add(*this, [this](float notches) { Pull(-kWheelStep * notches); });
}

void RacingCamera::SetShown(bool value) { Object().Get<Camera>()->SetEnabled(value); }

void RacingCamera::SwitchCameraTarget(int indexCar) {
    SceneObject* car = FindSystem<CarDisplay>() ? System<CarDisplay>().CarObject(indexCar) : nullptr;
    if (!car) return;
    m_targetIndex = indexCar;
    System<CarDisplay>().ShowDetailsOf(indexCar);
    // Only a boost that begins now is felt.
    m_isBoosting = true;
    rig->follow = rig->lookAt = car;
    rig->vertical = ZoomShare();
}

void RacingCamera::UpdateCamera(float delta) {
    if (GlobalCamera::IsSeenFromAbove()) return;
    // A new race has new cars.
    if (!Target() && m_targetIndex != -1) SwitchCameraTarget(m_targetIndex);
    if (!Target()) return;
    FeelDriving(delta);
    rig->fieldOfView =
        (World::Current().screen.IsLandscape() ? kWideView : kUprightView) + kBoostView * m_boost + m_push;
    TurnOn();
    Aim();
    Zoom(delta);
}

void RacingCamera::Grab() {
    m_isHeld = true;
    m_direction = Direction::Unknown;
    m_inertia = 0;
    EndTip();
}

// The direction decides once, and holds until the finger has left.
void RacingCamera::Swipe(const SceneTouch& touch) {
    if (GlobalCamera::IsSeenFromAbove()) return;
    const Vector2 way = touch.position - touch.start;
    if (m_direction == Direction::Unknown && Length(way) > kSwipeLength) {
        const float angle = std::atan2(std::abs(way.y), std::abs(way.x)) / kDegrees;
        if (angle <= kTurnAngle) m_direction = Direction::Turns;
        if (angle >= kZoomAngle) m_direction = Direction::Zooms;
    }
    if (m_direction == Direction::Zooms) Pull(kPinchSpeed * touch.movement.y);
    if (m_direction != Direction::Turns) return;
    rig->horizontal += kTurnSpeed * touch.movement.x;
    m_inertia = kInertia * touch.movement.x;
    m_hasMoved = true;
}

// A finger that rests stops the view; one that leaves on its way lets it turn on.
void RacingCamera::TurnOn() {
    if (m_isHeld) {
        if (!std::exchange(m_hasMoved, false)) m_inertia = 0;
        return;
    }
    m_inertia = std::abs(m_inertia) > kLeastInertia ? m_inertia * kInertiaLeft : 0;
    rig->horizontal += m_inertia;
}

// Beyond the car from wherever it is seen, so that it stays in the picture.
void RacingCamera::Aim() {
    const Vector2 screen = World::Current().screen.Size();
    const float width = std::clamp((screen.x / screen.y - kPhone) / (kTablet - kPhone), 0.0f, 1.0f);
    const float ahead = World::Current().screen.IsLandscape() ? 1 : std::lerp(1.0f, kTabletAim, width);
    rig->lookAtOffset = Quaternion::FromEuler({0, rig->horizontal, 0}) * Vector3{m_aim.x, m_aim.y, m_aim.z * ahead};
    const auto time = static_cast<float>(World::Current().clock.UnscaledTime());
    rig->lookAtOffset.y += kShake * m_shaking * std::sin(time * kShakeSpeed);
}

void RacingCamera::FeelDriving(float seconds) {
    const auto follow = [seconds](float& value, bool isThere) {
        value += ((isThere ? 1.0f : 0.0f) - value) * std::min(seconds * kFeeling, 1.0f);
    };
    const bool isBoosting = System<RaceModel>().race.boosts[m_targetIndex].IsBoosting;
    if (!std::exchange(m_isBoosting, isBoosting) && isBoosting) Push(kBoostPush);
    follow(m_boost, isBoosting);
    follow(m_shaking, IsOnKerb() || m_push > kBoostPush / 2);
    // A spring that doesn't swing.
    const float step = (m_pushSpeed + kPushing * m_push) * seconds;
    const float rest = std::exp(-kPushing * seconds);
    m_push = (m_push + step) * rest;
    m_pushSpeed = (m_pushSpeed - kPushing * step) * rest;
}

void RacingCamera::Push(float degrees) {
    const bool isWatched = !GlobalCamera::IsSeenFromAbove() && !System<RaceModel>().isFastForward;
    if (isWatched) m_pushSpeed += degrees * kPushing * std::numbers::e_v<float>;
}

void RacingCamera::HearPace(const OnPaceWanted& event) {
    if (event.indexCar == m_targetIndex) Push(event.change > 0 ? kPacePush : -kPacePush);
}

void RacingCamera::HearOvertaken(const OnCarOvertaken& event) {
    if (event.indexCar == m_targetIndex) Push(kPassPush);
}

// They lie where the road turns.
bool RacingCamera::IsOnKerb() const {
    const Race& race = System<RaceModel>().race;
    const CarProgress& progress = race.progress[m_targetIndex];
    const auto& road = race.track->Line(1).m_samplingPoints;
    const auto at = static_cast<size_t>(progress.currentIndexOnRacingTrack);
    const SamplingPoint& point = road[at];
    const SamplingPoint& next = road[(at + 1) % road.size()];
    const Vector3 car = Target()->WorldPose().position;
    const float offset = Dot(Vector2{car.x, car.z} - point.position, LeftOf(point.direction));
    return progress.racingLine == 1 && std::abs(offset) > kKerbOffset &&
           std::abs(Dot(next.direction, LeftOf(point.direction))) > kLeastBend;
}

void RacingCamera::Pull(float way) {
    if (!GlobalCamera::IsSeenFromAbove()) distance = std::clamp(distance + way, minDistance, maxDistance);
}

void RacingCamera::Focus(float zoomShare, double seconds) {
    constexpr const char* kUnfocus = "Unfocus";
    const bool isFocused = IsCallPending(kUnfocus) && distance == m_focused;
    if (!isFocused) m_unfocused = distance;
    CancelCalls(kUnfocus);
    distance = m_focused = std::lerp(minDistance, maxDistance, std::clamp(zoomShare, 0.0f, 1.0f));
    CallLater(kUnfocus, seconds, [this] {
        if (distance == m_focused) distance = m_unfocused;
    });
}

float RacingCamera::ZoomShare() const {
    if (maxDistance <= minDistance) return 0;
    return std::clamp((distance - minDistance) / (maxDistance - minDistance), 0.0f, 1.0f);
}

void RacingCamera::Zoom(float seconds) {
    const float share = SmoothStep(std::clamp(seconds * kZoomSpeed, 0.0f, 1.0f));
    rig->vertical += (ZoomShare() * (1 - kBoostLower * m_boost) - rig->vertical) * share;
    if (auto* culling = Object().Get<CameraDistanceCulling>()) culling->UpdateZoom(rig->vertical);
}

Vector3 RacingCamera::GetUIPosition(Vector3 worldPosition) const {
    return Object().Get<Camera>()->WorldToViewport(worldPosition);
}

} // namespace torvane
