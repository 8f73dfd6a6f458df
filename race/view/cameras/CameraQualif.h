#pragma once
#include "core/events/EventService.h"
#include "engine/scene/motion/Timeline.h"
#include "engine/scene/view/VirtualCamera.h"
#include "race/model/RaceFlowEvents.h"

namespace torvane {

// Films the player's first car in the second half of its lap for the grid. How far the lap has come decides on the
// moment of the timeline, however fast it is shown; at its end come the results, and the car drives on beside them.
class CameraQualif : public Component {
public:
    void OnCreated() override;
    void OnLateFrame() override;

    Ref<Timeline> qualificationDirector;
    Ref<VirtualCamera> virtualCameraQualif;
    MEMBERS(qualificationDirector, virtualCameraQualif)

private:
    void HearStartDisplay(const OnQualifStartDisplay&);
    void HearTurnOff(const OnTurnOffSceneryCam&) { virtualCameraQualif->SetEnabled(false); }
    // False where there is none.
    bool FollowCar();
    void LookBesideResults();

    bool m_areResultsShown = false;
    Vector3 m_aim;
    // From 0 to 1: how far the car has left its place in the middle of the picture.
    float m_aside = 0;
};

} // namespace torvane
