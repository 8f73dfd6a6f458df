#include "app/Program.h"
#include "backend/client/BackendContentService.h"
#include "core/boot/IdleManager.h"
#include "core/scenes/ChangeScene.h"
#include "engine/base/Log.h"
#include "engine/platform/Settings.h"
#include "engine/ui/ScriptedPlayer.h"
#include "player/record/UserService.h"
#include "race/model/RaceModel.h"
#include "race/model/SceneTransitionController.h"
#include "ui/common/popups/PopupController.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

// From the grid over the result and the rewards back home, through the whole program and by taps.
class AfterTheRace : public testing::Test, protected ScriptedPlayer {
protected:
    // As far as the result; only the laps are cut short.
    void Race() {
        WaitUntil([this] { return Obstacle("SkipPractice").empty(); }, "the practice", 60);
        Press("SkipPractice");
        Press("ChooseTyres", 60);
        Press("StartRace");
        WaitUntil([] { return System<RaceModel>().phase == RacingState::RACE; }, "the race", 60);
        world.AdvanceFor(20);
        System<RaceModel>().SkipRace();
    }
    void GoHome() {
        Press("GoToRewards", 30);
        Press("Rewards/Next", 30);
        WaitUntil([this] { return world.scenes.IsLoaded("MainView_Extend"); }, "the home", 30);
        world.AdvanceFor(3);
    }
    int32_t Cash() const { return System<UserService>().User.GetCurrency(Currency::Type::Cash); }

    LogCapture log;
    Program program{{.size = {540, 1170}}};
    World& world = program.world;
};

TEST_F(AfterTheRace, TheFirstRunLeadsHomeWithoutABackend) {
    world.AdvanceFor(3);
    ASSERT_TRUE(System<BackendContentService>().OfflineMode);
    const int32_t cash = Cash();
    Race();
    WaitUntil([this] { return Obstacle("GoToRewards").empty(); }, "the result", 30);
    const RaceOutcome& race = System<RaceModel>().outcome;
    EXPECT_EQ(race.Results.size(), 14u);
    for (const char* tab : {"TeamTab", "StrategyTab", "ResultTab"}) Press(tab);
    GoHome();
    const User& user = System<UserService>().User;
    EXPECT_EQ(user.LeaguePoints(), 140);
    EXPECT_EQ(user.totalRaceCompeted, 1);
    EXPECT_GE(Cash(), cash);
    EXPECT_FALSE(world.scenes.IsLoaded("RaceResults"));

    const int32_t earned = Cash();
    System<IdleManager>().RestartApp();
    world.AdvanceFor(4);
    EXPECT_TRUE(world.scenes.IsLoaded("HQ")) << "he is known from now on";
    EXPECT_EQ(Cash(), earned);
    EXPECT_EQ(user.LeaguePoints(), 140);
    PressBack();
    EXPECT_EQ(System<PopupController>().OpenedPanel(), "QuitGameConfirmationPopup");
    EXPECT_THAT(log.Texts(Log::Level::Error), testing::IsEmpty());
}

// Past the lessons the race's scenes go while the result is shown.
TEST_F(AfterTheRace, ARankedRaceLeadsFromHomeToHome) {
    System<Settings>().SetInt("IntroShown", 1);
    System<Settings>().SetInt("WelcomePopupShown", 1);
    world.AdvanceFor(3);
    System<ChangeScene>().GoHome(false);
    WaitUntil([this] { return world.scenes.IsLoaded("MainView_Extend"); }, "the home", 30);
    User& user = System<UserService>().User;
    user.SetCurrency(Currency::Cash(10000));
    user.SetLeaguePoints(100);
    System<UserService>().SetTutorialStep(TutorialState::DONE_MARKETING);
    System<UserService>().RequestSaveUser();
    world.AdvanceFor(3);

    Press("PlayButton");
    Press("Highest/Race");
    Race();
    WaitUntil([this] { return Obstacle("GoToRewards").empty(); }, "the result", 30);
    EXPECT_THAT(System<RaceModel>().Participants, testing::IsEmpty()) << "the race has gone";
    for (const char* tab : {"TeamTab", "StrategyTab", "ResultTab"}) Press(tab);
    GoHome();
    EXPECT_EQ(user.totalRankedRaces, 1);
    EXPECT_EQ(user.InRaceLeaguePoints, 0);
    EXPECT_FALSE(world.scenes.IsLoaded("RaceResults"));
    Press("Facilities");
    EXPECT_THAT(log.Texts(Log::Level::Error), testing::IsEmpty());
}

} // namespace
} // namespace torvane
