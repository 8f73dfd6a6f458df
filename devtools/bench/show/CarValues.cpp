/*
 * Copies one car's state out of the shared race into its labels and bars on each late frame,
 * keeping nothing between calls.
 */
#include "devtools/bench/show/CarValues.h"

#include "engine/base/Format.h"
#include "engine/scene/ComponentClass.h"
#include "race/view/cameras/RacingCamera.h"

namespace torvane {

COMPONENT(CarValues, "Rectangle")

void CarValues::OnLateFrame() {
    // Higher indices would read past the per-car arrays, so in a race of 6 cars a panel for car 6
    // stays untouched.
    if (car >= m_race.CarCount) return;
    const CarVO& stats = m_race.stats[car];
    const RacingCar& state = m_race.cars[car];
    number->SetText(std::to_string(car));
    carName->SetText(stats.DisplayName());
    driver->SetText(m_race.drivers[car].Name);

    const int current = m_race.driving[car].currentSector;
    const SpeedSector& limits = m_race.track->Sectors()[static_cast<size_t>(m_race.progress[car].racingLine)];
    sector->SetText(Format("Sector {0}: {1}", current, std::lround(limits.maxVelocity[static_cast<size_t>(current)])));
    const float velocity = Length(state.velocity);
    speed->Show(velocity, velocity / stats.TopSpeed);
    // A throttle at half the car's Torque shows 50 and sets the bar to 0.5.
    throttle->Show(100 * state.throttle / stats.Torque, state.throttle / stats.Torque);
    brake->Show(100 * state.brake / stats.Braking, state.brake / stats.Braking);
    followed->SetActive(FindSystem<RacingCamera>() && System<RacingCamera>().TargetIndex() == car);
}

} // namespace torvane
