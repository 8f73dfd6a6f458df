/*
 * Turns the podium and tilts the camera from drags, momentum, a slow turn of its own or one full
 * round. Touch events only gather movement in m_way and settle the axis; OnFrame spends it once a
 * frame through Turn and Tilt. These two keep the sum in m_angle and m_tilt and set the pose from
 * the one saved in OnStarted, so rounding errors don't pile up.
 */
#include "garage/screens/PodiumTurn.h"

#include "engine/base/Trigonometry.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/World.h"
#include "engine/ui/SceneTouches.h"
#include "garage/cars/SideLens.h"

namespace torvane {

COMPONENT(PodiumTurn)

namespace {

// Until what nobody has touched begins to turn.
constexpr float kPatience = 1;

} // namespace

void PodiumTurn::OnCreated() {
    SceneTouches& touches = System<SceneTouches>();
    touches.dragBegan.Add(*this, [this](const SceneTouch&) {
        m_isDragged = IsActive();
        m_axis = Axis::None;
    });
    touches.dragged.Add(*this, [this](const SceneTouch& touch) { Follow(touch); });
    touches.dragEnded.Add(*this, [this](const SceneTouch&) { m_isDragged = false; });
}

void PodiumTurn::OnStarted() {
    m_start = Object().LocalPose();
    if (mainCam) m_cameraStart = mainCam->Object().WorldPose();
    m_hasStarted = true;
}

void PodiumTurn::ResetRotation() {
    m_momentum.Stop();
    // m_roundLeft has to be 0 before Turn below, which derives the camera's widening from it.
    m_way = m_idleTime = m_roundLeft = 0;
    m_isDragged = m_wasTouched = false;
    m_direction = 1;
    // Before OnStarted there is no saved pose, and Turn would put the default one in place of the
    // real one.
    if (!m_hasStarted) return;
    m_angle = m_tilt = 0;
    Turn(0);
    Tilt(0);
}

void PodiumTurn::TurnAround(float seconds) {
    constexpr float kRest = 3;
    m_roundLeft = 360;
    m_roundSpeed = 360 / seconds;
    // Then it stands still for a while, if nobody turns it.
    m_wasTouched = false;
    // Begins at -2, so 3 seconds go by before it passes kPatience. The round itself doesn't count,
    // as OnFrame returns earlier then.
    m_idleTime = kPatience - kRest;
}

// The way from where the finger came down decides, once it is long enough.
void PodiumTurn::Follow(const SceneTouch& touch) {
    constexpr float kShortest = 50;
    constexpr float kSteepest = 30;
    if (!m_isDragged || m_roundLeft > 0) return;
    m_wasTouched = true;
    m_idleTime = 0;
    const Vector2 way = touch.position - touch.start;
    if (m_axis == Axis::None && Length(way) > kShortest) {
        // The tangent of 30 degrees is about 0.577: a way of 60 across and 30 down is flat, as 30
        // is below 34.6, while 60 and 40 make a tilt.
        const bool isFlat = std::abs(way.y) <= std::abs(way.x) * std::tan(kSteepest * kDegrees);
        m_axis = isFlat ? Axis::Horizontal : Axis::Vertical;
    }
    // Added up, since several moves may arrive in one frame. What came before the axis was settled
    // is not made up for.
    if (m_axis != Axis::None) m_way += m_axis == Axis::Horizontal ? touch.movement.x : touch.movement.y;
}

void PodiumTurn::OnFrame() {
    const float seconds = World::Current().clock.FrameTime();
    const float frames = seconds * 60;
    const float way = std::exchange(m_way, 0.0f);
    if (frames <= 0) return;
    if (m_roundLeft > 0) {
        // The last step takes just what is left, so the round adds up to 360 degrees.
        const float turn = std::min(m_roundLeft, m_roundSpeed * seconds);
        m_roundLeft -= turn;
        return Turn(turn);
    }
    // The axis outlasts the drag, so the momentum goes on in the direction the finger had chosen.
    const bool isVertical = m_axis == Axis::Vertical;
    if (m_isDragged) {
        // A finger that moves 100 units to the right gives -3.5 degrees, and the slow turn later
        // goes on that way too.
        const float turn = way * (isVertical ? -verticalRotationSpeedMultiplier : -horizontalRotationSpeedMultiplier);
        m_momentum.Follow(turn, frames, easingSpeedMultiplier);
        if (!isVertical && turn != 0) m_direction = turn > 0 ? 1.0f : -1.0f;
        // Sideways the turn's own way on is added while the finger still leads it.
        return isVertical ? Tilt(turn) : Turn(turn * (1 + easingSpeedMultiplier));
    }
    const float turn = m_momentum.Next(frames, easingSpeedMultiplier);
    if (turn != 0) isVertical ? Tilt(turn) : Turn(turn);
    m_idleTime += seconds;
    // Once touched, it turns on as soon as the finger lifts; untouched, it waits for kPatience
    // first.
    if (m_wasTouched || m_idleTime > kPatience) Turn(autoRotationSpeed * m_direction * seconds);
}

void PodiumTurn::Turn(float degrees) {
    m_angle = std::fmod(m_angle + degrees, 360.0f);
    Object().SetLocalRotation(Quaternion::AroundAxis({0, 1, 0}, m_angle) * m_start.rotation);
    if (!mainCam) return;
    mainCam->widening = SideLens(Object().WorldPose(), m_cameraStart.position, ShareOnWayRound(m_roundLeft));
}

void PodiumTurn::Tilt(float degrees) {
    if (!mainCam) return;
    const Vector3 center = Object().WorldPose().position;
    const Vector3 way = m_cameraStart.position - center;
    const float height = std::atan2(way.y, std::hypot(way.x, way.z)) / kDegrees;
    // The limits hold for the camera's whole height. If it starts at 30 degrees, m_tilt may go
    // from -10 to 20.
    m_tilt = std::clamp(m_tilt + degrees, minAngle - height, maxAngle - height);
    // Around the line that lies across the picture.
    const Vector3 across = m_cameraStart.rotation * Vector3{1, 0, 0};
    const Quaternion turn = Quaternion::AroundAxis(across, m_tilt);
    mainCam->Object().SetWorldPosition(center + turn * way);
    mainCam->Object().SetWorldRotation(turn * m_cameraStart.rotation);
}

} // namespace torvane
