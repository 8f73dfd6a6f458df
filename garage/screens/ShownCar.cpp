/*
 * Helpers for the screens that show a car as a model or by name. The livery worn comes from
 * GarageManager and the car's record from RacingContent, so callers need to pass only the car's
 * id.
 */
#include "garage/screens/ShownCar.h"

#include "core/audio/SoundManager.h"
#include "core/content/RacingContent.h"
#include "core/kinds/LiveryId.h"
#include "engine/base/Format.h"
#include "engine/base/LetterCase.h"
#include "engine/scene/Scenes.h"
#include "garage/cars/CarResourcesLoader.h"
#include "garage/rules/GarageManager.h"

namespace torvane {
namespace {

CarVO Record(int32_t carId) { return System<RacingContent>().cars.Get(carId); }

} // namespace

// Make and model stand in one name.
CarName NameOf(const Item& car, int32_t liveryId) {
    std::string name = ToUpperCase(car.DisplayName());
    // "Abc Def" in a livery with number 2 becomes "ABC DEF #2", which splits at the first blank
    // into "ABC" and "DEF #2".
    if (NumberOfLivery(liveryId) > 1) name += Format(" #{0}", NumberOfLivery(liveryId));
    const size_t blank = name.find(' ');
    if (blank == std::string::npos) return {{}, name};
    return {name.substr(0, blank), name.substr(blank + 1)};
}

bool IsCarReady(int32_t carId) {
    const CarVO car = Record(carId);
    const auto livery = std::ranges::find(car.Liveries, System<GarageManager>().LiveryOf(carId));
    const bool isThere = livery != car.Liveries.end();
    // The loader wants the livery's position in the car's list, not its id. A livery that isn't in
    // the list counts as the first one.
    return CarResourcesLoader::IsReady(car, isThere ? static_cast<int>(livery - car.Liveries.begin()) : 0);
}

CarLiverySwapper& AddShownCar(SceneObject& parent, int32_t carId) {
    SceneObject& object = parent.GetScene().Create("Car" + std::to_string(carId), &parent);
    object.SetLayer(parent.Layer());
    object.Add<ModelView>().ForceLevel(0);
    auto& car = object.Add<CarLiverySwapper>();
    car.SetCar(Record(carId));
    Dress(car, carId);
    return car;
}

void Dress(CarLiverySwapper& car, int32_t carId) {
    // An id of 0 leaves the car in the livery that it has.
    if (const int32_t livery = System<GarageManager>().LiveryOf(carId)) car.SwapLiveryById(livery);
}

void PlayEngine(int32_t carId, float volume) {
    System<SoundManager>().PlaySound("Engine_Car/" + Record(carId).Name, volume);
}

} // namespace torvane
