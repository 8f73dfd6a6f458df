#pragma once
#include "core/content/CarVO.h"
#include "engine/scene/view/ModelView.h"

namespace torvane {

// Shows one of the game's cars on its object's model view, in any of its liveries. They count from 0.
class CarLiverySwapper : public Component {
public:
    // In its first livery.
    void SetCar(const CarVO& car);
    // The first one takes the place of a livery that the car lacks.
    void SwapLivery(int liveryIndex);
    // By its id; the first one for that of another car.
    void SwapLiveryById(int liveryId);

    int GetNumberLivery() const { return static_cast<int>(m_car.Liveries.size()); }
    int CarLiveryIndex() const { return m_carLiveryIndex; }

private:
    ModelView& View() const { return *Object().Get<ModelView>(); }

    CarVO m_car;
    int m_carLiveryIndex = 0;
};

} // namespace torvane
