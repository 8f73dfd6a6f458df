/*
 * Checks what a finished race leaves behind, on the way from the result to the home and across
 * restarts. The first fixture follows two ways home by taps: a new player's first race, and a
 * ranked race after the lessons. The RankedRaces tests give the local backend faults when the
 * result opens or on the rewards screen, start the program anew, and compare points, cash and
 * cards with numbers noted beforehand. Where a test has several rounds, one player goes through
 * them all, so a round builds on what the last one left.
 */
#include "app/RankedRaces.h"
#include "app/preview/NewPlayer.h"
#include "backend/client/BackendContentService.h"
#include "backend/local/LocalBackend.h"
#include "cards/rules/CardDraft.h"
#include "core/boot/IdleManager.h"
#include "core/scenes/ChangeScene.h"
#include "engine/base/Log.h"
#include "engine/platform/Settings.h"
#include "player/record/UserService.h"
#include "race/entry/rules/RaceCategories.h"
#include "race/entry/rules/RaceSettlement.h"
#include "race/model/RaceModel.h"
#include "race/model/SceneTransitionController.h"
#include "ui/common/popups/PopupController.h"

#include <filesystem>
#include <gmock/gmock.h>
#include <unistd.h>

namespace torvane {
namespace {

// From the grid over the result and the rewards back home, through the whole program and by taps.
class AfterTheRace : public testing::Test, protected ScriptedPlayer {
protected:
    // As far as the result; only the laps are cut short.
    void Race() {
        StartRace(*this);
        world.AdvanceFor(20);
        System<RaceModel>().SkipRace();
    }
    void GoHome() {
        Press("GoToRewards", 30);
        Press("Rewards/Next", 30);
        // The home counts as reached once its scene is loaded; the seconds after that let it
        // finish opening.
        WaitUntil([this] { return world.scenes.IsLoaded("MainView_Extend"); }, "the home", 30);
        world.AdvanceFor(3);
    }
    int32_t Cash() const { return System<UserService>().User.GetCurrency(Currency::Type::Cash); }

