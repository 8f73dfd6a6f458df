/*
 * Raises the arrival by hand and checks that the earnings are cleared, the cash stays the same and
 * a save follows, except for an event's race.
 */
#include "player/PlayerFixture.h"
#include "race/entry/rules/RaceLeftovers.h"
#include "race/model/RaceTicket.h"
#include "race/model/SceneTransitionController.h"

namespace torvane {
namespace {

TEST_F(PlayerTest, ARaceLeavesNothingBehind) {
    Start();
    world.scenes.Active().Create("Home").Add<RaceLeftovers>();
    Arrive();
    SceneTransitionController& race = System<SceneTransitionController>();
    for (const bool isTutorial : {true, false}) {
        user.TutoState = isTutorial ? TutorialState::HQ_PRESENTATION : TutorialState::DONE;
        race.earnings = 1500;
        const int32_t cash = user.GetCurrency(Currency::Type::Cash);
        EventService::Raise(OnPlayerArrived{});
        EXPECT_EQ(user.GetCurrency(Currency::Type::Cash), cash) << "the race has paid it";
        EXPECT_FALSE(race.earnings);
    }
    world.AdvanceFor(2);
    EXPECT_GT(backend->saves, 0);
    // The counter starts again from 0, so that a save from the arrivals above can't be taken for
    // one that the event's race has caused.
    backend->saves = 0;
    System<RaceTicket>().mode = RaceMode::RacingEvent;
    EventService::Raise(OnPlayerArrived{});
    world.AdvanceFor(2);
    EXPECT_EQ(backend->saves, 0);
}

} // namespace
} // namespace torvane
