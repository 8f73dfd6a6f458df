#include "garage/cars/CarLiverySwapper.h"

#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"

namespace torvane {

COMPONENT(CarLiverySwapper)

void CarLiverySwapper::SetCar(const CarVO& car) {
    m_car = car;
    m_carLiveryIndex = 0;
    // A model wears its first livery from the start.
    View().SetModel(CarResourcesLoader::Get3DModelPrefab(car));
}

void CarLiverySwapper::SwapLivery(int liveryIndex) {
    if (liveryIndex < 0 || liveryIndex >= GetNumberLivery()) {
        Log::Warning(
            Format("Trying to set a livery that is out of bounds : liveryindex = {0} but car {1} only has {2} "
                   "liveries",
                   liveryIndex, m_car.Name, GetNumberLivery()));
        liveryIndex = 0;
    }
    m_carLiveryIndex = liveryIndex;
    const int paint = View().FindMaterial("Paint");
    const auto livery = CarResourcesLoader::GetLivery(m_car, liveryIndex);
    if (paint >= 0 && livery) View().OwnMaterial(paint).SetPicture("_Diffuse", livery);
}

void CarLiverySwapper::SwapLiveryById(int liveryId) {
    const auto found = std::ranges::find(m_car.Liveries, liveryId);
    SwapLivery(found == m_car.Liveries.end() ? 0 : static_cast<int>(found - m_car.Liveries.begin()));
}

} // namespace torvane
