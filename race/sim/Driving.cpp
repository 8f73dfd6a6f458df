#include "race/sim/Driving.h"

#include "engine/base/Trigonometry.h"
#include "race/sim/PitStops.h"

#include <algorithm>

namespace torvane {
namespace {

// Metres that a driver looks ahead, at rest and from `kFullLookSpeed` on.
constexpr float kLookMin = 8;
constexpr float kLookMax = 30;
constexpr float kFullLookSpeed = 150;
// The lateral gap that he keeps to other cars.
constexpr float kSafeDistance = 4;
// Seconds without disturbance until he returns to the ideal line.
constexpr float kWanderTime = 3;
// Metres per second that he moves aside: back to the line, past a car, in front of an attacker, and to save himself.
constexpr float kFollowRate = 15;
constexpr float kOvertakeRate = 20;
constexpr float kDefenceRate = 50;
constexpr float kAvoidanceRate = 100;
// From the first difference in speed on he overtakes or defends, from the second on he swerves.
constexpr float kAttackSpeed = 1;
constexpr float kSwerveSpeed = 45;
// How fast a car that drives into another one takes on its speed, and the share of it that lets the two come apart.
constexpr float kCollisionRate = 50;
constexpr float kCollisionSpeed = 0.95f;
// Almost standing cars keep rolling, so that no queue locks up.
constexpr float kQueueSpeed = 10;
// From its middle to that of a car whose tail it follows.
constexpr float kTailDistance = 10;
constexpr float kCarWidth = 3;
// How hard drivers brake in the pits, and how fast they roll on to where they stop.
constexpr float kPitBraking = 90;
constexpr float kPitRollingSpeed = 8;
// There a car that has come too near takes more of its speed away, and turns aside so many metres before its box. If it
// has to wait for its team-mate it does so earlier, to stand beside the lane.
constexpr float kPitCollisionSpeed = 0.65f;
constexpr float kPitTurnIn = 27;
constexpr float kPitWaitTurnIn = 36;
// Degrees over the next points that make a curve.
constexpr float kCurveAngle = 45;
constexpr float kFullBrake = 1000;
// How much of the grip that his tyres have lost he takes off the speed of a corner.
constexpr float kLostGripWeight = 0.4f;
// In practice he lifts that much before a sector's speed is reached.
constexpr float kPracticeMargin = 15;

constexpr float kTrackWidth = RacingTrackService::TRACK_WIDTH;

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

// One car's driver among the others, for the length of a step.
class Driver {
public:
    Driver(Race& race, int car, float delta)
        : m_race(race),
          m_index(car),
          m_delta(delta),
          m_car(race.cars[car]),
          m_driving(race.driving[car]),
          m_speed(Length(m_car.velocity)) {}

    // Finds his place between the cars around him. May lower the throttle.
    void ReactToOthers(float& throttle) {
        bool wouldBoostHelp = false;
        if (m_race.progress[m_index].racingLine == 2) {
            FollowThroughPits(throttle);
        } else {
            UpdateBand();
            wouldBoostHelp = ReactToCarAhead(throttle);
            KeepDistance();
        }
        AdviseBoost(wouldBoostHelp);
    }

private:
    float SpeedOf(int car) const { return Length(m_race.cars[car].velocity); }
    void MoveTo(float offset, float rate) { m_driving.offset = StepToward(m_driving.offset, offset, rate * m_delta); }

    void FollowThroughPits(float& throttle) {
        m_driving.clampMin = -kTrackWidth;
        m_driving.clampMax = kTrackWidth;
        if (const int front = m_driving.frontTrigger; front != -1) {
            // Whoever is about to stand in his box holds nobody up.
            if (SpeedOf(front) > kQueueSpeed) throttle = m_race.cars[front].throttle;
            KeepBehind(front, kCollisionSpeed);
        }
        if (const int hit = m_driving.carTrigger; hit != -1 && StandsAhead(hit)) KeepBehind(hit, kPitCollisionSpeed);

        const std::optional<PitStand> stand = FindPitStand(m_race, m_index);
        const float limit = PitSpeed(stand);
        if (m_speed > limit) {
            throttle = 0;
            SlowDownTo(std::max(limit, m_speed - kPitBraking * m_delta));
        }
        // In time, so that those behind him can pass. Inside of the box its own way leads him.
        const float turnIn = stand && stand->metresAhead < stand->metresToBox ? kPitWaitTurnIn : kPitTurnIn;
        m_driving.offset = stand && !m_car.garage && stand->metresToBox < turnIn ? stand->aside : 0;
        m_driving.deltaCumul = m_driving.frontTriggerDeltaCumul = m_driving.rearTriggerDeltaCumul = 0;
    }

