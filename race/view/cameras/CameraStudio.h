#pragma once
#include "garage/cars/CarLiverySwapper.h"

namespace torvane {

// The hall in which the player meets his rival: his car in front, the other one behind it, an outline in the dark until
// it is revealed. All of it lies on a layer of its own, so that it neither lights another scene nor is lit by it.
class CameraStudio : public Component {
public:
    // In place of the one before.
    void InstantiateCar(bool isPlayer, int carId, int liveryId);
    void RevealOpponent();

    void OnCreated() override;
    void OnFrame() override;

    Ref<CarLiverySwapper> playerCar;
    Ref<CarLiverySwapper> opponentCar;
    Ref<SceneObject> shadowCar;
    // The player's wheels turn while he waits.
    bool areWheelsTurning = true;
    // The surroundings that light the hall.
    Ref<SceneObject> sky;
    MEMBERS(playerCar, opponentCar, shadowCar, areWheelsTurning, sky)
};

} // namespace torvane
