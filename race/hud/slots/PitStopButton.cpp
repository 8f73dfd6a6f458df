/*
 * Keeps a driver's pit button in step with the race. Follow derives one State per frame, refreshes
 * tyre and distance if a stop is ordered, then switches between the plain label and the request.
 * What was last shown is remembered, so that the labels are touched only on a change.
 */
#include "race/hud/slots/PitStopButton.h"

#include "engine/scene/ComponentClass.h"
#include "race/hud/slots/SlotControls.h"
#include "race/model/TireLook.h"
#include "race/sim/PitStops.h"

namespace torvane {

COMPONENT(PitStopButton, "Rectangle")

namespace {

float LapsToPitLane(const Race& race, int car) {
    const RacingTrackService& track = *race.track;
    const auto entrance = static_cast<size_t>(track.PitStops().m_pitStopEntrance);
    // With the entrance at 4500, the car at 2400 and a lap end of 5000 it is 0.42 laps; past the
    // entrance it turns negative.
    return (track.Line(0).m_samplingPoints[entrance].distance - race.progress[car].progressDistance) / track.LapEnd(0);
}

} // namespace

PitStopButton::State PitStopButton::StateOf(const Race& race, int car) {
    // The first match wins: a car in the pits on its final lap shows the pit lane, and an order
    // gives way to the final lap.
    if (race.cars[car].pitstop) return State::InPitLane;
    if (IsFinalLap(race, car)) return State::LastLap;
    return IsPitStopOrdered(race, car) ? State::Requested : State::Idle;
}

void PitStopButton::Follow(const Race& race, int car) {
    const State state = StateOf(race, car);
    if (state == State::Requested) ShowRequest(race.orders[car].tireChosen, LapsToPitLane(race, car));
    SetState(state);
}

void PitStopButton::SetState(State state) {
    if (std::exchange(m_state, state) == state) return;
    mainText->Object().SetActive(state != State::Requested);
    toPitStopParent->SetActive(state == State::Requested);
    mainText->SetKey(state == State::InPitLane ? "RacingUI.PitLane"
                     : state == State::LastLap ? "RacingUI.LastLap"
                                               : "RacingUI.PitStop");
}

void PitStopButton::ShowRequest(TireType tire, float laps) {
    if (std::exchange(m_tire, tire) != tire) {
        const TireLook look = TireLook::Of(tire);
        tireImage->color = tireType->color = look.color;
        tireType->SetText(look.letter);
    }
    // 0.42 laps become 4 tenths and read 0.4, and a negative distance becomes 0. Moves of less
    // than a tenth leave the text alone.
    const int tenths = std::max(0, static_cast<int>(std::lround(laps * 10)));
    if (std::exchange(m_laps, tenths) == tenths) return;
    distanceToPit->SetText(System<Texts>().Get("RacingUI.PitIn", static_cast<float>(tenths) / 10));
}

} // namespace torvane
