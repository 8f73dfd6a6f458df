/*
 * Judges from a snapshot of facts whether a tutorial step is done, can still be done, or can't be
 * done now. FindOutlook picks the race or the home table by the step's place in the enum, and each
 * case hands Judge two conditions. A first condition of false means that these facts alone never
 * finish the step; a second of true means that it is never impossible. Steps without a case are
 * Possible. Nothing is stored, so the same facts give the same answer.
 */
#include "onboarding/rules/StepOutlook.h"

#include <algorithm>

namespace torvane {
namespace {

using enum TutorialState;
using Car = StepFacts::Car;

// Done comes first: a step that is done stays so even when it would no longer be possible.
StepOutlook Judge(bool isDone, bool isPossible) {
    return isDone ? StepOutlook::Done : isPossible ? StepOutlook::Possible : StepOutlook::Impossible;
}

// A settled stop counts as done as well, since the choice needn't be opened any more.
StepOutlook OpenTireChoice(const Car& car) { return Judge(car.isTireChoiceOpen || car.IsStopSettled(), car.takesStop); }

// Possible only while the choice is open. If it closes with the stop unsettled, this step turns
// Impossible, while OpenTireChoice may be Possible again.
StepOutlook ChooseTires(const Car& car) { return Judge(car.IsStopSettled(), car.isTireChoiceOpen); }

StepOutlook FindRaceOutlook(TutorialState step, const StepFacts& facts) {
    const Car& first = facts.cars[0];
    const Car& second = facts.cars[1];
    const auto either = [&](auto&& condition) { return std::ranges::any_of(facts.cars, condition); };
    switch (step) {
        // The phases are compared by their order, so a race that is already further on counts as
        // done too.
        case LOAD_FIRSTRACE: return Judge(facts.phase >= RacingState::GARAGE, true);
        case FIRSTRACE_WELCOME: return Judge(facts.phase >= RacingState::RACE, true);
        case FIRSTRACE_WAIT_CARS_READY: return Judge(facts.phase >= RacingState::COUNTDOWN, true);
        case FIRSTRACE_PROMPT_PUSH:
            // The two conditions may be met by different cars: one that has the pace makes the
            // step done, whichever can still take it.
            return Judge(either([](const Car& car) { return car.pace >= DriverState::ONE; }), either(&Car::takesPace));
        case FIRSTRACE_PROMPT_BOOST_TO_PASS: return Judge(either(&Car::isBoosting), either(&Car::takesBoost));
        case FIRSTRACE_PROMPT_TOPVIEW: return Judge(facts.isTopView, facts.isRacing);
        case FIRSTRACE_TIRE_GAUGE: return Judge(false, either(&Car::takesQuestion) || either(&Car::isFollowable));
        case FIRSTRACE_PROMPT_PITSTOP: return OpenTireChoice(first);
        case FIRSTRACE_PROMPT_TIRE_CHOICE: return ChooseTires(first);
        case FIRSTRACE_EXIT_TOPVIEW: return Judge(!facts.isTopView, facts.isRacing);
        // Waits between order and stop: settled but not stopped yet is Possible, neither of them
        // is Impossible.
        case FIRSTRACE_WAIT_PITSTOP_1: return Judge(first.hasStopped, first.IsStopSettled());
        // Nobody looks at a stop that wasn't ordered.
        case FIRSTRACE_PITSTOP_1:
        case FIRSTRACE_FINISH_RACE: return Judge(false, first.hasStopped);
        case FIRSTRACE_WAIT_FINISH_RACE: return Judge(!first.isInPits, true);
        case FIRSTRACE_WAIT_AFTER_PITSTOP_2: return Judge(false, either(&Car::isFollowable));
        // The second stop is the second car's, judged by the same rules as the first car's.
        case FIRSTRACE_PITSTOP_2: return OpenTireChoice(second);
        case FIRSTRACE_PROMPT_TIRE_CHOICE_2: return ChooseTires(second);
        case FIRSTRACE_PROMPT_TOPVIEW_RANK: return Judge(false, facts.isRacing);
        case FIRSTRACE_ENGINE_NOTIF: return Judge(false, first.takesPace);
        case FIRSTRACE_PROMPT_ENGINE: return Judge(first.pace <= DriverState::MINUSONE, first.takesPace);
        default: return StepOutlook::Possible;
    }
}

StepOutlook FindHomeOutlook(TutorialState step, const StepFacts& facts) {
    switch (step) {
        case WELCOME_PACK_DRIVERS:
        case WELCOME_PACK_DRIVERS2:
        case WELCOME_PACK_CARPART:
        case WELCOME_PACK_SPONSOR:
        case WELCOME_PACK_BUSINESS_DEVELOPER: return Judge(false, facts.isPackOpen);
        case CLOSE_WELCOME_PACK: return Judge(!facts.isPackOpen, true);

        // The factory is there from the beginning; the others can still be built.
        case HQ_ENTER_FACTORY: return Judge(facts.isInside, facts.isBuilt);
        case HQ_ENTER_DRIVER:
        case HQ_ENTER_MARKETING: return Judge(facts.isInside, true);
        // Asks for the building to stand, not for a visit; until then it stays Possible.
        case HQ_FINISH_DRIVER_CONSTRUCTION:
        case HQ_FINISH_MARKETING: return Judge(facts.isBuilt, true);
        case HQ_EXIT_FACTORY:
        case HQ_EXIT_DRIVER:
        case HQ_EXIT_MARKETING: return Judge(!facts.isInside, true);

        case HQ_EQUIP_CARPART_EMPTYSLOT:
        case HQ_EQUIP_DRIVER1_EMPTYSLOT:
        case HQ_EQUIP_DRIVER2_EMPTYSLOT:
        // Opening the choice is enough here. The swap step then takes over: it is Possible while
        // the choice is open, Done once the slot is filled, and Impossible if the choice closes
        // with the slot still empty.
        case HQ_EQUIP_SPONSOR: return Judge(facts.isChoosing || facts.isSlotFilled, facts.isInside && facts.hasCards);
        // Whoever puts him away doesn't want him yet.
        case HQ_EQUIP_MARKETER: return Judge(facts.isChoosing || facts.isSlotFilled, facts.isCardOpen);
        case HQ_EQUIP_CARPART_SWAP:
        case HQ_EQUIP_DRIVER1_SWAP:
        case HQ_EQUIP_DRIVER2_SWAP:
        case HQ_EQUIP_SPONSOR_END:
        case HQ_EQUIP_MARKETER_END: return Judge(facts.isSlotFilled, facts.isChoosing);
        case HQ_OPEN_MARKETER: return Judge(facts.isSlotFilled, facts.isInside && facts.hasCards);

        // Needs the slot filled first, so it is Impossible while the slot is empty, even inside
        // the building.
        case HQ_GO_TO_INVENTORY: return Judge(false, facts.isInside && facts.isSlotFilled);
        case HQ_UPGRADE_CARD: return Judge(facts.isUpgraded, facts.isInside && facts.isUpgradable);
        case HQ_SCROLL_DRIVER:
        case HQ_OPEN_MARKETING_INVENTORY: return Judge(false, facts.isInside);

        case FIRST_CAR_CHOICE: return Judge(facts.hasCar, true);
        default: return StepOutlook::Possible;
    }
}

} // namespace

StepOutlook FindOutlook(TutorialState step, const StepFacts& facts) {
    // Relies on the order of TutorialState: race steps must stand no later than FIRSTRACE_END and
    // home steps after it. A step on the wrong side would miss its case and always come out as
    // Possible.
    return step <= FIRSTRACE_END ? FindRaceOutlook(step, facts) : FindHomeOutlook(step, facts);
}

} // namespace torvane
