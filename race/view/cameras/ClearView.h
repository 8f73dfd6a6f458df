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
    bool IsCut(int shown, Vector3 place);

    CarDisplay* m_cars = nullptr;
    // For each car.
    std::vector<bool> m_isHidden;
    int m_shown = -1;
    // Of the camera, from the shown car.
    Vector3 m_place;
};

} // namespace torvane
