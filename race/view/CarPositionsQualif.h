#pragma once
#include "core/content/TrackData.h"
#include "core/events/EventService.h"
#include "engine/scene/view/Light.h"
#include "engine/scene/view/OrbitalCamera.h"
#include "garage/cars/CarLiverySwapper.h"
#include "race/model/RaceFlowEvents.h"

namespace torvane {

// Shows the player's first car at his box between the lap for the grid and the grid itself.
class CarPositionsQualif : public Component {
public:
    void OnCreated() override;
    void OnFrame() override;

    // All that is there to see.
    Ref<SceneObject> show;
    Ref<CarLiverySwapper> playerCar;
    Ref<OrbitalCamera> cam;
    Ref<Light> lamp;
    // Degrees a second that the camera goes round.
    float turn = 5;
    MEMBERS(show, playerCar, cam, lamp, turn)

private:
    void HearQualificationFinished(const OnQualificationFinished&);
    void PlaceAt(const PitGarage& box);
    void HearStartGrid(const OnStartGrid&);
};

} // namespace torvane
