#include "garage/cars/MainViewCamera.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/view/VirtualCamera.h"
#include "engine/ui/UserInterface.h"

namespace torvane {

COMPONENT(MainViewCamera)

void MainViewCamera::OnStarted() {
    m_start = Object().WorldPose();
    m_hasStarted = true;
}

void MainViewCamera::OnDisabled() {
    m_touch.reset();
    m_rest = 0;
    if (std::exchange(m_roundLeft, 0) > 0) TurnTo(m_angle);
}

void MainViewCamera::ResetPosition() {
    m_rest = 0;
    m_angle = 0;
    if (m_hasStarted) TurnTo(0);
}

std::optional<float> MainViewCamera::FollowTouch() {
    World& world = World::Current();
    for (const Touch& touch : world.input.Touches()) {
        if (touch.phase != Touch::Phase::Began || m_touch) continue;
        if (!world.System<UserInterface>().GetPointer().IsOverInterface(touch.position)) m_touch = touch.id;
    }
    const Touch* touch = m_touch ? world.input.FindTouch(*m_touch) : nullptr;
    if (!touch || touch->phase == Touch::Phase::Ended) {
        m_touch.reset();
        return std::nullopt;
    }
    return touch->movement.x / Canvas::UnitScale();
}

void MainViewCamera::OnFrame() {
    const float frames = World::Current().clock.FrameTime() * 60;
    const std::optional<float> way = FollowTouch();
    const auto* camera = Object().Get<VirtualCamera>();
    if (!target || !camera || !camera->IsActive() || frames <= 0) return;
    if (m_roundLeft > 0) {
        constexpr float kDegreesPerFrame = 1.2f;
        m_roundLeft = std::max(0.0f, m_roundLeft - frames * kDegreesPerFrame);
        return TurnTo(m_angle - m_roundLeft);
    }
    float turn = 0;
    if (way) {
        turn = *way * rotationSpeedMultiplier;
        // All that a turn of this speed still brings while it eases out.
        m_rest = turn / frames * easingSpeedMultiplier / (1 - easingSpeedMultiplier);
        dragged();
    } else if (std::abs(m_rest) > 0.01f) {
        turn = m_rest * (1 - std::pow(easingSpeedMultiplier, frames));
        m_rest -= turn;
    }
    if (turn == 0) return;
    m_angle = std::clamp(m_angle + turn, minAngle, maxAngle);
    TurnTo(m_angle);
}

void MainViewCamera::TurnTo(float angle) {
    if (!target) return;
    const Vector3 center = target->WorldPose().position;
    const Quaternion turn = Quaternion::AroundAxis({0, 1, 0}, angle);
    Object().SetWorldPosition(center + turn * (m_start.position - center));
    Object().SetWorldRotation(turn * m_start.rotation);
}

} // namespace torvane
