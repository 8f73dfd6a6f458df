/*
 * Keeps a wheel's rolling and steering angles and writes both as one rotation, since setting it
 * replaces the former one.
 */
#include "race/view/cars/CarWheel.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(CarWheel)

namespace {

constexpr float kDegreesPerMetre = 30;
// How fast the wheels follow the steering.
constexpr float kSteering = 30;

float StepTime() { return World::Current().clock.FrameTime(); }

} // namespace

void CarWheel::UpdateWheel(float currentSpeed) {
    // At 50 m/s a frame of 0.02 s adds 30 degrees. The remainder keeps the angle small and so
    // exact.
    m_spin = std::fmod(m_spin + kDegreesPerMetre * currentSpeed * StepTime(), 360.0f);
    Turn();
}

void CarWheel::Orientation(float targetAngle) {
    if (wheelType != WheelType::front) return;
    const float time = std::clamp(StepTime() * kSteering, 0.0f, 1.0f);
    // A frame of 0.02 s covers 0.648 of what is missing; from 1/30 s on the target is reached at
    // once.
    m_steering = std::lerp(m_steering, targetAngle, time * time * (3 - 2 * time));
    Turn();
}

void CarWheel::Turn() { Object().SetLocalRotation(Quaternion::FromEuler({m_spin, m_steering, 0})); }

} // namespace torvane
