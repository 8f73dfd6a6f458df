#include "race/sim/Driving.h"

#include "engine/base/Trigonometry.h"
#include "race/sim/PitStops.h"

#include <algorithm>

namespace torvane {
namespace {

// Metres that a driver looks ahead, at rest and from `FULL_LOOK_SPEED` on.
constexpr float LOOK_MIN = 8;
constexpr float LOOK_MAX = 30;
constexpr float FULL_LOOK_SPEED = 150;
// The lateral gap that he keeps to other cars.
constexpr float SAFE_DISTANCE = 4;
// Seconds without disturbance until he returns to the ideal line.
constexpr float WANDER_TIME = 3;
// Metres per second that he moves aside: back to the line, past a car, in front of an attacker, and to save himself.
constexpr float FOLLOW_RATE = 15;
constexpr float OVERTAKE_RATE = 20;
constexpr float DEFENCE_RATE = 50;
constexpr float AVOIDANCE_RATE = 100;
// From the first difference in speed on he overtakes or defends, from the second on he swerves.
constexpr float ATTACK_SPEED = 1;
constexpr float SWERVE_SPEED = 45;
// How fast a car that drives into another one takes on its speed.
constexpr float COLLISION_RATE = 50;
// Degrees over the next points that make a curve.
constexpr float CURVE_ANGLE = 45;
constexpr float FULL_BRAKE = 1000;
// In practice he lifts that much before a sector's speed is reached.
constexpr float PRACTICE_MARGIN = 15;

constexpr float TRACK_WIDTH = RacingTrackService::TRACK_WIDTH;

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
        }
        AdviseBoost(wouldBoostHelp);
    }

