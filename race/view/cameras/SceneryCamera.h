#pragma once
#include "core/events/EventService.h"
#include "core/events/ScreenEvents.h"
#include "engine/scene/SceneSystem.h"
#include "engine/scene/view/ViewSettings.h"
#include "engine/scene/view/VirtualCamera.h"
#include "race/model/RaceFlowEvents.h"
#include "race/sim/RaceEvents.h"

namespace torvane {

// The race's scripted shots: the grid before the start, the player's cars in the pits and at the flag. They take the
// picture from the car's own camera while they are enabled. Their places come from the circuit, so that every circuit
// has them all. While the race is seen from above, they fill the small picture.
class SceneryCamera : public SceneSystem {
public:
    // The tutorial presents what stands on the grid: the player's cars from their front, then his first one behind its
    // opponents.
    void ShowPlayersCars();
    void ShowOpponents();

    // Whom the shots follow: the car that the player looks at. From above also his other one, while it is in the pits
    // or comes to the flag.
    int ShownCar() const;
    Signal<> shownCarChanged;

    void OnCreated() override;
    void OnDestroyed() override;

    // For clips that begin after a cut: their picture comes out of the dark.
    void OpenFromBlack();
    OPERATIONS(OpenFromBlack)

private:
    // Where a car is filmed from beside the road; its own camera shows it elsewhere.
    enum class Place { Road, Box, Queue, WayOut, Finish };

    void HearSceneLoaded(const OnRacingSceneLoaded&);
    void HearPracticeBegin(const OnFreePracticeStateBegin&);
    void HearStartGrid(const OnStartGrid&);
    void HearTutorialLights(const OnTutoRacingLightSequence&);
    void HearLights(const OnRacingLightSequence& event);
    void HearStartGridSwitch(const OnStartGridSwitch& event);
    void HearTurnOff(const OnTurnOffSceneryCam&) { DisableAllVirtualCameras(); }
    void HearLastMeters(const OnLastMetersReached& event);
    void HearTarget(const OnTargetSwitch& event);
    void HearTopView(const OnTopView&) { ShowCar(); }
    void HearPitLaneEnter(const OnPitLaneEnterTrigger& event);
    void HearPitStop(const OnPitstopPointTrigger& event) { SetPlace(event.indexCar, Place::Box); }
    void HearGarageExit(const OnGarageExitTrigger& event) { SetPlace(event.indexCar, Place::WayOut); }
    void HearPitLaneExit(const OnPitLaneCamExitTrigger& event) { SetPlace(event.indexCar, Place::Road); }

    Ref<VirtualCamera> MakeShot(const char* name);
    void DisableAllVirtualCameras();
    void Show(VirtualCamera& shot, SceneObject* target);
    // Beside the player's first car, for as long as it stands.
    void ShowFrom(Vector3 place, VirtualCamera& shot);
    void SetPlace(int car, Place place);
    // The shot for where the shown car is; none on the road.
    void ShowCar();
    void ShowFinish(SceneObject* car);
    Routine RunGridSequence();
    void ShowGridCar();
    void EndGridSequence();

    Ref<VirtualCamera> m_playerCars;
    Ref<VirtualCamera> m_opponentCars;
    Ref<VirtualCamera> m_gridCar;
    Ref<VirtualCamera> m_finish;
    Ref<VirtualCamera> m_pits;
    // What the headquarters get back.
    float m_shadowsBefore = System<ViewSettings>().shadowDistance;
    PerCar<Place> m_places{};
};

} // namespace torvane
