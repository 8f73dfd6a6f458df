/*
 * Lets the player pick one of his cars from copies of one toggle template. Init has to run first;
 * with fewer than two cars it builds no toggles. Later each toggle's change resizes its icon, and
 * the one switched on takes its car and raises `chosen`.
 */
#include "race/entry/screens/CarChoice.h"

#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "race/entry/rules/RaceCar.h"
#include "race/model/PlayerModel.h"

namespace torvane {

COMPONENT(CarIconToggle)
COMPONENT(CarChoice)

void CarIconToggle::Show(int carId) {
    carIcon->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, GetUsedLivery(carId));
}

void CarIconToggle::SetChosen(bool isChosen) {
    constexpr float kOthers = 0.82f;
    const float scale = isChosen ? 1 : kOthers;
    carIcon->Object().SetLocalScale({scale, scale, 1});
}

void CarChoice::Init() {
    m_cars = GetCarsToChoose();
    if (m_cars.size() < 2) return;
    const int current = System<PlayerModel>().SelectedCars.front();
    for (const auto& car : m_cars) {
        auto& toggle = *Copy(*liveryIcon, &Object()).Get<CarIconToggle>();
        toggle.Show(car->Id());
        toggle.toggle->group = Object();
        toggle.toggle->SetSilently(car->Id() == current);
        // Sized by hand, because the handler that does it on a change is only added below.
        toggle.SetChosen(car->Id() == current);
        toggle.toggle->changed.Add(*this, [this, car, &toggle](bool isOn) {
            // Runs for switching off as well, which only shrinks the icon to 0.82; taking the car
            // belongs to switching on alone.
            toggle.SetChosen(isOn);
            if (isOn) ChangeSelectedCar(car);
        });
    }
}

void CarChoice::Close() {
    for (Toggle* toggle : Object().GetAllBelow<Toggle>()) toggle->isInteractable = false;
}

void CarChoice::ChangeSelectedCar(const std::shared_ptr<Item>& car) {
    TakeCar(*car);
    chosen();
}

} // namespace torvane
