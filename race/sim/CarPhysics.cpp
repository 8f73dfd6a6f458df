/*
 * Moves the cars through one step of the simulation in four stages that hand their results on in
 * CarMotion. Forces give an acceleration, the tyres write their share of it into the true
 * acceleration, pace and boost scale that in place, and the last stage turns it into speed,
 * position and angle. The stages must run in this order and once per step: without a fresh value
 * from the tyre stage, the pace would multiply its own result again.
 */
#include "race/sim/CarPhysics.h"

#include "engine/base/Trigonometry.h"
#include "race/sim/Rounding.h"

#include <algorithm>

namespace torvane {

namespace {

constexpr float kGravity = 9.8f;
constexpr float kRollingResistance = 1000;
constexpr float kTraction = 100;

Vector2 Resistance(Vector2 velocity, float drag) {
    // The product with the absolute speed keeps the sign, so the force points against the motion
    // both ways: a drag of 5 gives -10500 at speed 10 and 10500 at -10.
    const auto along = [drag](float speed) { return -(kRollingResistance * speed + std::abs(speed) * speed * drag); };
    return {along(velocity.x), along(velocity.y)};
}

// A model with two wheels: each axle holds against its own slip.
void ComputeForces(const RacingCar& car, const CarVO& stats, CarMotion& motion) {
    const auto [sine, cosine] = SinCos(car.angle);
    // The velocity is turned into the car's own frame, where angle 0 looks along x and the side
    // axis along y.
    const float lateral = car.velocity.y * cosine - car.velocity.x * sine;
    const float forward = car.velocity.x * cosine + car.velocity.y * sine;
    motion.localVelocity = {lateral, forward};

    float turning = 0;
    float sideSlip = 0;
    // At no forward speed the angles would jump to a quarter turn at the slightest sideways
    // motion, so they stay 0.
    if (forward != 0) {
        // The angle that the car's rotation adds at an axle half a wheelbase from the middle. It
        // counts with opposite signs in front and at the rear.
        turning = Atan2(car.angularVelocity * stats.Wheelbase * 0.5f, forward);
        sideSlip = Atan2(lateral, forward);
    }
    const float axleWeight = stats.Mass * kGravity * 0.5f;
    const auto grip = [&](float slip) {
        // CorneringStiffness has to be negative for this force to work against the slip. Beyond
        // MaxGrip more slip brings no more force, and the car slides.
        return axleWeight * std::clamp(stats.CorneringStiffness * slip, -stats.MaxGrip, stats.MaxGrip);
    };
    const float front = grip(sideSlip + turning - car.steerAngle);
    const float rear = grip(sideSlip - turning);

    // The brake counts only while the car rolls forward; otherwise it would push the car
    // backwards.
    const float traction = kTraction * (car.throttle - (forward > 0 ? car.brake : 0));
    // A boost of 2 halves the drag and so raises the speed that can be reached. It divides, so it
    // must never be 0; outside a boost it is 1.
    const Vector2 resistance = Resistance(motion.localVelocity, stats.AeroDrag / car.boost);
    // Slow cars hardly slide and hardly turn.
    const float pace = stats.TopSpeed == 0 ? 0 : std::clamp(motion.velocityMagnitude / stats.TopSpeed, 0.0f, 1.0f);

    const float ahead = (traction + resistance.y) / stats.Mass;
    const float aside = pace * (front + rear + resistance.x) / stats.Mass;
    // Back from the car's frame to the ground, the reverse of the turn above.
    motion.acceleration = {cosine * ahead - sine * aside, sine * ahead + cosine * aside};
    motion.angularAcceleration = pace * (stats.B * front - stats.C * rear) / stats.Inertia;
}

// The share of its acceleration that a car's tyres leave to it.
float TireEfficiency(Race& race, int car, float delta) {
    const RaceSwitches& switches = race.rules.switches;
    float efficiency = 1;
    if (switches.EnableDegradation) {
        const bool isBoosting = race.boosts[car].IsBoosting;
        efficiency = race.tires[car].ComputeTireEFficiency(
            race.rules, race.progress[car].tireProgressDistance, isBoosting ? DriverState::TWO : race.driveModes[car],
            race.rules.CurrentTireRatio, isBoosting, race.weather.current, delta);
    }
    // A fixed value wins over the computed one, but the computation above has still run if
    // degradation is enabled. 50 gives 0.5.
    return switches.EnableFixedDegradation ? static_cast<float>(switches.FixDegradation) / 100 : efficiency;
}

void Move(RacingCar& car, CarMotion& motion, float delta) {
    car.velocity += motion.trueAcceleration * delta;
    motion.velocityMagnitude = RoundToHundredth(Length(car.velocity));
    // This is the forward speed from before the step. A car that stood or rolled backwards gets
    // its new velocity but neither moves nor turns, so a start from rest shows in the position one
    // step later.
    if (motion.localVelocity.y <= 0) return;
    const Vector2 way = car.velocity * delta;
    car.position += {RoundToHundredth(way.x), RoundToHundredth(way.y)};
    car.angularVelocity += motion.trueAngularAcceleration * delta;
    car.angle += car.angularVelocity * delta;
}

} // namespace

void ComputePhysics(Race& race) {
    for (int i = 0; i < race.CarCount; ++i) {
        if (race.cars[i].driving) ComputeForces(race.cars[i], race.stats[i], race.motion[i]);
    }
}

void ComputeTireDegradation(Race& race, float delta) {
    for (int i = 0; i < race.CarCount; ++i) {
        // Tyres don't slow a car in the pits.
        const float efficiency = TireEfficiency(race, i, delta);
        const float share = race.cars[i].pitstop ? 1 : efficiency;
        CarMotion& motion = race.motion[i];
        motion.trueAcceleration = motion.acceleration * share;
        motion.trueAngularAcceleration = motion.angularAcceleration * share;
    }
}

void ComputeDriveModeAndBoost(Race& race, float delta) {
    for (int i = 0; i < race.CarCount; ++i) {
        RacingCar& car = race.cars[i];
        RacingBoost& boost = race.boosts[i];
        DriverState mode = race.driveModes[i];
        // A boosting car drives at the highest pace whatever its driver was told, and its drag
        // falls with the next computation of forces. A retired car in the pits gets neither.
        if (boost.IsBoosting && !(car.retired && car.pitstop)) {
            car.boost = boost.BoostPerformance;
            mode = DriverState::TWO;
        }
        race.motion[i].trueAcceleration *= race.rules.Of(mode).AccelModifier;
        race.motion[i].trueAngularAcceleration *= race.rules.Of(mode).AccelModifier;
        // The boost's clock runs after the modifiers were applied, so the step in which it ends
        // still has the boosted pace.
        if (boost.Run(delta)) {
            car.boost = 1;
            race.events.push_back(OnEndBoost{i});
        }
    }
}

void ApplyVelocities(Race& race, float delta) {
    for (int i = 0; i < race.CarCount; ++i) {
        if (race.cars[i].driving) Move(race.cars[i], race.motion[i], delta);
    }
}

} // namespace torvane
