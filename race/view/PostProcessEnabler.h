#pragma once
#include "core/events/EventService.h"
#include "race/model/RaceFlowEvents.h"
#include "race/sim/RaceEvents.h"

namespace torvane {

// Finishes the picture where the device can afford it. In a race, the grid, the player's pits and his flag have a look
// of their own.
class PostProcessEnabler : public Component {
public:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { postProcess->SetActive(false); }

    Ref<SceneObject> postProcess;
    // Of a race; none elsewhere.
    Ref<SceneObject> alternativePostProcess;
    MEMBERS(postProcess, alternativePostProcess)

private:
    void HearStartGrid(const OnStartGrid&) { ShowAlternative(true); }
    void HearTurnOffGridCam(const OnTurnOffGridCam&) { ShowAlternative(false); }
    void HearGarageEnter(const OnPitStopGarageEnter& event);
    void HearPitLaneExit(const OnPitLaneCamExitTrigger& event);
    void HearRaceFinished(const OnRaceFinished& event);
    void ShowAlternative(bool isShown);

    bool m_isRaceFinished = false;
};

} // namespace torvane
