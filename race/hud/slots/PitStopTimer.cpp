/*
 * Shows a car's stop from the queue to the departure. Follow reads the phase from the orders each
 * frame, calls Begin when it changes and Leave while the car departs, and renews the time. Begin
 * sets up the display for its phase, and Close hides it and raises OnGone.
 */
#include "race/hud/slots/PitStopTimer.h"

#include "engine/base/Contains.h"
#include "engine/scene/ComponentClass.h"
#include "garage/cars/CarResourcesLoader.h"
#include "race/model/TimeTexts.h"
#include "race/model/TireLook.h"

namespace torvane {

COMPONENT(PitStopTimer, "Rectangle")

namespace {

// Seconds after the stop, in which its result can be read: the car drives off, and it is over.
constexpr float kDeparture = 0.7f;
constexpr float kEnd = 1;

} // namespace

// Waiting is asked first. At the box the pit clock alone tells Served from Leaves: once it stands
// still, the stop is done.
PitStopTimer::Phase PitStopTimer::PhaseOf(const CarOrders& orders, bool isInPits) {
    if (!isInPits) return Phase::Away;
    if (orders.stoppedBeforePitStop) return Phase::Waits;
    if (!orders.stoppedAtPitStop) return Phase::Away;
    return orders.isPitClockRunning ? Phase::Served : Phase::Leaves;
}

void PitStopTimer::Begin(Phase phase, const RaceModel& model, int car) {
    // Read before m_phase is overwritten, as a car from the queue comes in with another animation
    // than one that drove straight to its box.
    const bool hasWaited = m_phase == Phase::Waits;
    m_phase = phase;
    m_leaving = 0;
    if (phase == Phase::Away) return Close();
    // The display stays up as it is; Leave takes it down later.
    if (phase == Phase::Leaves) return;
    Object().SetActive(true);

    const Race& race = model.race;
    const TireLook look = TireLook::Of(race.orders[car].tireChosen);
    tireRing->color = tireLetter->color = look.color;
    tireLetter->SetText(look.letter);
    const int livery = model.TeamOf(car).LiveryItemID;
    // If the team's livery isn't among those of this car, the picture is looked up by the car's Id
    // instead.
    const bool isItsOwn = Contains(race.stats[car].Liveries, livery);
    carPicture->picture =
        CarResourcesLoader::GetSpriteById(CarSpriteType::SideView, isItsOwn ? livery : race.stats[car].Id);
    state->SetKey(phase == Phase::Waits ? "RacingUI.WaitsForBox" : "RacingUI.InTheBox");
    animation->Play(phase == Phase::Waits ? "PitStopCarStartWait"
                    : hasWaited           ? "PitStopCarEndWait"
                                          : "PitStopCarArrival");
}

void PitStopTimer::Follow(const RaceModel& model, int car) {
    const CarOrders& orders = model.race.orders[car];
    Phase phase = PhaseOf(orders, model.race.cars[car].pitstop);
    // Between its place in the queue and the box it drives, and the time runs on.
    if (phase == Phase::Away && m_phase == Phase::Waits && orders.isPitClockRunning) phase = Phase::Waits;
    if (phase != m_phase) Begin(phase, model, car);
    if (phase == Phase::Leaves) Leave();
    if (phase != Phase::Away) time->SetText(StopText(model.ShownTime(orders.lastPitStopTime)));
}

void PitStopTimer::Leave() {
    const float before = m_leaving;
    m_leaving += World::Current().clock.FrameTime();
    // A step from 0.69 to 0.71 s plays it; on the next frame `before` is past the mark, so it
    // plays once.
    if (before < kDeparture && m_leaving >= kDeparture) animation->Play("PitStopCarDeparture");
    if (m_leaving >= kEnd) Close();
}

void PitStopTimer::Close() {
    // Leaves can outlast kEnd, and Leave then calls this on each frame; the check lets OnGone go
    // out once.
    if (!Object().IsSelfActive()) return;
    Object().SetActive(false);
    OnGone();
}

} // namespace torvane
