/*
 * Declares the component that links the race's events to the effects of its cars. It reads the
 * race through a constant reference and changes just what is seen, reaching the cars through the
 * CarDisplay on its own object. OnCreated has to run before a handler does, as it fetches that
 * display.
 */
#pragma once
#include "core/events/EventService.h"
#include "core/events/ScreenEvents.h"
#include "race/model/RaceFlowEvents.h"
#include "race/model/RaceModel.h"
#include "race/view/cars/CarDisplay.h"

namespace torvane {

// Lets the effects, lights and details of the race's cars follow what happens.
class CarEffects : public Component {
public:
    // Metres that the jacks lift a car.
    static constexpr float kLift = 0.32f;

    // Fetches the display and registers the listeners.
    void OnCreated() override;

private:
    // Calls with the car's number and its CarFX, leaving out cars that have none.
    template <class Call>
    void ForEachCar(Call&& call) const;
    bool IsPushing(int car) const;
    // Full details where the device has the power for them.
    void ChooseDetails(int car) const;
    // The height is absolute and not added to the present one: kLift raises the car, 0 sets it
    // down.
    void Lift(int car, float height) const;
    void LightGround(Weather weather) const;
    void ColorCursors(int targetedCar) const;

    void HearQualifBegin(const OnQualifBegin&);
    void HearStartGrid(const OnStartGrid&);
    void HearGridSequenceEnded(const OnGridSequenceEnded&);
    void HearStartGridSwitch(const OnStartGridSwitch&);
    void HearCountdownFinished(const OnRaceCountdownFinished&);
    void HearRaceStarted(const OnRaceStarted&);
    void HearTopView(const OnTopView& event);
    void HearTargetSwitch(const OnTargetSwitch& event) { ColorCursors(event.indexCar); }
    void HearBoost(const OnBoost& event);
    void HearEndBoost(const OnEndBoost& event);
    void HearDriveMode(const OnDriveModeConfirmed& event);
    void HearPace(const OnPaceWanted& event);
    void HearOvertaken(const OnCarOvertaken& event);
    void HearBroken(const OnCarBroken& event);
    void HearRetired(const OnCarRetired& event);
    void HearGarageEnter(const OnPitStopGarageEnter& event);
    void HearGarageExit(const OnPitStopGarageExit& event);
    void HearPitStop(const OnPitstopPointTrigger& event);
    // No team is compared here: a car that was never raised just goes from 0 to 0.
    void HearPitStopOver(const OnPitstopPointPreviousExit& event) { Lift(event.indexCar, 0); }
    void HearWeather(const OnWeatherSwitched& event);

    // Bound as the component is made, so the RaceModel must exist by then.
    const Race& m_race = System<RaceModel>().race;
    // Null until OnCreated.
    CarDisplay* m_cars = nullptr;
};

} // namespace torvane
