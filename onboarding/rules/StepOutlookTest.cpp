#include "engine/base/EnumNames.h"
#include "onboarding/rules/StepOutlook.h"

#include <gtest/gtest.h>

namespace torvane {
namespace {

using enum TutorialState;

// Everything is at hand, and nothing done yet.
StepFacts Ready(TutorialState step) {
    constexpr StepFacts::Car kCar{
        .takesPace = true, .takesBoost = true, .takesStop = true, .takesQuestion = true, .isFollowable = true};
    const bool isOutside = step == HQ_ENTER_FACTORY || step == HQ_ENTER_DRIVER || step == HQ_ENTER_MARKETING;
    return {.cars = {kCar, kCar},
            .phase = RacingState::FREEPRACTICE,
            .isRacing = true,
            .isPackOpen = true,
            .isBuilt = true,
            .isInside = !isOutside,
            .hasCards = true,
            .isCardOpen = true,
            .isUpgradable = true};
}

// Half of it: from above he sees the first car in the pits, and chooses tyres for the second; at home he chooses a
// card.
StepFacts Midway(TutorialState step) {
    StepFacts facts = Ready(step);
    facts.phase = RacingState::COUNTDOWN;
    facts.isTopView = facts.isInside = facts.isChoosing = true;
    facts.cars[0] = {.isInPits = true};
    facts.cars[1].isTireChoiceOpen = true;
    return facts;
}

StepFacts Finished(TutorialState step) {
    StepFacts facts = Ready(step);
    facts.phase = RacingState::RACE;
    facts.cars[0].pace = DriverState::MINUSTWO;
    facts.cars[1].pace = DriverState::TWO;
    for (StepFacts::Car& car : facts.cars) car.isBoosting = car.hasStopped = true;
    facts.isTopView = facts.isInside = facts.isSlotFilled = facts.isUpgraded = facts.hasCar = true;
    facts.isPackOpen = facts.hasCards = false;
    return facts;
}

// Each step when all is ready, midway, when all is finished, and when there is nothing: no race, no cards, no building.
// P: the player can do it, D: it is done, I: it can't happen.
TEST(StepOutlook, NoStepWaitsForWhatCantHappen) {
    const std::vector<std::pair<TutorialState, std::string>> steps{
        {LOAD_FIRSTRACE, "PDDP"},
        {FIRSTRACE_WELCOME, "PPDP"},
        {FIRSTRACE_WAIT_CARS_READY, "PDDP"},
        {FIRSTRACE_MANAGER_PRESENTATION_1, "PPPP"},
        {FIRSTRACE_MANAGER_PRESENTATION_2, "PPPP"},
        {FIRSTRACE_SKY_TRANSITION, "PPPP"},
        {FIRSTRACE_PLAYERCAR_PRESENTATION, "PPPP"},
        {FIRSTRACE_PLAYERCAR_PRESENTATION_2, "PPPP"},
        {FIRSTRACE_OPPONENT_PRESENTATION, "PPPP"},
        {FIRSTRACE_WAIT_PROMPT_PUSH, "PPPP"},
        {FIRSTRACE_PROMPT_PUSH, "PPDI"},
        {FIRSTRACE_WAIT_PROMPT_BOOST, "PPPP"},
        {FIRSTRACE_WAIT_PROMPT_BOOST_AVAILABLE, "PPPP"},
        {FIRSTRACE_PROMPT_BOOST_TO_PASS, "PPDI"},
        {FIRSTRACE_WAIT_PROMPT_TOPVIEW_CARUI, "PPPP"},
        {FIRSTRACE_PROMPT_TOPVIEW_CARUI, "PPPP"},
        {FIRSTRACE_WAIT_PROMPT_TOPVIEW, "PPPP"},
        {FIRSTRACE_PROMPT_TOPVIEW, "PDDI"},
        {FIRSTRACE_WAIT_TIRE_GAUGE, "PPPP"},
        {FIRSTRACE_TIRE_GAUGE, "PPPI"},
        {FIRSTRACE_WAIT_PROMPT_PITSTOP, "PPPP"},
        {FIRSTRACE_PROMPT_PITSTOP, "PDDI"},
        {FIRSTRACE_PROMPT_TIRE_CHOICE, "IDDI"},
        {FIRSTRACE_WAIT_EXIT_TOPVIEW, "PPPP"},
        {FIRSTRACE_EXIT_TOPVIEW, "DPPD"},
        {FIRSTRACE_WAIT_PITSTOP_1, "IPDI"},
        {FIRSTRACE_PITSTOP_1, "IIPI"},
        {FIRSTRACE_WAIT_FINISH_RACE, "DPDD"},
        {FIRSTRACE_FINISH_RACE, "IIPI"},
        {FIRSTRACE_WAIT_AFTER_PITSTOP_2, "PPPI"},
        {FIRSTRACE_WAIT_AFTER_DRIVER_SWITCH, "PPPP"},
        {FIRSTRACE_PITSTOP_2, "PDDI"},
        {FIRSTRACE_PROMPT_TIRE_CHOICE_2, "IPDI"},
        {FIRSTRACE_WAIT_PROMPT_TOPVIEW_RANK, "PPPP"},
        {FIRSTRACE_PROMPT_TOPVIEW_RANK, "PPPI"},
        {FIRSTRACE_WAIT_AFTER_PROMPT_TOPVIEW_RANK, "PPPP"},
        {FIRSTRACE_ENGINE_NOTIF, "PIPI"},
        {FIRSTRACE_PROMPT_ENGINE, "PIDI"},
        {FIRSTRACE_WAIT_ZOOM, "PPPP"},
        {FIRSTRACE_WAIT_END, "PPPP"},
        {FIRSTRACE_END, "PPPP"},
        {COLLECT_WELCOME_PACK, "PPPP"},
        {WELCOME_PACK, "PPPP"},
        {WELCOME_PACK_DRIVERS, "PPII"},
        {WELCOME_PACK_DRIVERS2, "PPII"},
        {WELCOME_PACK_CARPART, "PPII"},
        {WELCOME_PACK_SPONSOR, "PPII"},
        {WELCOME_PACK_BUSINESS_DEVELOPER, "PPII"},
        {CLOSE_WELCOME_PACK, "PPDD"},
        {HQ_PRESENTATION, "PPPP"},
        {HQ_ENTER_FACTORY, "PDDI"},
        {HQ_EQUIP_CARPART_EMPTYSLOT, "PDDI"},
        {HQ_EQUIP_CARPART_SWAP, "IPDI"},
        {HQ_GO_TO_INVENTORY, "IIPI"},
        {HQ_CAN_UPGRADE_CARD, "PPPP"},
        {HQ_UPGRADE_CARD, "PPDI"},
        {HQ_EXIT_FACTORY, "PPPD"},
        {COLLECT_FIRST_CAR, "PPPP"},
        {FIRST_CAR_CHOICE, "PPDP"},
        {FIRST_CAR_OBTAINED, "PPPP"},
        {HQ_ENTER_GARAGE, "PPPP"},
        {HQ_FINAL_POPUP, "PPPP"},
        {DONE, "PPPP"},
        {HQ_ON_LEVEL_2, "PPPP"},
        {HQ_FINISH_DRIVER_CONSTRUCTION, "DDDP"},
        {HQ_ENTER_DRIVER, "PDDP"},
        {HQ_EQUIP_DRIVER1_EMPTYSLOT, "PDDI"},
        {HQ_EQUIP_DRIVER1_SWAP, "IPDI"},
        {HQ_SCROLL_DRIVER, "PPPI"},
        {HQ_EQUIP_DRIVER2_EMPTYSLOT, "PDDI"},
        {HQ_EQUIP_DRIVER2_SWAP, "IPDI"},
        {HQ_EXIT_DRIVER, "PPPD"},
        {DONE_DRIVER, "PPPP"},
        {HQ_ON_LEVEL_3, "PPPP"},
        {HQ_FINISH_MARKETING, "DDDP"},
        {HQ_ENTER_MARKETING, "PDDP"},
        {HQ_EQUIP_SPONSOR, "PDDI"},
        {HQ_EQUIP_SPONSOR_END, "IPDI"},
        {HQ_OPEN_MARKETING_INVENTORY, "PPPI"},
        {HQ_OPEN_MARKETER, "PPDI"},
        {HQ_EQUIP_MARKETER, "PDDI"},
        {HQ_EQUIP_MARKETER_END, "IPDI"},
        {HQ_EXIT_MARKETING, "PPPD"},
        {DONE_MARKETING, "PPPP"},
    };
    ASSERT_EQ(steps.size(), static_cast<size_t>(DONE_MARKETING) + 1);
    for (size_t i = 0; i < steps.size(); ++i) {
        const auto& [step, expected] = steps[i];
        ASSERT_EQ(static_cast<size_t>(step), i) << "each step has its row";
        std::string outlooks;
        for (const StepFacts& facts : {Ready(step), Midway(step), Finished(step), StepFacts{}}) {
            outlooks += EnumName(FindOutlook(step, facts)).front();
        }
        EXPECT_EQ(outlooks, expected) << EnumName(step);
    }
}

} // namespace
} // namespace torvane