    bool StandsAhead(int other) const { return Dot(m_race.cars[other].position - m_car.position, m_car.Ahead()) > 0; }

    void KeepBehind(int other, float share) {
        const float speed = SpeedOf(other) * share;
        if (m_speed > speed && speed > kQueueSpeed) SlowDownTo(speed);
    }

    void SlowDownTo(float speed) {
        m_car.velocity *= speed / m_speed;
        m_speed = speed;
    }

    // Cars drive as fast before their box as behind it, so that each box costs the same time.
    float PitSpeed(const std::optional<PitStand>& stand) const {
        const float limit = m_race.track->Sectors()[2].maxVelocity[m_driving.currentSector];
        if (!stand) return limit;
        return std::min(limit, std::sqrt(kPitRollingSpeed * kPitRollingSpeed + 2 * kPitBraking * stand->metresAhead));
    }

    // Whoever touches a car that is ahead in the race waits for it. But if it laps him, or if they almost stand, it may
    // be waiting behind him itself.
    bool WaitsFor(int other) const {
        const RaceOrder& order = m_race.ranking.aiPosition;
        const float way = m_race.progress[other].carProgressDistance - m_race.progress[m_index].carProgressDistance;
        const bool isLapping = way > m_race.track->Length(1) / 2;
        const bool isStuck = m_speed < kQueueSpeed && m_race.driving[other].frontTrigger == m_index;
        return !isLapping && !isStuck && std::ranges::find(order, other) < std::ranges::find(order, m_index);
    }

    // Cars beside him leave him that much of the road.
    void UpdateBand() {
        m_driving.clampMin = -kTrackWidth;
        m_driving.clampMax = kTrackWidth;
        if (const int right = m_driving.rightTrigger; right != -1) {
            m_driving.clampMin = std::min(m_race.driving[right].offset + kSafeDistance, kTrackWidth);
            m_driving.deltaCumul = 0;
        }
        if (const int left = m_driving.leftTrigger; left != -1) {
            m_driving.clampMax = std::max(m_race.driving[left].offset - kSafeDistance, -kTrackWidth);
            m_driving.deltaCumul = 0;
        }
    }

    // True while he waits behind a slower car that a boost would bring him past.
    bool ReactToCarAhead(float& throttle) {
        const int front = m_driving.frontTrigger;
        if (front == -1) {
            m_driving.frontTriggerDeltaCumul = 0;
            DriveFreely();
            Defend();
            return false;
        }
        const float difference = m_speed - SpeedOf(front);
        if (difference > kSwerveSpeed) {
            m_driving.frontTriggerDeltaCumul = m_driving.deltaCumul = 0;
            AvoidObstacle(front, kAvoidanceRate);
            return false;
        }
        bool isWaiting = false;
        if (m_driving.inCurve && !m_race.boosts[m_index].IsBoosting) {
            DriveFreely();
            if (difference > 0) throttle = std::clamp(throttle, 0.0f, GetCorrectThrottle(front));
        } else if (difference > kAttackSpeed || m_driving.isHeldUp) {
            isWaiting = !Overtake(front);
        } else {
            m_driving.frontTriggerDeltaCumul = 0;
            DriveFreely();
            Defend();
        }
        return isWaiting;
    }

    // After some undisturbed time he returns to the ideal line, unless a car is on that side.
    void DriveFreely() {
        m_driving.deltaCumul += m_delta;
        if (m_driving.deltaCumul < kWanderTime) return;
        const float wander = m_race.track->WanderDistance(m_race.progress[m_index].targetCurrentIndexOnRacingLine);
        const int neighbour = wander > m_driving.offset ? m_driving.rightTrigger : m_driving.leftTrigger;
        if (neighbour == -1) MoveTo(-wander, kFollowRate);
    }

