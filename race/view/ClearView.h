#pragma once
#include "race/view/CarDisplay.h"

namespace torvane {

// Thins out the cars that stand between the picture's camera and the car that it shows.
class ClearView : public Component {
public:
    void OnCreated() override { m_cars = Object().Get<CarDisplay>(); }
    void OnFrame() override;

private:
    void SetOpacity(SceneObject& car, float value) const;

    CarDisplay* m_cars = nullptr;
};

} // namespace torvane
