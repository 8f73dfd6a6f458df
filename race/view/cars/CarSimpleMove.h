#pragma once
#include "race/sim/RacingCar.h"

#include <vector>

namespace torvane {

// A car that drives along a short way by itself, outside of any race: from its garage into the lane.
class CarSimpleMove {
public:
    // Points on the ground, the car's own place first. It stands there for so many seconds.
    CarSimpleMove(std::vector<Vector2> way, float angle, float waitTime);

    void Run(float delta);
    bool HasArrived() const { return m_arrived; }
    const RacingCar& Car() const { return m_racingCar; }

private:
    // Metres along the way.
    Vector2 PointAt(float distance) const;
    void FollowWay();
    void SteerAndThrottle();
    void Move(float delta);

    std::vector<Vector2> m_circuit;
    std::vector<float> m_distances;
    RacingCar m_racingCar;
    float m_progress = 0;
    float m_waitTime;
    bool m_arrived = false;
};

} // namespace torvane
