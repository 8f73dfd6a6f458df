/*
 * Taps through the way from the home into a ranked race and checks what it costs the player where
 * it stops: at his own cancelling, after an absence, at a failing backend or at the end of the
 * program. The tests of the fixture start from 10000 in cash and 100 league points and compare
 * with these numbers. The backend's faults hold the search at the point that a test needs. The
 * last test does without the fixture, as it runs several programs one after the other over one
 * folder.
 */
#include "app/Program.h"
#include "app/preview/NewPlayer.h"
#include "backend/local/LocalBackend.h"
#include "core/boot/IdleManager.h"
#include "core/scenes/ChangeScene.h"
#include "engine/base/Log.h"
#include "engine/device/Alerts.h"
#include "engine/platform/Settings.h"
#include "player/progress/LeagueUpService.h"
#include "player/races/RaceMemory.h"
#include "race/model/RaceModel.h"
#include "ui/common/popups/PopupController.h"

#include <filesystem>
#include <gmock/gmock.h>
#include <unistd.h>

namespace torvane {
namespace {

RaceMemory& Memory() { return System<UserService>().Part<RaceMemory>(); }

constexpr int32_t kCash = 10000;
constexpr int32_t kFee = 2000;

// The way into a ranked race, through the whole program and by taps.
class RaceEntry : public testing::Test, protected ScriptedPlayer {
protected:
    // The amounts are set after the lessons have been skipped and the home has come, so that
    // nothing on the way there changes them. The two seconds at the end let the requested save run
    // before a test begins.
    RaceEntry() {
        System<Settings>().SetInt("IntroShown", 1);
        NewPlayer().SkipLessons();
        AwaitHome();
        User& user = System<UserService>().User;
        user.SetCurrency(Currency::Cash(kCash));
        user.SetLeaguePoints(100);
        System<UserService>().RequestSaveUser();
        world.AdvanceFor(2);
    }

    int32_t Cash() { return System<UserService>().User.GetCurrency(Currency::Type::Cash); }
    void AwaitHome(double seconds = 20) {
        // The scene alone isn't enough: it can be loaded while the change to it still goes on.
        WaitUntil([this] { return world.scenes.IsLoaded("MainView_Extend") && !System<ChangeScene>().IsLoading(); },
                  "the home", seconds);
        world.AdvanceFor(1.5);
    }
    // Needs the full 10000 in cash, since it expects 8000 afterwards. A test that enters twice
    // must have got the fee back in between.
    void EnterRace() {
        Press("PlayButton");
        Press("Highest/Race");
        EXPECT_EQ(Cash(), kCash - kFee);
    }
    void AwaitRace() {
        WaitUntil([] { return System<RaceModel>().phase == RacingState::FREEPRACTICE; }, "the race", 30);
    }

