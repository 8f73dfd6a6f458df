#pragma once
#include "core/events/EventService.h"
#include "engine/scene/SceneSystem.h"
#include "race/hud/slots/DriverSlot.h"
#include "race/model/RaceFlowEvents.h"

namespace torvane {

// Both of the player's drivers side by side. Here his taps become orders for the race, and here he chooses whom he
// looks at.
class DriversPanelController : public SceneSystem {
public:
    void FollowDriver(int slot);
    // The slot of a car, -1 for one that isn't his.
    int CarByIndex(int car) const { return m_model.race.DriverSlot(car); }
    DriverSlot& Slot(int slot) const { return *slots.at(static_cast<size_t>(slot)); }
    // The controls can be seen and pressed: he has opened nothing over them, neither new tyres nor the settings.
    bool AreControlsFree() const;
    // Somebody speaks to him on the radio.
    bool IsListening() const { return radio->IsActive(); }
    // The manager would lie over nothing that he has opened or reads.
    bool HasRoom() const;

    void OnCreated() override;
    void OnLateFrame() override;

    // What is shown while the cars race.
    Ref<SceneObject> panel;
    std::vector<Ref<DriverSlot>> slots;
    Ref<SceneObject> settings;
    // The words of his crew.
    Ref<SceneObject> radio;
    MEMBERS(panel, slots, settings, radio)

private:
    // What the crew has to say by itself waits until he can see it.
    bool MayCrewSpeak() const;
    void Follow(int slot);
    void FollowOther(int car);
    void HearTurnOffGridCam(const OnTurnOffGridCam&);
    void PointAtFuel();
    void HearTireChosen(const OnPitstopTyreChosenUI& event) { Slot(event.indexDriver).SwitchTire(event.tireType); }
    void HearFinished(const OnRaceFinished& event);
    void HearLastMeters(const OnLastMetersReached& event);
    void HearBroken(const OnCarBroken& event);
    void HearRetired(const OnCarRetired& event) { FollowOther(event.indexCar); }
    void HearPitLane(const OnPitStopRoadEnter& event);
    void HearWaiting(const OnCarIsWaiting& event);
    void HearPitStop(const OnPitStop& event);
    void HearGarageEnter(const OnPitStopGarageEnter& event);
    void HearGarageExit(const OnPitStopGarageExit& event);
    void HearLapDone(const OnLapDone& event);
    void TellOfLap(int lap) const;
    void HearResults(const OnRaceResultPanelDisplay&) { panel->SetActive(false); }

    RaceModel& m_model = System<RaceModel>();
    int m_followed = 0;
    std::array<bool, 2> m_hasWaited{};
    bool m_isLastLapTold = false;
    bool m_hasHeardPits = false;
};

} // namespace torvane
