/*
 * Turns events of the race into calls on the effects of the cars concerned. OnCreated finds the
 * car display beside this component and registers the handlers; each handler then asks the display
 * for a car's CarFX and skips the car if there is none. What an effect should show comes from the
 * event or is worked out anew from the shared race state, so nothing is remembered here between
 * events. Besides the effects, it chooses the cars' level of detail and raises them on their
 * jacks.
 */
#include "race/view/cars/CarEffects.h"

#include "core/content/RacingContent.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/motion/Tween.h"
#include "engine/scene/view/ViewSettings.h"

namespace torvane {

COMPONENT(CarEffects)

namespace {

// Seconds that the jacks need.
constexpr float kLiftTime = 0.35f;

} // namespace

void CarEffects::OnCreated() {
    // This comes before the listeners, because the handlers use the display without testing the
    // pointer. The display must therefore sit on the same object.
    m_cars = Object().Get<CarDisplay>();
    EventService& events = System<EventService>();
    events.AddListener(*this, &CarEffects::HearQualifBegin);
    events.AddListener(*this, &CarEffects::HearStartGrid);
    events.AddListener(*this, &CarEffects::HearGridSequenceEnded);
    events.AddListener(*this, &CarEffects::HearStartGridSwitch);
    events.AddListener(*this, &CarEffects::HearCountdownFinished);
    events.AddListener(*this, &CarEffects::HearRaceStarted);
    events.AddListener(*this, &CarEffects::HearTopView);
    events.AddListener(*this, &CarEffects::HearTargetSwitch);
    events.AddListener(*this, &CarEffects::HearBoost);
    events.AddListener(*this, &CarEffects::HearEndBoost);
    events.AddListener(*this, &CarEffects::HearDriveMode);
    events.AddListener(*this, &CarEffects::HearPace);
    events.AddListener(*this, &CarEffects::HearOvertaken);
    events.AddListener(*this, &CarEffects::HearBroken);
    events.AddListener(*this, &CarEffects::HearRetired);
    events.AddListener(*this, &CarEffects::HearGarageEnter);
    events.AddListener(*this, &CarEffects::HearGarageExit);
    events.AddListener(*this, &CarEffects::HearPitStop);
    events.AddListener(*this, &CarEffects::HearPitStopOver);
    events.AddListener(*this, &CarEffects::HearWeather);
}

template <class Call>
void CarEffects::ForEachCar(Call&& call) const {
    for (int car = 0; car < m_race.CarCount; ++car) {
        // Cars without effects are left out, so the callers can take a reference.
        if (CarFX* effects = m_cars->Effects(car)) call(car, *effects);
    }
}

// This relies on the order of the enum: ONE and whatever follows it count as pushing.
bool CarEffects::IsPushing(int car) const { return m_race.driveModes[car] >= DriverState::ONE; }

void CarEffects::ChooseDetails(int car) const {
    SceneObject* object = m_cars->CarObject(car);
    if (!object) return;
    ModelView& view = *object->Get<ModelView>();
    if (System<ViewSettings>().IsHighestQuality()) {
        view.SetAutomaticLevel();
    } else {
        // Below the highest quality the level is fixed, so the view no longer picks one itself.
        view.ForceLevel(1);
    }
}

void CarEffects::LightGround(Weather weather) const {
    const bool isNight = System<RaceModel>().Circuit().IsByNight();
    // Rain by day needs the lamps as much as a dry night does, but the smoke below is shaded by
    // night alone. Once the rain is over, a day race has its lamps off again.
    const bool isDark = weather == Weather::LittleRain || weather == Weather::HeavyRain || isNight;
    ForEachCar([&](int, CarFX& effects) {
        effects.EnableGroundLight(isDark);
        effects.ShadeSmoke(isNight);
    });
}

void CarEffects::ColorCursors(int targetedCar) const {
    for (const int car : m_race.playerCars) {
        // One car gets the targeted colour and the player's others the untargeted one. If the
        // target is someone else's car, none of his stands out.
        if (CarFX* effects = m_cars->Effects(car)) effects->SetPlayerCursorColor(car == targetedCar);
    }
}

void CarEffects::HearQualifBegin(const OnQualifBegin&) { LightGround(m_race.weather.current); }

void CarEffects::HearStartGrid(const OnStartGrid&) {
    LightGround(m_race.weather.current);
    // Until a target switch is heard, the player's first car counts as the one looked at.
    ColorCursors(m_race.playerCars[0]);
    for (int car = 0; car < m_race.CarCount; ++car) ChooseDetails(car);
}

void CarEffects::HearGridSequenceEnded(const OnGridSequenceEnded&) {
    // The tyres smoke from here until HearRaceStarted ends it.
    ForEachCar([](int, CarFX& effects) { effects.PlayBurnTireCarFX(true); });
}

void CarEffects::HearStartGridSwitch(const OnStartGridSwitch&) {
    ForEachCar([](int, CarFX& effects) { effects.EnableGroundCursor(true); });
}

void CarEffects::HearCountdownFinished(const OnRaceCountdownFinished&) {
    ForEachCar([&](int, CarFX& effects) { effects.EnableRainParticles(m_race.weather.current); });
}

void CarEffects::HearRaceStarted(const OnRaceStarted&) {
    ForEachCar([](int, CarFX& effects) { effects.PlayBurnTireCarFX(false); });
}

// From above, effects would only hide the cars.
void CarEffects::HearTopView(const OnTopView& event) {
    ForEachCar([&](int car, CarFX& effects) {
        // Cars without a boost are passed over, or leaving the view from above would start the
        // effect on them. For a boosted car it starts afresh on the way back.
        if (m_race.boosts[car].IsBoosting) effects.PlayPushToPassFX(!event.value);
        // The way back reads the drive mode again, so a change made meanwhile is shown.
        effects.EnableDriveModeTrailEmission(!event.value && IsPushing(car));
        // In other states this trail is left as it is, since it belongs to the lap for the grid.
        if (m_race.state == RacingState::FREEPRACTICE) effects.EnableQualifTrailEmission(!event.value);
    });
}

// It is also said for a charge that changes nothing.
void CarEffects::HearBoost(const OnBoost& event) {
    CarFX* effects = m_cars->Effects(event.indexCar);
    if (effects && m_race.boosts[event.indexCar].IsBoosting) effects->PlayPushToPassFX(true);
}

void CarEffects::HearEndBoost(const OnEndBoost& event) {
    if (CarFX* effects = m_cars->Effects(event.indexCar)) effects->PlayPushToPassFX(false);
}

void CarEffects::HearDriveMode(const OnDriveModeConfirmed& event) {
    CarFX* effects = m_cars->Effects(event.indexCar);
    // The mode is taken from the event, so it doesn't matter whether the race already holds it.
    if (effects) effects->EnableDriveModeTrailEmission(event.driverState >= DriverState::ONE);
}

void CarEffects::HearPace(const OnPaceWanted& event) {
    CarFX* effects = m_cars->Effects(event.indexCar);
    // Asking for less pace, or for the same, gives no burst.
    if (effects && event.change > 0) effects->exhaust->Play();
}

void CarEffects::HearOvertaken(const OnCarOvertaken& event) {
    if (CarFX* effects = m_cars->Effects(event.indexCar)) effects->PulseGroundCursor();
}

// It smokes while it still rolls, and more once it stands.
void CarEffects::HearBroken(const OnCarBroken& event) {
    CarFX* effects = m_cars->Effects(event.indexCar);
    if (effects && event.retirementType == RetirementType::BROKEN) effects->PlayNearBrokenCarFX(true);
}

void CarEffects::HearRetired(const OnCarRetired& event) {
    CarFX* effects = m_cars->Effects(event.indexCar);
    // Cars that retire for another reason neither smoke nor lose their spray here.
    if (!effects || event.retirementType != RetirementType::BROKEN) return;
    effects->PlayBrokenCarFX(true);
    // Sunny stands for no spray: it gives a rate of 0, whatever the real weather is.
    effects->EnableRainParticles(Weather::Sunny);
}

void CarEffects::HearGarageEnter(const OnPitStopGarageEnter& event) {
    CarFX* effects = m_cars->Effects(event.indexCar);
    if (!effects) return;
    // In the garage the mark, the trails and the spray go; HearGarageExit brings them back from
    // the race's state at that moment, so a change of weather during the stop is taken into
    // account.
    effects->EnableGroundCursor(false);
    effects->EnableDriveModeTrailEmission(false);
    effects->EnableRainParticles(Weather::Sunny);
}

void CarEffects::HearGarageExit(const OnPitStopGarageExit& event) {
    CarFX* effects = m_cars->Effects(event.indexCar);
    if (!effects) return;
    effects->EnableGroundCursor(true);
    effects->EnableDriveModeTrailEmission(IsPushing(event.indexCar));
    effects->EnableRainParticles(m_race.weather.current);
}

void CarEffects::HearPitStop(const OnPitstopPointTrigger& event) {
    // Garages are numbered like teams, so a car is lifted at its own team's point and not at
    // another's.
    if (m_race.teams[event.indexCar] == event.indexGarage) Lift(event.indexCar, kLift);
}

void CarEffects::Lift(int car, float height) const {
    SceneObject* object = m_cars->CarObject(car);
    if (!object) return;
    TweenTo<float>(
        *object, [object] { return object->LocalPose().position.y; },
        [object](float y) {
            // The place is read anew at each call, so the tween changes the height alone and
            // doesn't undo movement along the ground.
            const Vector3 place = object->LocalPose().position;
            object->SetLocalPosition({place.x, y, place.z});
        },
        height, kLiftTime);
}

void CarEffects::HearWeather(const OnWeatherSwitched& event) {
    // The event's weather is used rather than the race's, so the handler works even if the race
    // hasn't been updated yet. The number must be a valid Weather.
    const auto weather = static_cast<Weather>(event.current);
    LightGround(weather);
    ForEachCar([&](int, CarFX& effects) { effects.EnableRainParticles(weather); });
}

} // namespace torvane