    LogCapture log;
    Program program{{.size = {540, 1170}}};
    World& world = program.world;
};

TEST_F(RaceEntry, LeadsFromHomeToARivalAndIntoTheRace) {
    EnterRace();
    PopupController& popups = System<PopupController>();
    // Queued while he is on his way to the race, so that the end of the test can show that it
    // hasn't opened over the search or the practice.
    popups.AddPopupForHome("DoubleXpDayPopup");
    popups.OpenPopupQueue();
    WaitUntil([this] { return world.FindObject("Opponent") != nullptr; }, "the rival", 20);
    const User& user = System<UserService>().User;
    // The 20 points are taken at the start: 100 become 80, and the memory of the race keeps the 20
    // that were taken.
    EXPECT_EQ(user.LeaguePoints(), 80) << "as if it were lost";
    EXPECT_EQ(Memory().InRaceLeaguePoints, 20);
    EXPECT_EQ(Memory().TotalRankedRaces, 1);
    // A copy, not a reference, so that the race is compared with the weather as it was during the
    // search.
    const RaceWeather weather = System<RaceModel>().race.weather;
    Press("Circuit/Map");
    world.AdvanceFor(5);
    EXPECT_TRUE(world.scenes.IsLoaded("HQ")) << "the race waits while he reads";
    Press("CircuitDetails/Close");
    AwaitRace();
    EXPECT_EQ(System<RaceModel>().Participants.size(), 7u);
    EXPECT_EQ(System<RaceModel>().race.weather.weatherSequence, weather.weatherSequence);
    EXPECT_FALSE(world.scenes.IsLoaded("HQ"));
    WaitUntil([this] { return world.FindObject("VersusScreen") == nullptr; }, "the practice", 20);
    EXPECT_EQ(popups.OpenedPanel(), "") << "what comes by itself waits until he is home";
    EXPECT_THAT(log.Texts(Log::Level::Error), testing::IsEmpty());
}

TEST_F(RaceEntry, GivesTheFeeBackToWhoeverDoesntRace) {
    LocalBackend& backend = System<LocalBackend>();
    // The opponents are there, and the rival's profile is on its way.
    backend.faults.delay = 1;
    EnterRace();
    WaitUntil([] { return System<RaceModel>().Participants.size() == 7; }, "the opponents");
    Press("Cancel");
    AwaitHome();
    EXPECT_EQ(Cash(), kCash);
    EXPECT_EQ(System<UserService>().User.LeaguePoints(), 100);

    // The longer delay puts the cancelling at an earlier point of the search. The seven
    // participants of the first round must be gone as well.
    backend.faults.delay = 4;
    EnterRace();
    Press("Cancel");
    AwaitHome();
    EXPECT_EQ(Cash(), kCash);
    EXPECT_TRUE(System<RaceModel>().Participants.empty());

    // The next one can begin at once, and he leaves the game alone with it.
    EnterRace();
    WaitUntil([this] { return world.FindObject("VersusScreen") != nullptr; }, "the search");
    world.SetFocus(false);
    // The clock jumps while the game has no focus, so that no frame runs in these 121 seconds and
    // the program learns of them when it returns.
    world.clock.SetUtcNow(world.clock.UtcNow() + std::chrono::seconds{121});
    world.SetFocus(true);
    backend.faults.delay = 0;
    world.AdvanceFor(6);
    EXPECT_EQ(Cash(), kCash);
    EXPECT_EQ(world.FindObject("VersusScreen"), nullptr);
    EXPECT_THAT(log.Texts(Log::Level::Error), testing::IsEmpty());
}

TEST_F(RaceEntry, LeavesNobodyStuckWhereTheBackendFails) {
    LocalBackend& backend = System<LocalBackend>();
    // Nobody answers the search.
    backend.faults.failures = 100;
    EnterRace();
    WaitUntil([] { return System<Alerts>().Current() != nullptr; }, "the bad news", 30);
    // Cleared before the alert is answered, so that the way home and the next search don't meet
    // the same failures.
    backend.faults = {};
    System<Alerts>().Press(0);
    AwaitHome();
    EXPECT_EQ(Cash(), kCash);

    // Answers that are lost on the way only take longer, and a rival whose profile can't be had is met without it.
    backend.faults = {.lostAnswers = 3, .delay = 1};
    EnterRace();
    WaitUntil([] { return System<RaceModel>().Participants.size() == 7; }, "the opponents", 30);
    // Set once the seven are there: the search itself has succeeded, and what is asked from here
    // on fails.
    backend.faults.failures = 100;
    AwaitRace();
    // Still one, though the search before it failed and this one lost three answers.
    EXPECT_EQ(Memory().TotalRankedRaces, 1);
}

// The program ends at some moment of the way into a race, and begins anew.
TEST(KilledRaceEntry, CostsTheRaceAndNothingElse) {
    const LogCapture log;
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("torvane-entry-" + std::to_string(getpid()));
    const Program::Options options{.data = folder, .size = {540, 1170}};
    ScriptedPlayer player;
    // Asks for the current world each time, because each round below has a program of its own.
    const auto awaitHome = [&] {
        player.WaitUntil([] { return World::Current().scenes.IsLoaded("MainView_Extend"); }, "the home", 20);
        World::Current().AdvanceFor(1.5);
    };
    {
        // Lives in a block of its own, so that it is gone before the next program opens the same
        // folder.
        Program first(options);
        System<Settings>().SetInt("IntroShown", 1);
        NewPlayer().SkipLessons();
        awaitHome();
        System<UserService>().User.SetCurrency(Currency::Cash(10 * kFee));
        System<UserService>().User.SetLeaguePoints(300);
        System<UserService>().RequestSaveUser();
        first.world.AdvanceFor(3);
    }
    // Cash, league points and counted races as the last program left them. Each round compares
    // with these and then puts its own in their place.
    std::array expected{10 * kFee, 300, 0};
    for (const double seconds : {0.0, 0.5, 1.5, 3.0, 4.5, 7.0, 12.0}) {
        Program program(options);
        awaitHome();
        const User& user = System<UserService>().User;
        const std::array now{user.GetCurrency(Currency::Type::Cash), user.LeaguePoints(), Memory().TotalRankedRaces};
        EXPECT_THAT(now[0], testing::AnyOf(expected[0], expected[0] - kFee)) << "before " << seconds;
        EXPECT_THAT(now[1], testing::AnyOf(expected[1], expected[1] - 20));
        // Points and counter must move together: from 300 to 280 is one race, from 300 to 300
        // none. The fee is checked by itself above.
        EXPECT_EQ(now[2] - expected[2], (expected[1] - now[1]) / 20) << "it is counted when it is charged";
        expected = now;
        player.Press("PlayButton");
        player.Press("Highest/Race");
        program.world.AdvanceFor(seconds);
    }
    // Without this the loop would also pass if no program had come as far as the charge.
    EXPECT_GT(expected[2], 0);
    std::filesystem::remove_all(folder);
}

} // namespace
} // namespace torvane