    // False while he still makes up his mind.
    bool Overtake(int front) {
        m_driving.frontTriggerDeltaCumul += m_delta;
        m_driving.deltaCumul = 0;
        const bool hasDecided = m_driving.frontTriggerDeltaCumul > 2 * m_driving.overtakeDecisionTime;
        if (!hasDecided && !m_race.boosts[m_index].IsBoosting) return false;
        AvoidObstacle(front, kOvertakeRate);
        return true;
    }

    // Moves beside the car ahead: on the side where he is, or else on the other one, or not at all.
    void AvoidObstacle(int front, float rate) {
        const float ahead = m_race.driving[front].offset;
        const float toRight = ahead - kSafeDistance;
        const float toLeft = ahead + kSafeDistance;
        const bool isRightFree = m_driving.rightTrigger == -1;
        const bool isLeftFree = m_driving.leftTrigger == -1;
        if (m_driving.offset < ahead) {
            if (isRightFree && toRight > -kTrackWidth) return MoveTo(toRight, rate);
            if (isLeftFree) MoveTo(toLeft, rate);
        } else {
            if (isLeftFree && toLeft < kTrackWidth) return MoveTo(toLeft, rate);
            if (isRightFree) MoveTo(toRight, rate);
        }
    }

    // Moves in front of an attacker, once he has noticed him. The player is never blocked.
    void Defend() {
        const int attacker = m_driving.rearRightTrigger != -1 ? m_driving.rearRightTrigger : m_driving.rearLeftTrigger;
        const float closing = attacker == -1 ? 0 : SpeedOf(attacker) - m_speed;
        if (attacker == -1 || m_race.IsPlayers(attacker) || closing <= kAttackSpeed || closing > kSwerveSpeed) {
            m_driving.rearTriggerDeltaCumul = 0;
            return;
        }
        m_driving.rearTriggerDeltaCumul += m_delta;
        if (m_driving.rearTriggerDeltaCumul <= m_driving.defenceDecisionTime) return;
        MoveTo(m_race.driving[attacker].offset, kDefenceRate);
        m_driving.deltaCumul = 0;
    }

    // The throttle with which he stays behind the car ahead.
    float GetCorrectThrottle(int front) const {
        const auto forwardSpeed = [](const RacingCar& car) { return Dot(car.velocity, car.Ahead()); };
        const RacingCar& other = m_race.cars[front];
        const float mine = forwardSpeed(m_car);
        const float his = forwardSpeed(other);
        const float myDrag = mine * mine * m_race.stats[m_index].AeroDrag / m_car.boost;
        const float hisDrag = his * his * m_race.stats[front].AeroDrag / other.boost;
        return std::abs((myDrag + 1000 * (mine - his) - hisDrag) / 100 - other.throttle);
    }

    // He doesn't push the car ahead: he takes on its speed before they touch, and a little less if they do.
    void KeepDistance() {
        m_driving.isHeldUp = false;
        if (const int hit = m_driving.carTrigger; hit != -1 && WaitsFor(hit)) return TakeSpeedOf(hit, kCollisionSpeed);
        const int front = m_driving.frontTrigger;
        if (front == -1 || m_speed <= SpeedOf(front)) return;
        const Vector2 way = m_race.cars[front].position - m_car.position;
        const Vector2 ahead = m_car.Ahead();
        const float closing = m_speed - SpeedOf(front);
        const float brakingDistance = closing * closing / (2 * kCollisionRate);
        m_driving.isHeldUp =
            Dot(way, ahead) < kTailDistance + brakingDistance && std::abs(Cross(way, ahead)) < kCarWidth;
        if (m_driving.isHeldUp) TakeSpeedOf(front, 1);
    }

    void TakeSpeedOf(int other, float share) {
        const float most = kCollisionRate * m_delta;
        const RacingCar& car = m_race.cars[other];
        const float speed = StepToward(m_speed, Length(car.velocity) * share, most);
        if (m_speed > 0) SlowDownTo(speed);
        // Of two cars that spin, neither makes the other spin faster: together they would never stop.
        const float own = std::abs(m_car.angularVelocity);
        const float spin = std::clamp(car.angularVelocity * m_car.angularVelocity * share, -own, own);
        m_car.angularVelocity = StepToward(m_car.angularVelocity, spin, most);
    }