    // Declared before the program, so it also hears errors from the program's start and outlives
    // it.
    LogCapture log;
    Program program{{.size = {540, 1170}}};
    World& world = program.world;
};

TEST_F(AfterTheRace, TheFirstOneLeadsHomeWithoutABackend) {
    NewPlayer player;
    player.FollowTo(TutorialState::FIRSTRACE_END);
    // Makes sure of the case under test: without this the amounts below could come from a game
    // that isn't offline.
    ASSERT_TRUE(System<BackendContentService>().OfflineMode);
    EXPECT_EQ(System<RaceModel>().outcome.Results.size(), 14u);
    player.FollowTo(TutorialState::COLLECT_WELCOME_PACK);
    const User& user = System<UserService>().User;
    EXPECT_EQ(user.LeaguePoints(), 140);
    EXPECT_EQ(user.totalRaceCompeted, 1);
    EXPECT_EQ(Cash(), 206000) << "whatever it has paid";
    EXPECT_EQ(user.XP, 0);
    EXPECT_FALSE(world.scenes.IsLoaded("RaceResults"));

    // Nothing of it is kept before he has his team.
    System<IdleManager>().RestartApp();
    world.AdvanceFor(4);
    // An empty obstacle means that Accept can be tapped, so the restarted game is back where he
    // has to accept first.
    EXPECT_EQ(Obstacle("Accept"), "");
    EXPECT_THAT(log.Texts(Log::Level::Error), testing::IsEmpty());
}

// Past the lessons the race's scenes go while the result is shown.
TEST_F(AfterTheRace, ARankedRaceLeadsFromHomeToHome) {
    System<Settings>().SetInt("IntroShown", 1);
    NewPlayer().SkipLessons();
    User& user = System<UserService>().User;
    user.SetCurrency(Currency::Cash(10000));
    user.SetLeaguePoints(100);
    System<UserService>().SetTutorialStep(TutorialState::DONE_MARKETING);
    // The record was changed directly, so it is saved here, and the three seconds let the save go
    // through before the race.
    System<UserService>().RequestSaveUser();
    world.AdvanceFor(3);

    Press("PlayButton");
    Press("Highest/Race");
    Race();
    WaitUntil([this] { return Obstacle("GoToRewards").empty(); }, "the result", 30);
    EXPECT_THAT(System<RaceModel>().Participants, testing::IsEmpty()) << "the race has gone";
    // The tabs have to work from the outcome alone, as the race's own data has been emptied by
    // now.
    for (const char* tab : {"TeamTab", "StrategyTab", "ResultTab"}) Press(tab);
    GoHome();
    EXPECT_EQ(user.totalRankedRaces, 1);
    EXPECT_EQ(user.InRaceLeaguePoints, 0);
    EXPECT_FALSE(world.scenes.IsLoaded("RaceResults"));
    Press("Facilities");
    EXPECT_THAT(log.Texts(Log::Level::Error), testing::IsEmpty());
}

// Three bad backends in turn. Points are read anew in each round: from 300 the rounds end at 300,
// 340 and 380. Race sets the faults as the result opens, and Collect clears them on the rewards
// screen, so the way home has a backend that works.
TEST_F(RankedRaces, AreSettledOnceWhateverTheBackendDoes) {
    for (const auto& [name, faults, hasAnswer] :
         {std::tuple("fails", LocalBackend::Faults{.failures = 1000}, false),
          std::tuple("answers late", LocalBackend::Faults{.delay = 4}, true),
          std::tuple("loses answers", LocalBackend::Faults{.lostAnswers = 3}, true)}) {
        SCOPED_TRACE(name);
        const int points = Player().LeaguePoints();
        const int races = Player().totalRankedRaces;
        Race(true, faults);
        // Worked out from the outcome itself, so the check holds for whatever the race pays.
        const int gain = JudgeRace(System<RaceModel>().outcome).income.Total();
        const int cash = System<SceneTransitionController>().PlayerCurrency + gain;
        Collect();
        AwaitHome();
        // Looks first at the running game and then at a new start. A race that was settled again,
        // or not saved, would show in the second look.
        for (const bool isAnew : {false, true}) {
            if (isAnew) BeginAnew(true);
            EXPECT_EQ(Cash(), cash);
            // A win brings 40 points, but not where the backend has given no answer. Cash and the
            // number of races are settled either way.
            EXPECT_EQ(Player().LeaguePoints(), points + (hasAnswer ? 40 : 0));
            EXPECT_EQ(Player().totalRankedRaces, races + 1);
            EXPECT_EQ(Player().InRaceLeaguePoints, 0);
        }
    }
}

// Ends the program some time after the result opens and looks at what the next start finds. With a
// delay of 2, ending after 0.1 seconds comes before the answer and after 3.0 behind it, yet both
// keep the win. Where the requests fail, the race counts as lost. From 300 points the rounds end
// at 340, 380 and 360.
TEST_F(RankedRaces, BringAllOrNothingWhereTheProgramEnds) {
    for (const auto& [faults, seconds, isKept] : {std::tuple(LocalBackend::Faults{.delay = 2}, 0.1, true),
                                                  std::tuple(LocalBackend::Faults{.delay = 2}, 3.0, true),
                                                  std::tuple(LocalBackend::Faults{.failures = 1000}, 1.0, false)}) {
        SCOPED_TRACE(seconds);
        const int points = Player().LeaguePoints();
        const int races = Player().totalRankedRaces;
        const int won = Player().totalRaceWon;
        Race(true, faults);
        // Cash and gain are noted before the restart, while the model still holds this race's
        // outcome.
        const int cash = System<SceneTransitionController>().PlayerCurrency;
        const int gain = JudgeRace(System<RaceModel>().outcome).income.Total();
        World::Current().AdvanceFor(seconds);
        BeginAnew();
        EXPECT_EQ(Player().LeaguePoints(), points + (isKept ? 40 : -20));
        EXPECT_EQ(Cash(), cash + (isKept ? gain : 0));
        // isKept adds 1 or 0 here, while the race itself counts in all three rounds.
        EXPECT_EQ(Player().totalRaceWon, won + isKept);
        EXPECT_EQ(Player().totalRankedRaces, races + 1);
    }
}

// Points must not fall below the floor of a league. The lost race comes first, while he stands
// exactly at 500; after a win, a loss could be taken from the points above the floor and would
// prove nothing.
TEST_F(RankedRaces, GiveCupsInANewLeagueWithoutACarOfIt) {
    constexpr int kFloor = 500;
    BeginWith(kFloor);
    // The case exists only while the unlocked category lies above the available one; otherwise the
    // last check would say nothing new.
    ASSERT_GT(GetLastGRUnlocked(), GetLastGRAvailable());
    for (const bool isWon : {false, true}) {
        Race(isWon);
        Collect();
        AwaitHome();
        EXPECT_EQ(Player().LeaguePoints() > kFloor, isWon);
        EXPECT_GE(Player().LeaguePoints(), kFloor);
    }
    // The points of the win are booked under the unlocked category, although it isn't available to
    // him yet.
    EXPECT_GT(Player().LpPerCategory.at(static_cast<size_t>(GetLastGRUnlocked())), 0);
}

// The fixture begins with a streak of 0, so the two wins of this loop make the next one the third.
TEST_F(RankedRaces, ThreeWinsBringACardThatWaitsForThePlayer) {
    for (int race = 1; race < 3; ++race) {
        Race(true);
        Collect();
        AwaitHome();
    }
    // No cards come, and he goes home without one.
    Race(true);
    // The win itself meets a backend without faults. The failures begin on the rewards screen, so
    // they strike what is asked for from there on.
    Collect({.failures = 1000});
    Press("CardDraftPopup/Collect", 60);
    // Cleared before he goes home, so that a draft still open there isn't due to a backend that
    // goes on failing.
    Faults() = {};
    AwaitHome();
    EXPECT_TRUE(CardDraft::IsOpen());

    // The program ends before he hears of the next race's result.
    Race(true, {.delay = 5});
    // One second of the five: the answer is still on its way when the program ends.
    World::Current().AdvanceFor(1);
    BeginAnew();
    EXPECT_TRUE(CardDraft::IsOpen());

    Race(true);
    Collect();
    // Counted before the tap and compared after a new start, so the card has to be in what was
    // saved and not just on the screen.
    const int cards = CountCards();
    Press("CardDraftPopup/Collect", 20);
    AwaitHome();
    BeginAnew();
    EXPECT_EQ(CountCards(), cards + 1);
    EXPECT_FALSE(CardDraft::IsOpen());
}

} // namespace
} // namespace torvane
