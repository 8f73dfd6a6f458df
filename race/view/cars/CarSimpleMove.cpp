/*
 * Drives one car along a line of points with a small physics model of its own. Once the wait is
 * over, each run finds how far along the way the car is, sets pedals and steering from that, and
 * then moves it, so the order of the three steps matters. The way lies on the world's ground, the
 * car in the coordinates of the simulation; GroundOf converts in both directions.
 */
#include "race/view/cars/CarSimpleMove.h"

#include "race/sim/RacingTrackService.h"

#include <algorithm>
#include <cmath>

namespace torvane {
namespace {

constexpr float kWheelbase = 2;
// From the centre to each axle.
constexpr float kAxleDistance = 1;
constexpr float kMass = 500;
constexpr float kInertia = 500;
constexpr float kBraking = 30;
constexpr float kTorque = 15;
constexpr float kCorneringStiffness = -25;
constexpr float kMaxGrip = 3;
constexpr float kAeroDrag = 0.425f;
constexpr float kSteerMax = 0.5f;
// Below this speed the tyres give no forces to the side.
constexpr float kSlow = 4;
// How far ahead on its way the driver looks, and in which steps he finds where he is.
constexpr float kLookAhead = 5;
constexpr float kStep = 0.1f;

} // namespace

CarSimpleMove::CarSimpleMove(std::vector<Vector2> way, float angle, float waitTime)
    : m_circuit(std::move(way)), m_distances{0}, m_waitTime(waitTime) {
    // The way needs at least one point. Lengths are summed up: (0, 0), (0, 8), (4, 12) give 0, 8
    // and about 13.66.
    for (size_t i = 1; i < m_circuit.size(); ++i) {
        m_distances.push_back(m_distances.back() + Distance(m_circuit[i - 1], m_circuit[i]));
    }
    m_racingCar.position = GroundOf(m_circuit.front());
    m_racingCar.angle = angle;
}

Vector2 CarSimpleMove::PointAt(float distance) const {
    const auto next = std::ranges::upper_bound(m_distances, distance);
    // Whatever lies beyond the way is its last point, so looking ahead needs no check near the
    // end.
    if (next == m_distances.end()) return m_circuit.back();
    const auto i = static_cast<size_t>(next - m_distances.begin());
    // The next point is strictly farther than the distance, even after points that coincide, so
    // the divisor is above 0. With points at 0 and 8 m, a distance of 5 gives 5/8 of that piece. A
    // negative distance would have no point before it.
    return Lerp(m_circuit[i - 1], m_circuit[i], (distance - m_distances[i - 1]) / (*next - m_distances[i - 1]));
}

void CarSimpleMove::Run(float delta) {
    m_waitTime -= delta;
    if (m_waitTime > 0) return;
    FollowWay();
    SteerAndThrottle();
    Move(delta);
}

void CarSimpleMove::FollowWay() {
    const Vector2 place = GroundOf(m_racingCar.position);
    // Goes on while the next step is no farther from the car than this one. Progress never falls,
    // so a car that has arrived stays so.
    while (m_progress < m_distances.back() &&
           Distance(PointAt(m_progress + kStep), place) <= Distance(PointAt(m_progress), place)) {
        m_progress += kStep;
    }
    m_arrived = m_progress >= m_distances.back() - kStep;
}

void CarSimpleMove::SteerAndThrottle() {
    RacingCar& car = m_racingCar;
    car.throttle = m_arrived ? 0 : kTorque;
    car.brake = m_arrived ? kBraking : 0;
    const Vector2 way = GroundOf(PointAt(m_progress + kLookAhead)) - car.position;
    const Vector2 ahead{std::cos(car.angle), std::sin(car.angle)};
    // The signed angle from where the car looks to the point ahead, in radians; the steering takes
    // at most 0.5 of it, about 29 degrees.
    const float turn = std::atan2(Cross(ahead, way), Dot(ahead, way));
    car.steerAngle = m_arrived ? 0 : std::clamp(turn, -kSteerMax, kSteerMax);
}

// Two axles on a line, with the forces of their tyres and of the air.
void CarSimpleMove::Move(float delta) {
    RacingCar& car = m_racingCar;
    const float sin = std::sin(car.angle);
    const float cos = std::cos(car.angle);
    const float forward = car.velocity.x * cos + car.velocity.y * sin;
    const float lateral = car.velocity.y * cos - car.velocity.x * sin;

    const float turning = std::atan2(kWheelbase * 0.5f * car.angularVelocity, forward);
    const float sideSlip = std::atan2(lateral, forward);
    // Half of the weight rests on each axle, 2450 N, so the grip of one ends at three times that,
    // 7350 N.
    const float load = kMass * 9.8f * 0.5f;
    const auto grip = [&](float slip) {
        return forward > kSlow ? load * std::clamp(kCorneringStiffness * slip, -kMaxGrip, kMaxGrip) : 0;
    };
    const float front = grip(sideSlip + turning - car.steerAngle);
    const float rear = grip(sideSlip - turning);
    const auto resistance = [](float speed) { return 10 * speed + kAeroDrag * speed * std::abs(speed); };
    // The brake counts only while the car rolls forward, or it would push a standing car
    // backwards.
    const float traction = 100 * (car.throttle - (forward > 0 ? car.brake : 0));
    const float across = (std::cos(car.steerAngle) * front + rear - resistance(lateral)) / kMass;
    const float along = (traction - resistance(forward)) / kMass;

    car.velocity += Vector2{along * cos - across * sin, along * sin + across * cos} * delta;
    // The velocity has changed already, so throttle can start a car that stands, while a braked
    // one keeps its place and angle.
    if (forward <= 0) return;
    car.position += car.velocity * delta;
    car.angularVelocity += kAxleDistance * (front - rear) / kInertia * delta;
    car.angle += car.angularVelocity * delta;
}

} // namespace torvane
