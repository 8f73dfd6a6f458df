/*
 * Answers what the tutorial allows in the buildings and moves it on when the player does what its
 * step waits for. The May functions only read the step; the Hear functions compare it first, so a
 * report that comes at another time changes nothing. The step itself lives in the player's record,
 * and nothing is kept here.
 */
#include "hq/rules/BuildingLessons.h"

#include "engine/base/Contains.h"
#include "player/record/UserService.h"

namespace torvane {
namespace {

using enum TutorialState;

UserService& ThePlayer() { return System<UserService>(); }
TutorialState State() { return ThePlayer().User.TutoState; }

bool IsTaughtIn(BuildingType building) {
    switch (State()) {
        case HQ_ENTER_FACTORY: return building == BuildingType::FACTORY;
        case HQ_ENTER_DRIVER: return building == BuildingType::DRIVER;
        case HQ_ENTER_MARKETING: return building == BuildingType::MARKETING;
        default: return false;
    }
}

// In these steps a card must be chosen: MayCloseChooser refuses until HearChosen has moved the
// step on.
bool WaitsForCard() {
    constexpr std::array kSteps{HQ_EQUIP_CARPART_SWAP, HQ_EQUIP_DRIVER1_SWAP, HQ_EQUIP_DRIVER2_SWAP,
                                HQ_EQUIP_SPONSOR_END, HQ_EQUIP_MARKETER_END};
    return Contains(kSteps, State());
}

} // namespace

bool BuildingLessons::MayEnter(BuildingType building) {
    // At this step the drivers' centre is the one building that opens, even with the main tutorial
    // done.
    const bool isForDriversOnly = State() == HQ_ENTER_DRIVER;
    return IsTaughtIn(building) || (ThePlayer().User.IsMainTutorialDone() && !isForDriversOnly);
}

void BuildingLessons::HearEntered(BuildingType building) {
    if (IsTaughtIn(building)) ThePlayer().DelayedIncrementTutorialStep(1);
}

bool BuildingLessons::MayLeave() {
    const TutorialState state = State();
    // Compares positions in TutorialState, so a step inserted into the enum between these two also
    // keeps the player inside.
    const bool isWithDrivers = state >= HQ_EQUIP_DRIVER1_EMPTYSLOT && state <= HQ_EQUIP_DRIVER2_SWAP;
    return state >= HQ_EXIT_FACTORY && !isWithDrivers && state != HQ_EQUIP_SPONSOR && state != HQ_EQUIP_MARKETER;
}

void BuildingLessons::HearLeft() {
    constexpr std::array kSteps{HQ_EXIT_FACTORY, HQ_EXIT_DRIVER, HQ_EXIT_MARKETING};
    if (Contains(kSteps, State())) ThePlayer().IncrementTutorialStep();
}

bool BuildingLessons::MayCloseChooser() { return !WaitsForCard(); }

void BuildingLessons::HearChosen() {
    if (WaitsForCard()) ThePlayer().IncrementTutorialStep();
}

void BuildingLessons::HearInventoryOpened() {
    if (State() == HQ_OPEN_MARKETING_INVENTORY) ThePlayer().DelayedIncrementTutorialStep(0.05);
}

void BuildingLessons::HearBothDriversInView() {
    if (State() == HQ_SCROLL_DRIVER) ThePlayer().IncrementTutorialStep();
}

} // namespace torvane
