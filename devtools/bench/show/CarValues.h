#pragma once
#include "devtools/bench/show/ValueBar.h"
#include "race/model/RaceModel.h"

namespace torvane {

// What one car of a bench does at this moment.
class CarValues : public Component {
public:
    void OnLateFrame() override;

    int car = 0;
    Ref<Label> number;
    Ref<Label> carName;
    Ref<Label> driver;
    Ref<Label> sector;
    Ref<ValueBar> speed;
    // In percent.
    Ref<ValueBar> throttle;
    Ref<ValueBar> brake;
    // Shown while the camera follows the car.
    Ref<SceneObject> followed;
    MEMBERS(car, number, carName, driver, sector, speed, throttle, brake, followed)

private:
    const Race& m_race = System<RaceModel>().race;
};

} // namespace torvane
