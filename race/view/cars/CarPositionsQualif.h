#pragma once
#include "core/content/TrackData.h"
#include "core/events/EventService.h"
#include "engine/scene/view/Light.h"
#include "engine/scene/view/OrbitalCamera.h"
#include "garage/cars/CarLiverySwapper.h"
#include "race/model/RaceFlowEvents.h"
#include "race/view/cars/CarSimpleMove.h"

namespace torvane {

// Shows the player's cars at his box between the lap for the grid and the grid itself, and how they leave.
class CarPositionsQualif : public Component {
public:
    // Where the cars stand and from where they are seen, at a box whose lane leads to the right. Others are mirrored.
    struct Spot {
        // Metres into the box.
        float back = 0;
        // Degrees to the side, so that their length can be seen.
        float turned = 0;
        // Degrees around them to the camera; at 0 it stands behind.
        float view = 180;
        MEMBERS(back, turned, view)
    };

    void OnCreated() override;
    void OnFixedStep() override;
    void OnFrame() override;

    // To where the camera of that spot stands.
    void SwitchVirtualCamera(int index);

    // All that is there to see.
    Ref<SceneObject> show;
    // The first one leaves first.
    std::vector<Ref<CarLiverySwapper>> playerCars;
    // Each stands beside the first car as the layout has him, at its other side in a mirrored box.
    std::vector<Ref<SceneObject>> mechanics;
    // One is drawn each time.
    std::vector<Spot> spots;
    Ref<OrbitalCamera> cam;
    Ref<Light> lamp;
    MEMBERS(show, playerCars, mechanics, spots, cam, lamp)
    OPERATIONS(SwitchVirtualCamera)

private:
    void HearQualificationFinished(const OnQualificationFinished&);
    void PlaceAt(const PitGarage& box);
    void PlaceCars(const Spot& spot);
    void PlaceMechanics(const Spot& spot) const;
    void HearMatchmakingFinished(const OnMatchmakingFinished&);
    std::vector<Vector2> WayOut(Vector2 place, float end) const;
    bool HaveArrived() const;
    void HearStartGrid(const OnStartGrid&);

    std::vector<CarSimpleMove> m_driveOuts;
    std::vector<Pose> m_mechanicPlaces;
    // Where the camera looks, seen from the first car, when nothing covers the picture.
    Vector3 m_aim;
    // Of the spot that is shown, and for how many seconds it has been.
    float m_view = 180;
    float m_viewTime = 0;
    // On the ground: where the box opens, from there to the middle of the lane, and the way that the lane goes.
    Vector2 m_stop;
    Vector2 m_toLane;
    Vector2 m_alongLane;
    // 1 where the lane leads to the right of whoever looks out of the box, else -1.
    float m_side = 1;
};

} // namespace torvane
