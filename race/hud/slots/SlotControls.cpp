/*
 * Works out from the race, the moment and the lesson which controls of one driver can be pressed.
 * All start as false, and each early return leaves the later ones so. It changes nothing, so it
 * can be asked at any time.
 */
#include "race/hud/slots/SlotControls.h"

#include "race/sim/PitStops.h"

namespace torvane {

bool IsPitStopOrdered(const Race& race, int car) {
    const CarOrders& orders = race.orders[car];
    // A waiting order outweighs what the car has already taken up: with enterPitStop true and a
    // waiting value of false, the stop counts as taken back.
    return orders.pitStop.waits ? orders.pitStop.value : orders.enterPitStop;
}

SlotControls FindSlotControls(const Race& race, int slot, const RaceMoment& moment) {
    using enum TutorialState;
    SlotControls controls;
    const int car = race.playerCars.at(static_cast<size_t>(slot));
    // The test for -1 must come first, since the car indexes the arrays after it.
    if (car == -1 || moment.phase != RacingState::RACE || race.progress[car].finish) return controls;

    const CarProgress& progress = race.progress[car];
    const TutorialState lesson = moment.tutorial;
    // Lessons are compared by their order in the enum, so moving an entry there changes what is
    // unlocked.
    controls.follow = lesson >= FIRSTRACE_WAIT_AFTER_PITSTOP_2 && !progress.lastMeters;
    // In the lane he drives by its rules, and a lost car only rolls out.
    if (moment.isFastForward || race.cars[car].pitstop || race.cars[car].broken) return controls;

    const RacingBoost& boost = race.boosts[car];
    const bool isBoosting = boost.IsBoosting || race.orders[car].boost.waits;
    controls.driveMode = lesson >= FIRSTRACE_PROMPT_PUSH && !isBoosting;
    controls.boost = lesson >= FIRSTRACE_PROMPT_BOOST_TO_PASS && !isBoosting && boost.BoostCount > 0;

    const bool canStop = !IsFinalLap(race, car);
    const bool isOrdered = IsPitStopOrdered(race, car);
    // Each slot has a lesson of its own for its stop.
    const bool isLesson = lesson == (slot == 0 ? FIRSTRACE_PROMPT_PITSTOP : FIRSTRACE_PITSTOP_2);
    controls.pitStop = canStop && !isOrdered && (moment.IsTutorialDone() || isLesson);
    controls.cancelPitStop = canStop && isOrdered && moment.IsTutorialDone();

    controls.askTires = moment.IsTutorialDone() || lesson == FIRSTRACE_TIRE_GAUGE;
    controls.askFuel = moment.IsTutorialDone() && !race.rules.isSprint;
    controls.askEngine = lesson >= FIRSTRACE_ENGINE_NOTIF;
    return controls;
}

} // namespace torvane
