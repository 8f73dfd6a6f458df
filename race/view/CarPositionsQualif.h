#pragma once
#include "core/content/TrackData.h"
#include "core/events/EventService.h"
#include "engine/scene/view/Light.h"
#include "engine/scene/view/OrbitalCamera.h"
#include "garage/cars/CarLiverySwapper.h"
#include "race/model/RaceFlowEvents.h"
#include "race/view/CarSimpleMove.h"

#include <optional>

namespace torvane {

// Shows the player's first car at his box between the lap for the grid and the grid itself, and how it leaves.
class CarPositionsQualif : public Component {
public:
    void OnCreated() override;
    void OnFixedStep() override;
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
    void HearMatchmakingFinished(const OnMatchmakingFinished&);
    void HearStartGrid(const OnStartGrid&);

    std::optional<CarSimpleMove> m_driveOut;
    // On the ground, from where the car stands to the middle of the lane, and the way that the lane goes.
    Vector2 m_toLane;
    Vector2 m_alongLane;
};

} // namespace torvane