    void AdviseBoost(bool wouldHelp) {
        const int slot = m_race.DriverSlot(m_index);
        if (slot == -1 || m_driving.adviseBoost == wouldHelp) return;
        m_driving.adviseBoost = wouldHelp;
        m_race.events.push_back(OnShouldHighlightBoost{slot, wouldHelp});
    }

    Race& m_race;
    int m_index;
    float m_delta;
    RacingCar& m_car;
    CarDriving& m_driving;
    float m_speed;
};

// Cars have no brakes: drivers lift above a sector's speed.
float Throttle(const Race& race, int car, float throttle) {
    const std::vector<SpeedSector>& sectors = race.track->Sectors();
    if (!sectors.empty()) {
        const float speed = sectors[race.progress[car].racingLine].maxVelocity[race.driving[car].currentSector] *
                            (1 + race.CornerSpeedBonus[car] / 100) *
                            (1 - kLostGripWeight * (1 - std::min(1.0f, race.tires[car].tireTrueEfficiency)));
        const float margin = race.state == RacingState::FREEPRACTICE ? kPracticeMargin : 0;
        if (Length(race.cars[car].velocity) - speed > -margin) return 0;
    }
    return std::max(throttle, 0.0f) * race.driving[car].velocityRatio;
}

void StopBeside(RacingCar& car, CarDriving& driving) {
    car.throttle = 0;
    car.brake = kFullBrake;
    driving.offset = std::copysign(RacingTrackService::SECURITY_DISTANCE, driving.offset);
}

// Toward the point ahead, moved aside.
void Steer(RacingCar& car, const CarDriving& driving) {
    const Vector2 target = driving.target.position + LeftOf(driving.target.direction) * driving.offset;
    const Vector2 way = GroundOf(target) - car.position;
    const Vector2 ahead = car.Ahead();
    car.steerAngle = Atan2(Cross(ahead, way), Dot(ahead, way));
}

bool IsInCurve(const Race& race, const CarProgress& progress) {
    return race.track->Line(progress.racingLine).m_samplingPoints[progress.currentIndexOnRacingTrack].turning >
           kCurveAngle;
}

} // namespace

void InitDriving(Race& race) {
    for (int i = 0; i < race.CarCount; ++i) {
        race.driving[i] = {.lookAheadForTargetOffset = kLookMin};
        ComputeDriverStats(race, i);
        race.driving[i].offset = race.track->GetLateralDistance(GroundOf(race.cars[i].position), 1);
    }
}

void SetLookAheadOffset(Race& race) {
    for (int i = 0; i < race.CarCount; ++i) {
        const float speed = race.cars[i].pitstop ? 0 : Length(race.cars[i].velocity);
        race.driving[i].lookAheadForTargetOffset =
            kLookMin + std::min(speed / kFullLookSpeed, 1.0f) * (kLookMax - kLookMin);
    }
}

void ComputeAI(Race& race, float delta) {
    for (int i = 0; i < race.CarCount; ++i) {
        RacingCar& car = race.cars[i];
        CarDriving& driving = race.driving[i];
        const CarProgress& progress = race.progress[i];
        driving.deltaCumul += delta;
        driving.currentSector = race.track->GetSectorByDistance(progress.racingLine, progress.progressDistance);
        const bool isLost = race.gas[i].emptyFuel || race.reliability[i].carBroken;
        // Behind the line cars roll, but not into each other.
        if (progress.throttle || !isLost) {
            driving.inCurve = IsInCurve(race, progress);
            float throttle = race.stats[i].Torque;
            Driver(race, i, delta).ReactToOthers(throttle);
            if (progress.throttle) car.throttle = Throttle(race, i, throttle);
        }
        if (!isLost) {
            driving.offset = race.rules.switches.NoOffset
                                 ? 0
                                 : std::min(std::max(driving.offset, driving.clampMin), driving.clampMax);
        } else if (!car.pitstop && !car.garage) {
            StopBeside(car, driving);
        }
        Steer(car, driving);
        UpdateOrders(race, i, delta);
    }
}

} // namespace torvane
