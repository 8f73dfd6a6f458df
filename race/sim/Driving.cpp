#include "race/sim/Driving.h"

#include "engine/base/Trigonometry.h"

#include <algorithm>

namespace torvane {

namespace {

// Metres that a driver looks ahead, at rest and from `FULL_LOOK_SPEED` on.
constexpr float LOOK_MIN = 8;
constexpr float LOOK_MAX = 30;
constexpr float FULL_LOOK_SPEED = 150;
// Seconds without disturbance until he returns to the ideal line, and the metres per second that he then moves aside.
constexpr float WANDER_TIME = 3;
constexpr float FOLLOW_RATE = 15;
constexpr float FULL_BRAKE = 1000;
// In practice he lifts that much before a sector's speed is reached.
constexpr float PRACTICE_MARGIN = 15;

constexpr float StepToward(float value, float aim, float most) { return value + std::clamp(aim - value, -most, most); }

void ComputeDriverStats(Race& race, int car) {
    const TuningValues& tuning = race.rules.tuning;
    const bool isBest = race.rules.switches.FixDriverStats;
    const auto value = [&](float stat, float base, float max) {
        return isBest ? max : ValueForStat(stat, tuning.maxStat, base, max);
    };
    const DriverVO& driver = race.drivers[car];
    CarDriving& driving = race.driving[car];
    driving.velocityRatio = value(driver.Velocity, tuning.baseVelocityRatio, tuning.maxVelocityRatio) / 100;
    race.boosts[car].BoostTime = value(driver.Overtaking, tuning.basePushToPassDuration, tuning.maxPushToPassDuration);
    race.boosts[car].BoostPerformance = value(driver.Overtaking, tuning.basePushToPassPower, tuning.maxPushToPassPower);

    driving.overtakeDecisionTime = driving.defenceDecisionTime = 0.5f;
    if (isBest) return;
    const auto draw = [&](float stat, float minBest, float maxBest, float minWorst, float maxWorst) {
        return race.random.Range(ValueForStat(stat, tuning.maxStat, minBest, maxBest),
                                 ValueForStat(stat, tuning.maxStat, minWorst, maxWorst));
    };
    driving.overtakeDecisionTime =
        draw(driver.Overtaking, tuning.minBestOvertakeDecisionTime, tuning.maxBestOvertakeDecisionTime,
             tuning.minWorstOvertakeDecisionTime, tuning.maxWorstOvertakeDecisionTime);
    driving.defenceDecisionTime =
        draw(driver.Defending, tuning.minBestDefenceDecisionTime, tuning.maxBestDefenceDecisionTime,
             tuning.minWorstDefenceDecisionTime, tuning.maxWorstDefenceDecisionTime);
}

// Cars have no brakes: drivers lift above a sector's speed.
float Throttle(const Race& race, int car, float throttle) {
    const std::vector<SpeedSector>& sectors = race.track->Sectors();
    if (!sectors.empty()) {
        const float speed = sectors[race.progress[car].racingLine].maxVelocity[race.driving[car].currentSector] *
                            (1 + race.CornerSpeedBonus[car] / 100);
        const float margin = race.state == RacingState::FREEPRACTICE ? PRACTICE_MARGIN : 0;
        if (Length(race.cars[car].velocity) - speed > -margin) return 0;
    }
    return std::max(throttle, 0.0f) * race.driving[car].velocityRatio;
}

void FollowTrajectory(Race& race, int car, float delta) {
    CarDriving& driving = race.driving[car];
    const float idealLine = -race.track->WanderDistance(race.progress[car].targetCurrentIndexOnRacingLine);
    driving.offset = StepToward(driving.offset, idealLine, FOLLOW_RATE * delta);
}

void StopBeside(RacingCar& car, CarDriving& driving) {
    car.throttle = 0;
    car.brake = FULL_BRAKE;
    driving.offset = std::copysign(RacingTrackService::SECURITY_DISTANCE, driving.offset);
}

// Toward the point ahead, moved aside.
void Steer(RacingCar& car, const CarDriving& driving) {
    const Vector2 target = driving.target.position + LeftOf(driving.target.direction) * driving.offset;
    const Vector2 way = GroundOf(target) - car.position;
    const auto [sine, cosine] = SinCos(car.angle);
    const Vector2 ahead = {cosine, sine};
    car.steerAngle = Atan2(Cross(ahead, way), Dot(ahead, way));
}

} // namespace

void InitDriving(Race& race) {
    for (int i = 0; i < race.CarCount; ++i) {
        race.driving[i] = {.lookAheadForTargetOffset = LOOK_MIN};
        ComputeDriverStats(race, i);
        race.driving[i].offset = race.track->GetLateralDistance(GroundOf(race.cars[i].position), 1);
    }
}

void SetLookAheadOffset(Race& race) {
    for (int i = 0; i < race.CarCount; ++i) {
        const float speed = race.cars[i].pitstop ? 0 : Length(race.cars[i].velocity);
        race.driving[i].lookAheadForTargetOffset =
            LOOK_MIN + std::min(speed / FULL_LOOK_SPEED, 1.0f) * (LOOK_MAX - LOOK_MIN);
    }
}

void ComputeAI(Race& race, float delta) {
    for (int i = 0; i < race.CarCount; ++i) {
        RacingCar& car = race.cars[i];
        CarDriving& driving = race.driving[i];
        const CarProgress& progress = race.progress[i];
        driving.deltaCumul += delta;
        driving.currentSector = race.track->GetSectorByDistance(progress.racingLine, progress.progressDistance);
        if (progress.throttle) {
            if (driving.deltaCumul >= WANDER_TIME) FollowTrajectory(race, i, delta);
            car.throttle = Throttle(race, i, race.stats[i].Torque);
        }
        const bool isLost = race.gas[i].emptyFuel || race.reliability[i].carBroken;
        if (isLost && !car.pitstop && !car.garage) StopBeside(car, driving);
        Steer(car, driving);
    }
}

} // namespace torvane
