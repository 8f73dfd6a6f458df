#include "race/view/cameras/CameraStudio.h"

#include "core/content/RacingContent.h"
#include "engine/scene/ComponentClass.h"
#include "race/view/cars/CarWheel.h"

namespace torvane {

COMPONENT(CameraStudio)

void CameraStudio::OnCreated() {
    // A scene that comes while the hall is still seen brings its own sky, and the latest one counts.
    World::Current().scenes.loaded.Add(*this, [this](const Scene&, LoadMode) {
        sky->SetActive(false);
        sky->SetActive(true);
    });
}

void CameraStudio::InstantiateCar(bool isPlayer, int carId, int liveryId) {
    CarLiverySwapper& car = *(isPlayer ? playerCar : opponentCar);
    car.SetCar(System<RacingContent>().cars.Get(carId));
    car.SwapLiveryById(liveryId);
}

void CameraStudio::RevealOpponent() {
    shadowCar->SetActive(false);
    opponentCar->Object().SetActive(true);
}

void CameraStudio::OnFrame() {
    // Metres a second.
    constexpr float kSpeed = 3;
    if (!areWheelsTurning) return;
    for (CarWheel* wheel : playerCar->Object().GetAllBelow<CarWheel>()) wheel->UpdateWheel(kSpeed);
}

} // namespace torvane
