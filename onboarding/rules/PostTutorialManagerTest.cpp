/*
 * Plays through the tips' states over several races, and checks what ends them all: a racing
 * crew's building or every step at DONE. The state lives in the settings and the player, so the
 * tests read and write both directly.
 */
#include "engine/platform/Settings.h"
#include "hq/rules/CreationService.h"
#include "onboarding/rules/PostTutorialManager.h"
#include "player/PlayerFixture.h"

namespace torvane {
namespace {

using namespace PostTutorialManager;
using enum PostTutoStep;

class RaceTips : public PlayerTest {
protected:
    RaceTips() { Start(); }
    // How many of five races show it.
    static int CountRaces(PostTutoStep step) {
        // ZOOM is shown in the first two races and is DONE after the second. RELIABILITY1 stops at
        // SEEN_ONCE after the first.
        int races = 0;
        for (int race = 0; race < 5; ++race) {
            if (MayShow(step)) {
                ++races;
                HearShown(step);
                EXPECT_TRUE(IsOpen(step) || step == WEATHER);
                EXPECT_TRUE(!MayShow(step) || step == WEATHER) << "once a race";
            }
            // Called for races without the tip too, which must leave its state alone.
            HearRaceCompleted();
            EXPECT_FALSE(IsOpen(step));
        }
        return races;
    }
};

TEST_F(RaceTips, ComeInTwoRacesAtMost) {
    EXPECT_EQ(CountRaces(ZOOM), 2);
    EXPECT_EQ(CountRaces(RELIABILITY1), 1);
    EXPECT_EQ(CountRaces(WEATHER), 5) << "with its message";
    EXPECT_EQ(System<Settings>().GetInt("ZOOM"), static_cast<int>(PostTutoState::DONE));
    SetStep(TIRE, PostTutoState::DONE);
    EXPECT_FALSE(MayShow(TIRE)) << "the player has followed it";
    // A number beyond the states is read as DONE.
    System<Settings>().SetInt("FUEL", 77);
    EXPECT_FALSE(MayShow(FUEL));
}

TEST_F(RaceTips, EndWithTheRacingCrewOrWhenAllAreLearnt) {
    // Before the main tutorial is done no tip may come, though ZOOM was never seen.
    user.TutoState = TutorialState::HQ_FINAL_POPUP;
    EXPECT_FALSE(MayShow(ZOOM));
    user.TutoState = TutorialState::DONE;
    EXPECT_TRUE(MayShow(ZOOM));
    System<CreationService>().CreateBuilding(BuildingType::RACING_CREW);
    EXPECT_TRUE(IsDone());
    EXPECT_FALSE(MayShow(ZOOM));
    // Takes the crew's construction away again, so that only the steps can end the tips below.
    System<TimedJobs>().ClearEvent(*System<CreationService>().FindConstruction(BuildingType::RACING_CREW));
    for (const PostTutoStep step : {FAST_TRACK, ZOOM, SECOND_DRIVER, FAST_TRACK_HOLD, LAST_LAP, FUEL, RELIABILITY0,
                                    RELIABILITY1, TIRE, WEATHER}) {
        // Asked before each step: nine at DONE aren't enough, the tenth ends them.
        EXPECT_FALSE(IsDone());
        SetStep(step, PostTutoState::DONE);
    }
    EXPECT_TRUE(IsDone());
}

} // namespace
} // namespace torvane
