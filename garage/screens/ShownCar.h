#pragma once
#include "cards/items/Item.h"
#include "garage/cars/CarLiverySwapper.h"

namespace torvane {

// As it is written over a car, in capitals. With a livery, any but the car's first one is named by its number.
struct CarName {
    std::string make;
    std::string model;
};
CarName NameOf(const Item& car, int32_t liveryId = 0);

// Whether it can be shown without a pause. The first question begins to get it ready.
bool IsCarReady(int32_t carId);
// A new object below `parent` that shows the car with all its details, in the livery that it wears.
CarLiverySwapper& AddShownCar(SceneObject& parent, int32_t carId);
// Back into the livery that it wears.
void Dress(CarLiverySwapper& car, int32_t carId);
// Lets its engine be heard.
void PlayEngine(int32_t carId, float volume = 0.8f);

} // namespace torvane
