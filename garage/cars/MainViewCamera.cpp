/*
 * Swings a camera around its target's position about the vertical axis. Touch callbacks only add
 * up the finger's sideways movement, and OnFrame turns that sum, or the momentum left from it,
 * into an angle within the limits. TurnTo works out the whole pose afresh from the starting pose
 * and the angle, so errors don't build up from frame to frame.
 */
#include "garage/cars/MainViewCamera.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/Tween.h"
#include "engine/scene/view/VirtualCamera.h"
#include "engine/ui/SceneTouches.h"
#include "garage/cars/SideLens.h"

namespace torvane {

COMPONENT(MainViewCamera)

void MainViewCamera::OnCreated() {
    SceneTouches& touches = System<SceneTouches>();
    // Asked only when a drag begins: one that begins while this is inactive stays ignored to its
    // end.
    touches.dragBegan.Add(*this, [this](const SceneTouch&) { m_isDragged = IsActive(); });
    touches.dragged.Add(*this, [this](const SceneTouch& touch) { m_way += m_isDragged ? touch.movement.x : 0; });
    touches.dragEnded.Add(*this, [this](const SceneTouch&) { m_isDragged = false; });
}

void MainViewCamera::OnStarted() {
    m_start = Object().WorldPose();
    m_hasStarted = true;
}

void MainViewCamera::OnDisabled() {
    m_isDragged = false;
    m_momentum.Stop();
    // The rest of the round is set to 0 first, so TurnTo places the camera at its normal angle,
    // with its normal tilt and lens.
    if (std::exchange(m_roundLeft, 0) > 0) TurnTo(m_angle);
}

void MainViewCamera::ResetPosition() {
    m_momentum.Stop();
    m_angle = 0;
    // Before OnStarted there is no starting pose to turn from.
    if (m_hasStarted) TurnTo(0);
}

void MainViewCamera::TurnBack() {
    constexpr float kSeconds = 0.5f;
    m_momentum.Stop();
    Tween(*this, kSeconds, [this, start = m_angle](float way) { TurnTo(m_angle = std::lerp(start, 0.0f, way)); });
}

void MainViewCamera::LookDown(float degrees) {
    constexpr float kSeconds = 0.5f;
    KillTweens(*this);
    Tween(*this, kSeconds, [this, start = m_down, degrees](float way) {
        m_down = std::lerp(start, degrees, way);
        TurnTo(m_angle);
    });
}

void MainViewCamera::OnFrame() {
    const float frames = World::Current().clock.FrameTime() * 60;
    // Emptied even when the frame is left early below, so movement from that time can't cause a
    // jump later.
    const float way = std::exchange(m_way, 0);
    const auto* camera = Object().Get<VirtualCamera>();
    if (!target || !camera || !camera->IsActive() || frames <= 0) return;
    if (m_roundLeft > 0) {
        constexpr float kDegreesPerFrame = 1.2f;
        m_roundLeft = std::max(0.0f, m_roundLeft - frames * kDegreesPerFrame);
        // Begins 360 degrees behind m_angle, which is the same place, and closes in on it. At 1.2
        // degrees per sixtieth of a second that takes 5 seconds.
        return TurnTo(m_angle - m_roundLeft);
    }
    // A drag may end in the same frame as its last movement, which still has to count.
    const bool isDragged = m_isDragged || way != 0;
    const float turn = isDragged ? way * rotationSpeedMultiplier : m_momentum.Next(frames, easingSpeedMultiplier);
    // A finger at rest passes a turn of 0 and so clears the momentum.
    if (isDragged) m_momentum.Follow(turn, frames, easingSpeedMultiplier);
    if (turn == 0) return;
    m_angle = std::clamp(m_angle + turn, minAngle, maxAngle);
    TurnTo(m_angle);
}

void MainViewCamera::TurnTo(float angle) {
    if (!target) return;
    const Pose& car = target->WorldPose();
    const Quaternion turn = Quaternion::AroundAxis({0, 1, 0}, angle);
    // On its way round it has the whole picture, and keeps its lens.
    const float gone = ShareOnWayRound(m_roundLeft);
    const Vector3 place = car.position + turn * (m_start.position - car.position);
    Object().SetWorldPosition(place);
    Object().SetWorldRotation(turn * m_start.rotation * Quaternion::AroundAxis({1, 0, 0}, m_down * (1 - gone)));
    Object().Get<VirtualCamera>()->widening = SideLens(car, place, gone);
}

} // namespace torvane
