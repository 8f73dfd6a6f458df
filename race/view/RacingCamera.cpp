#include "race/view/RacingCamera.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/UserInterface.h"
#include "race/view/CameraDistanceCulling.h"
#include "race/view/CarDisplay.h"
#include "race/view/GlobalCamera.h"

namespace torvane {

COMPONENT(RacingCamera)

namespace {

// Degrees for each pixel and second of a swipe, and metres of the zoom for each pixel.
constexpr float kTurnSpeed = 40;
constexpr float kPinchSpeed = 10;
constexpr float kWheelStep = 150;
constexpr float kZoomSpeed = 10;
constexpr float kInertia = 0.05f;
constexpr float kInertiaLeft = 0.9f;
constexpr float kLeastInertia = 0.001f;
// Pixels until a swipe shows where it goes, and the angles from the horizontal that turn or zoom.
constexpr float kSwipeLength = 50;
constexpr float kTurnAngle = 30;
constexpr float kZoomAngle = 65;

// From the lower to the upper edge, for a screen that lies down and one that stands.
constexpr float kWideView = 48;
constexpr float kUprightView = 62;

constexpr float SmoothStep(float t) { return t * t * (3 - 2 * t); }

const std::vector<Touch>& Touches() { return World::Current().input.Touches(); }

} // namespace

void RacingCamera::OnCreated() {
    EventService& events = System<EventService>();
    events.AddListener(*this, &RacingCamera::HearDisplayed);
    events.AddListener(*this, &RacingCamera::HearResults);
    events.AddListener(*this, &RacingCamera::HearTarget);
}

void RacingCamera::SetShown(bool value) { Object().Get<Camera>()->SetEnabled(value); }

void RacingCamera::SwitchCameraTarget(int indexCar) {
    SceneObject* car = FindSystem<CarDisplay>() ? System<CarDisplay>().CarObject(indexCar) : nullptr;
    if (!car) return;
    m_targetIndex = indexCar;
    rig->follow = rig->lookAt = car;
    rig->vertical = ZoomShare();
}

void RacingCamera::UpdateCamera(float delta) {
    // Touches move the view from above meanwhile.
    if (FindSystem<GlobalCamera>() && System<GlobalCamera>().IsOpen()) return;
    // A new race has new cars.
    if (!Target() && m_targetIndex != -1) SwitchCameraTarget(m_targetIndex);
    if (!Target()) return;
    rig->fieldOfView = World::Current().screen.IsLandscape() ? kWideView : kUprightView;
    const bool begins = !m_isTouching && !Touches().empty();
    m_isTouching = !Touches().empty();
    if (begins) {
        m_start = Touches()[0].position;
        m_startedOverUi = System<UserInterface>().GetPointer().IsOverInterface(m_start);
    }
    ClassifySwipe();
    Turn(delta);
    Zoom(delta);
}

// The direction decides once, and holds until all fingers have left.
void RacingCamera::ClassifySwipe() {
    if (!m_isTouching) {
        m_swipe = Swipe::None;
        return;
    }
    const Vector2 way = Touches()[0].position - m_start;
    if (m_swipe != Swipe::None || Length(way) <= kSwipeLength) return;
    const float angle = std::atan2(std::abs(way.y), std::abs(way.x)) / kDegrees;
    if (angle <= kTurnAngle) m_swipe = Swipe::Rotates;
    if (angle >= kZoomAngle) m_swipe = Swipe::Zooms;
}

void RacingCamera::Turn(float seconds) {
    if (m_isTouching && !m_startedOverUi) {
        m_inertia = 0;
        if (Touches().size() != 1 || m_swipe != Swipe::Rotates) return;
        const float movement = Touches()[0].movement.x;
        rig->horizontal += movement * kTurnSpeed * seconds;
        m_inertia = movement * kInertia;
        return;
    }
    m_inertia = std::abs(m_inertia) > kLeastInertia ? m_inertia * kInertiaLeft : 0;
    rig->horizontal += m_inertia;
}

float RacingCamera::ZoomShare() const {
    if (maxDistance <= minDistance) return 0;
    return std::clamp((distance - minDistance) / (maxDistance - minDistance), 0.0f, 1.0f);
}

void RacingCamera::Zoom(float seconds) {
    const Input& input = World::Current().input;
    if (m_isTouching && m_startedOverUi) return;
    distance -= kWheelStep * input.Wheel();
    if (Touches().size() == 1 && m_swipe == Swipe::Zooms) distance += Touches()[0].movement.y * kPinchSpeed;
    if (Touches().size() == 2) distance -= input.Pinch() * kPinchSpeed;
    distance = std::clamp(distance, minDistance, maxDistance);
    const float share = SmoothStep(std::clamp(seconds * kZoomSpeed, 0.0f, 1.0f));
    rig->vertical += (ZoomShare() - rig->vertical) * share;
    if (auto* culling = Object().Get<CameraDistanceCulling>()) culling->UpdateZoom(rig->vertical);
}

Vector3 RacingCamera::GetUIPosition(Vector3 worldPosition) const {
    return Object().Get<Camera>()->WorldToViewport(worldPosition);
}

} // namespace torvane
