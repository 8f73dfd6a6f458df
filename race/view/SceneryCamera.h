#pragma once
#include "core/events/EventService.h"
#include "engine/scene/view/VirtualCamera.h"
#include "race/model/RaceFlowEvents.h"
#include "race/sim/RaceEvents.h"

namespace torvane {

// The race's scripted shots: the grid before the start, the player's cars in the pits and at the flag. They take the
// picture from the car's own camera while they are enabled. Their places come from the circuit, so that every circuit
// has them all.
class SceneryCamera : public Component {
public:
    void OnCreated() override;

private:
    void HearSceneLoaded(const OnRacingSceneLoaded&);
    void HearQualifying(const OnQualifBegin&);
    void HearStartGrid(const OnStartGrid&);
    void HearStartGridSwitch(const OnStartGridSwitch& event);
    void HearTurnOff(const OnTurnOffSceneryCam&) { DisableAllVirtualCameras(); }
    void HearLastMeters(const OnLastMetersReached& event);
    void HearPitLaneEnter(const OnPitLaneEnterTrigger& event);
    void HearPitStop(const OnPitstopPointTrigger& event);
    void HearGarageExit(const OnGarageExitTrigger& event);
    void HearPitLaneExit(const OnPitLaneCamExitTrigger& event);

    Ref<VirtualCamera> MakeShot(const char* name, Vector3 position);
    void DisableAllVirtualCameras();
    void Show(VirtualCamera& shot, SceneObject* target);
    // While the player looks at that car. The place is seen from its box: towards the lane, up, and ahead.
    void ShowPits(VirtualCamera& shot, int car, Vector3 place);
    Routine RunGridSequence();
    // The car that the player looks at, when it is this one.
    SceneObject* FollowedCar(int index) const;

    Ref<VirtualCamera> m_gridCar;
    Ref<VirtualCamera> m_grid;
    Ref<VirtualCamera> m_finish;
    Ref<VirtualCamera> m_pitLaneEnter;
    Ref<VirtualCamera> m_pitStop;
    Ref<VirtualCamera> m_pitLaneExit;
};

} // namespace torvane
