/*
 * Checks the choice of controls by writing each set as eight characters, a letter for a control
 * that can be pressed and a dash for one that can't. The first test changes one thing at a time in
 * a race where all is allowed; the second walks through the lessons for both slots.
 */
#include "race/hud/slots/SlotControls.h"

#include <gtest/gtest.h>

namespace torvane {
namespace {

// One letter for each control that can be pressed: pace, boost, stop, cancel, look, and the questions about tyres, fuel
// and engine.
std::string Letters(const SlotControls& controls) {
    // The order of these calls fixes the place of each letter, and the expected strings of both
    // tests depend on it.
    std::string letters;
    const auto add = [&](bool can, char letter) { letters += can ? letter : '-'; };
    add(controls.driveMode, 'p');
    add(controls.boost, 'b');
    add(controls.pitStop, 's');
    add(controls.cancelPitStop, 'c');
    add(controls.follow, 'l');
    add(controls.askTires, 'T');
    add(controls.askFuel, 'F');
    add(controls.askEngine, 'E');
    return letters;
}

// The player's second car has index 7, and nobody else is near. Five laps, the second is driven.
std::unique_ptr<Race> MakeRace() {
    // Both tests start from here. The stock of boosts and the laps still to drive matter: without
    // them 'b' or 's' would be missing everywhere.
    auto race = std::make_unique<Race>();
    race->CarCount = 14;
    race->LapNb = 5;
    race->rules.isSprint = false;
    race->playerCars = {3, 7};
    // Laps count from 0, so 1 is the second of five, and the case of the last lap sets 4.
    for (CarProgress& car : race->progress) car.currentLapNb = 1;
    for (RacingBoost& boost : race->boosts) boost.BoostCount = 3;
    return race;
}

// Slot 1 is asked throughout, which is car 7. The case that puts car 3 in the pit lane shows that
// the other car's state doesn't leak in.
TEST(SlotControls, FollowTheRace) {
    struct Case {
        const char* what;
        std::function<void(Race&, RaceMoment&)> change;
        const char* expected;
    };
    // A stop that can be ordered and one that can be taken back exclude each other, so 's' and 'c'
    // don't stand together in a string. "pb-clTFE" is a race with a stop ordered.
    for (const auto& [what, change, expected] : std::vector<Case>{
             {"all is well", [](Race&, RaceMoment&) {}, "pbs-lTFE"},
             {"a sprint takes no fuel", [](Race& race, RaceMoment&) { race.rules.isSprint = true; }, "pbs-lT-E"},
             {"on the grid", [](Race&, RaceMoment& now) { now.phase = RacingState::COUNTDOWN; }, "--------"},
             {"no such car", [](Race& race, RaceMoment&) { race.playerCars[1] = -1; }, "--------"},
             {"fast-forward", [](Race&, RaceMoment& now) { now.isFastForward = true; }, "----l---"},
             {"in the pit lane", [](Race& race, RaceMoment&) { race.cars[7].pitstop = true; }, "----l---"},
             {"rolling out", [](Race& race, RaceMoment&) { race.cars[7].broken = true; }, "----l---"},
             {"the other car in the lane", [](Race& race, RaceMoment&) { race.cars[3].pitstop = true; }, "pbs-lTFE"},
             {"stop ordered", [](Race& race, RaceMoment&) { race.orders[7].pitStop = {true, true}; }, "pb-clTFE"},
             {"stop understood", [](Race& race, RaceMoment&) { race.orders[7].enterPitStop = true; }, "pb-clTFE"},
             {"stop taken back",
              [](Race& race, RaceMoment&) {
                  // The car has already taken up the stop, and the newer order, still waiting,
                  // says no. The waiting one wins, so 's' is back and 'c' is gone.
                  race.orders[7].enterPitStop = true;
                  race.orders[7].pitStop = {true, false};
              },
              "pbs-lTFE"},
             {"last lap", [](Race& race, RaceMoment&) { race.progress[7].currentLapNb = 4; }, "pb--lTFE"},
             {"boost runs", [](Race& race, RaceMoment&) { race.boosts[7].IsBoosting = true; }, "--s-lTFE"},
             {"boost ordered", [](Race& race, RaceMoment&) { race.orders[7].boost.waits = true; }, "--s-lTFE"},
             {"no boost left", [](Race& race, RaceMoment&) { race.boosts[7].BoostCount = 0; }, "p-s-lTFE"},
             {"last metres", [](Race& race, RaceMoment&) { race.progress[7].lastMeters = true; }, "pbs--TFE"},
             {"finished or lost", [](Race& race, RaceMoment&) { race.progress[7].finish = true; }, "--------"}}) {
        // Each case gets a fresh race and moment, so no change carries over to the next one.
        const auto race = MakeRace();
        RaceMoment moment;
        change(*race, moment);
        EXPECT_EQ(Letters(FindSlotControls(*race, 1, moment)), expected) << what;
    }
}

// Most controls stay once their lesson has come, but the question about tyres is open in its own
// lesson and then closed until the tutorial is done. The lessons for a stop differ by slot:
// "pbs-----" for the first car against "pb------" for the second.
TEST(SlotControls, FollowTheLessonsOfTheFirstRace) {
    using enum TutorialState;
    // One race serves all lessons, because nothing here changes it.
    const auto race = MakeRace();
    for (const auto& [lesson, first, second] : std::vector<std::tuple<TutorialState, const char*, const char*>>{
             {FIRSTRACE_WAIT_PROMPT_PUSH, "--------", "--------"},
             {FIRSTRACE_PROMPT_PUSH, "p-------", "p-------"},
             {FIRSTRACE_WAIT_PROMPT_BOOST_AVAILABLE, "p-------", "p-------"},
             {FIRSTRACE_PROMPT_BOOST_TO_PASS, "pb------", "pb------"},
             {FIRSTRACE_TIRE_GAUGE, "pb---T--", "pb---T--"},
             {FIRSTRACE_PROMPT_PITSTOP, "pbs-----", "pb------"},
             {FIRSTRACE_PROMPT_TIRE_CHOICE, "pb------", "pb------"},
             {FIRSTRACE_WAIT_AFTER_PITSTOP_2, "pb--l---", "pb--l---"},
             {FIRSTRACE_PITSTOP_2, "pb--l---", "pbs-l---"},
             {FIRSTRACE_PROMPT_ENGINE, "pb--l--E", "pb--l--E"},
             {DONE, "pbs-lTFE", "pbs-lTFE"},
             {DONE_MARKETING, "pbs-lTFE", "pbs-lTFE"}}) {
        // Only the lesson is set; the phase keeps its default, which has to be the race itself for
        // any letter to appear.
        const RaceMoment moment{.tutorial = lesson};
        EXPECT_EQ(Letters(FindSlotControls(*race, 0, moment)), first) << static_cast<int>(lesson);
        EXPECT_EQ(Letters(FindSlotControls(*race, 1, moment)), second) << static_cast<int>(lesson);
    }
}

} // namespace
} // namespace torvane
