/*
 * Turns drags, grips and the wheel into moves of its own object, and brings it back to an overview
 * of the buildings on request. Each frame does one of three things: it waits, glides towards
 * m_glideTo, or draws the view back into its box. A gesture that is accepted clears m_glideTo, so
 * the finger wins over the glide. The box limits the point on the ground that Focus finds, not the
 * camera's own position.
 */
#include "hq/screens/place/TouchCameraRig.h"

#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/view/CameraBrain.h"
#include "engine/ui/Canvas.h"
#include "hq/rules/CreationService.h"
#include "hq/screens/place/BuildingVisit.h"
#include "ui/common/HomeStage.h"
#include "ui/common/home/TopPanelController.h"

namespace torvane {

COMPONENT(TouchCameraRig)

void TouchCameraRig::OnCreated() {
    SceneTouches& touches = System<SceneTouches>();
    touches.dragged.Add(*this, [this](const SceneTouch& touch) { Drag(touch); });
    touches.gripped.Add(*this, [this](const SceneGrip& grip) { Grip(grip); });
    // Zoom doesn't ask CanMove itself, so it is asked here; Drag and Grip do so on their own.
    touches.wheelTurned.Add(*this, [this](float notches) {
        if (CanMove()) Zoom(notches * perspectiveZoomSpeed);
    });
    System<EventService>().AddListener(*this, &TouchCameraRig::HearFacilitiesTapped);
}

void TouchCameraRig::OnStarted() {
    if (auto* bar = FindSystem<TopPanelController>()) {
        isInteractive = bar->MainViewShown();
        bar->mainViewChanged.Add(*this, [this](bool isShown) { isInteractive = isShown; });
    }
    // The resting pose has to be kept before Move shifts the object away, as the glide leads back
    // to it. The wait is set last because CenterOnBuildings clears it.
    m_start = Object().LocalPose();
    CenterOnBuildings();
    Move(glideFrom);
    m_wait = initialWaitTime;
}

bool TouchCameraRig::CanMove() const {
    return IsActive() && isInteractive && System<BuildingVisit>().IsClosed() && !System<HomeStage>().IsTaken() &&
           System<UserService>().User.IsMainTutorialDone();
}

void TouchCameraRig::CenterOnBuildings() {
    if (!IsActive()) return;
    const bool hasRacingCrew = System<CreationService>().ModelOf(BuildingType::RACING_CREW).has_value();
    m_glideTo = m_start;
    if (!hasRacingCrew) m_glideTo->position += beforeRacingCrew;
    m_wait = 0;
}

Vector3 TouchCameraRig::Focus() const {
    const Pose& pose = Object().LocalPose();
    const Vector3 ahead = pose.rotation * Vector3{0, 0, 1};
    // Follows the view down to height 0. It needs a camera that isn't level, since ahead.y is the
    // divisor.
    return pose.position - ahead * (pose.position.y / ahead.y);
}

void TouchCameraRig::Move(Vector3 way) { Object().SetLocalPosition(Object().LocalPose().position + way); }

void TouchCameraRig::Drag(const SceneTouch& touch) {
    const auto* brain = World::Current().Find<CameraBrain>();
    if (!CanMove() || !enableMove || !brain) return;
    m_glideTo.reset();
    const Vector2 screen = World::Current().screen.Size() / Canvas::UnitScale();
    Vector2 movement = touch.movement / screen;
    // A longer drag keeps its direction: a movement of 1.2 screens becomes 0.9.
    if (const float length = Length(movement); length > clampMagnitude) movement *= clampMagnitude / length;
    // The ground stays under the finger.
    const Camera& camera = *brain->Object().Get<Camera>();
    const auto groundAt = [&](Vector2 place) {
        const Ray ray = camera.ViewportPointToRay(place);
        // Near or above the horizon the ray would meet the ground very far off or never, so it is
        // taken to fall by at least 0.05.
        return ray.At(-ray.origin.y / std::min(ray.direction.y, -0.05f));
    };
    const Vector2 now = touch.position / screen;
    // From the ground under the finger now to the ground under it before; moving by this brings
    // the old point back beneath it.
    const Vector3 way = groundAt(now - movement) - groundAt(now);
    Move({way.x, 0, way.z});
}

void TouchCameraRig::Grip(const SceneGrip& grip) {
    if (!CanMove()) return;
    m_glideTo.reset();
    // With the defaults a spread of 20 gives -20 * 5 * -0.02 = 2 metres forward.
    if (enableZoom) Zoom(-grip.spread * perspectiveZoomSpeed * touchZoomSpeedFactor);
    if (enableRotation) Turn(grip.twist * rotationSensibility);
}

void TouchCameraRig::Zoom(float metres) {
    m_glideTo.reset();
    const Pose& pose = Object().LocalPose();
    const Vector3 ahead = pose.rotation * Vector3{0, 0, 1};
    if (clamp) {
        // As far as its heights allow, and never on along the ground.
        const float height = std::clamp(pose.position.y + ahead.y * metres, minYClamp, maxYClamp);
        // Shortens the way along the view instead of only the height: at height 10 with ahead.y
        // -0.5 and a floor of 8, at most 4 metres are left.
        metres = (height - pose.position.y) / ahead.y;
    }
    Move(ahead * metres);
}

void TouchCameraRig::Turn(float degrees) {
    const Vector3 before = Focus();
    const auto yawOf = [](const Pose& pose) {
        const Vector3 ahead = pose.rotation * Vector3{0, 0, 1};
        return std::atan2(ahead.x, ahead.z) / kDegrees;
    };
    const Pose& pose = Object().LocalPose();
    const float turned = std::remainder(yawOf(pose) - yawOf(m_start), 360.0f);
    // Limits the sum, not the step: with a range of 40 and 15 degrees turned already, 10 more
    // become 5.
    const float turn = std::clamp(turned + degrees, -rotationRange / 2, rotationRange / 2) - turned;
    const Quaternion rotation = Quaternion::AroundAxis({0, 1, 0}, turn);
    // Circles around the focus, so the middle of the picture stays where it is.
    Object().SetLocalPose({before + rotation * (pose.position - before), rotation * pose.rotation, pose.scale});
}

void TouchCameraRig::OnFrame() {
    const float seconds = World::Current().clock.FrameTime();
    const float frames = seconds * 60;
    if (m_wait > 0) {
        m_wait -= seconds;
    } else if (m_glideTo) {
        Glide(frames);
    } else if (clamp) {
        KeepInBox(frames);
    }
}

void TouchCameraRig::Glide(float frames) {
    constexpr float kStep = 0.02f;
    constexpr float kThere = 0.02f;
    // Makes the pace independent of the frame rate: at speed 2 a sixtieth of a second covers 4% of
    // the rest, a thirtieth 1 - 0.96² = 7.84%.
    const float share = 1 - std::pow(1 - kStep * initialLerpSpeed, frames);
    const Pose& pose = Object().LocalPose();
    Object().SetLocalPose({Lerp(pose.position, m_glideTo->position, share),
                           Slerp(pose.rotation, m_glideTo->rotation, share), pose.scale});
    // The approach alone would never quite arrive, and the box isn't looked after until the glide
    // is over.
    if (Distance(Object().LocalPose().position, m_glideTo->position) < kThere) m_glideTo.reset();
}

// A soft wall, alike with long and short frames.
void TouchCameraRig::KeepInBox(float frames) {
    constexpr float kBack = 0.3f;
    const Vector3 focus = Focus();
    // With a focus at x 12 and a limit of 10 the way is -2, of which a sixtieth of a second covers
    // 0.6.
    const Vector3 way{std::clamp(focus.x, minXClamp, maxXClamp) - focus.x, 0,
                      std::clamp(focus.z, minZClamp, maxZClamp) - focus.z};
    if (way != Vector3{}) Move(way * (1 - std::pow(1 - kBack, frames)));
}

} // namespace torvane