private:
    float SpeedOf(int car) const { return Length(m_race.cars[car].velocity); }
    void MoveTo(float offset, float rate) { m_driving.offset = StepToward(m_driving.offset, offset, rate * m_delta); }

    void FollowThroughPits(float& throttle) {
        m_driving.clampMin = -TRACK_WIDTH;
        m_driving.clampMax = TRACK_WIDTH;
        if (const int front = m_driving.frontTrigger; front != -1) {
            throttle = m_race.cars[front].throttle;
            const float speed = SpeedOf(front);
            // Almost standing cars keep rolling, so that no queue locks up.
            if (m_speed > speed && speed > 10) m_car.velocity *= speed / m_speed;
        }
        m_driving.offset = 0;
        m_driving.deltaCumul = m_driving.frontTriggerDeltaCumul = m_driving.rearTriggerDeltaCumul = 0;
    }

    // Cars beside him leave him that much of the road.
    void UpdateBand() {
        m_driving.clampMin = -TRACK_WIDTH;
        m_driving.clampMax = TRACK_WIDTH;
        if (const int right = m_driving.rightTrigger; right != -1) {
            m_driving.clampMin = std::min(m_race.driving[right].offset + SAFE_DISTANCE, TRACK_WIDTH);
            m_driving.deltaCumul = 0;
        }
        if (const int left = m_driving.leftTrigger; left != -1) {
            m_driving.clampMax = std::max(m_race.driving[left].offset - SAFE_DISTANCE, -TRACK_WIDTH);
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
        if (difference > SWERVE_SPEED) {
            m_driving.frontTriggerDeltaCumul = m_driving.deltaCumul = 0;
            AvoidObstacle(front, AVOIDANCE_RATE);
            return false;
        }
        bool isWaiting = false;
        if (m_driving.inCurve && !m_race.boosts[m_index].IsBoosting) {
            DriveFreely();
            if (difference > 0) throttle = std::clamp(throttle, 0.0f, GetCorrectThrottle(front));
        } else if (difference > ATTACK_SPEED) {
            isWaiting = !Overtake(front);
        } else {
            m_driving.frontTriggerDeltaCumul = 0;
            DriveFreely();
            Defend();
        }
        ManageCollisionBrake();
        return isWaiting;
    }

    // After some undisturbed time he returns to the ideal line, unless a car is on that side.
    void DriveFreely() {
        m_driving.deltaCumul += m_delta;
        if (m_driving.deltaCumul < WANDER_TIME) return;
        const float wander = m_race.track->WanderDistance(m_race.progress[m_index].targetCurrentIndexOnRacingLine);
        const int neighbour = wander > m_driving.offset ? m_driving.rightTrigger : m_driving.leftTrigger;
        if (neighbour == -1) MoveTo(-wander, FOLLOW_RATE);
    }

    // False while he still makes up his mind.
    bool Overtake(int front) {
        m_driving.frontTriggerDeltaCumul += m_delta;
        m_driving.deltaCumul = 0;
        const bool hasDecided = m_driving.frontTriggerDeltaCumul > 2 * m_driving.overtakeDecisionTime;
        if (!hasDecided && !m_race.boosts[m_index].IsBoosting) return false;
        AvoidObstacle(front, OVERTAKE_RATE);
        return true;
    }

    // Moves beside the car ahead: on the side where he is, or else on the other one, or not at all.
    void AvoidObstacle(int front, float rate) {
        const float ahead = m_race.driving[front].offset;
        const float toRight = ahead - SAFE_DISTANCE;
        const float toLeft = ahead + SAFE_DISTANCE;
        const bool isRightFree = m_driving.rightTrigger == -1;
        const bool isLeftFree = m_driving.leftTrigger == -1;
        if (m_driving.offset < ahead) {
            if (isRightFree && toRight > -TRACK_WIDTH) return MoveTo(toRight, rate);
            if (isLeftFree) MoveTo(toLeft, rate);
        } else {
            if (isLeftFree && toLeft < TRACK_WIDTH) return MoveTo(toLeft, rate);
            if (isRightFree) MoveTo(toRight, rate);
        }
    }

    // Moves in front of an attacker, once he has noticed him. The player is never blocked.
    void Defend() {
        const int attacker = m_driving.rearRightTrigger != -1 ? m_driving.rearRightTrigger : m_driving.rearLeftTrigger;
        const float closing = attacker == -1 ? 0 : SpeedOf(attacker) - m_speed;
        if (attacker == -1 || m_race.IsPlayers(attacker) || closing <= ATTACK_SPEED || closing > SWERVE_SPEED) {
            m_driving.rearTriggerDeltaCumul = 0;
            return;
        }
        m_driving.rearTriggerDeltaCumul += m_delta;
        if (m_driving.rearTriggerDeltaCumul <= m_driving.defenceDecisionTime) return;
        MoveTo(m_race.driving[attacker].offset, DEFENCE_RATE);
        m_driving.deltaCumul = 0;
    }

    // The throttle with which he stays behind the car ahead.
    float GetCorrectThrottle(int front) const {
        const auto forwardSpeed = [](const RacingCar& car) {
            const auto [sine, cosine] = SinCos(car.angle);
            return Dot(car.velocity, {cosine, sine});
        };
        const RacingCar& other = m_race.cars[front];
        const float mine = forwardSpeed(m_car);
        const float his = forwardSpeed(other);
        const float myDrag = mine * mine * m_race.stats[m_index].AeroDrag / m_car.boost;
        const float hisDrag = his * his * m_race.stats[front].AeroDrag / other.boost;
        return std::abs((myDrag + 1000 * (mine - his) - hisDrag) / 100 - other.throttle);
    }

    // Whoever drives into a car ahead of him takes on its speed.
    void ManageCollisionBrake() {
        const int hit = m_driving.carTrigger;
        if (hit == -1) return;
        const RaceOrder& order = m_race.ranking.aiPosition;
        if (std::ranges::find(order, hit) > std::ranges::find(order, m_index)) return;
        const RacingCar& other = m_race.cars[hit];
        const float most = COLLISION_RATE * m_delta;
        const float speed = StepToward(m_speed, Length(other.velocity), most);
        if (m_speed > 0) m_car.velocity *= speed / m_speed;
        m_car.angularVelocity = StepToward(m_car.angularVelocity, other.angularVelocity * m_car.angularVelocity, most);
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
                            (1 + race.CornerSpeedBonus[car] / 100);
        const float margin = race.state == RacingState::FREEPRACTICE ? PRACTICE_MARGIN : 0;
        if (Length(race.cars[car].velocity) - speed > -margin) return 0;
    }
    return std::max(throttle, 0.0f) * race.driving[car].velocityRatio;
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

bool IsInCurve(const Race& race, const CarProgress& progress) {
    return race.track->Line(progress.racingLine).m_samplingPoints[progress.currentIndexOnRacingTrack].turning >
           CURVE_ANGLE;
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
            driving.inCurve = IsInCurve(race, progress);
            float throttle = race.stats[i].Torque;
            Driver(race, i, delta).ReactToOthers(throttle);
            car.throttle = Throttle(race, i, throttle);
        }
        const bool isLost = race.gas[i].emptyFuel || race.reliability[i].carBroken;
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
