#include "player/PlayerFixture.h"
#include "race/entry/rules/RaceLeftovers.h"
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
        EndOfGameReward reward;
        reward.TotalCash = 1500;
        race.StoreNewReward(reward);
        race.JustWonRace = true;
        const int32_t cash = user.GetCurrency(Currency::Type::Cash);
        EventService::Raise(OnPlayerArrived{});
        EXPECT_EQ(user.GetCurrency(Currency::Type::Cash), cash) << "the race has paid it";
        EXPECT_EQ(race.GetStoredReward(), std::nullopt);
        EXPECT_FALSE(race.JustWonRace);
    }
    world.AdvanceFor(2);
    EXPECT_GT(backend->saves, 0);
    backend->saves = 0;
    race.ticket.mode = RaceMode::RacingEvent;
    EventService::Raise(OnPlayerArrived{});
    world.AdvanceFor(2);
    EXPECT_EQ(backend->saves, 0);
}

} // namespace
} // namespace torvane
