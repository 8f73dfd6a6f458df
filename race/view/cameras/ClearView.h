#pragma once
#include "race/view/cars/CarDisplay.h"

namespace torvane {

// Takes away the cars that stand between the picture's camera and the car that it shows.
class ClearView : public Component {
public:
    void OnCreated() override { m_cars = Object().Get<CarDisplay>(); }
    void OnFrame() override;

private:
    void SetOpacity(SceneObject& car, float value) const;

    CarDisplay* m_cars = nullptr;
    // For each car.
    std::vector<bool> m_isHidden;
};

} // namespace torvane
