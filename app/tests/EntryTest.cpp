/*
 * Checks what a ranked race costs on the way from home to the track. The fee and the league points
 * are taken before the race begins, come back when it is cancelled or the search fails, and stay
 * spent once it counts. The fixture saves fixed balances first, so that the tests can expect exact
 * sums. Delays, lost answers and failures are set through Faults, and the last test restarts the
 * program at several moments of the entry.
 */
#include "app/tests/HomeFixture.h"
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

namespace torvane {
namespace {

// Looked up on each call, because BeginAnew starts the program again in the middle of a test.
RaceMemory& Memory() { return System<UserService>().Part<RaceMemory>(); }

constexpr int32_t kCash = 10000;
// Must match what the race behind "Highest" asks for.
constexpr int32_t kFee = 2000;

// The way into a ranked race, through the whole program and by taps.
class RaceEntry : public HomeTest {
protected:
    RaceEntry() : HomeTest({.isBeginner = true, .celebrates = false}) {
        Player().User.SetCurrency(Currency::Cash(kCash));
        Player().User.SetLeaguePoints(100);
        // Saved before any race, with two seconds for it to go through, so that later changes are
        // measured from these balances.
        Player().RequestSaveUser();
        world.AdvanceFor(2);
    }

    // Expects the full 10000 beforehand and 8000 afterwards. It can be called again within a test
    // only when the last fee has come back.
    void EnterRace() {
        Press("PlayButton");
        Press("Highest/Race");
        EXPECT_EQ(Cash(), kCash - kFee);
    }
    void AwaitRace() {
        WaitUntil([] { return System<RaceModel>().phase == RacingState::FREEPRACTICE; }, "the race", 30);
    }
};

TEST_F(RaceEntry, LeadsFromHomeToARivalAndIntoTheRace) {
    EnterRace();
    PopupController& popups = System<PopupController>();
    // Queued in the middle of the entry on purpose. It must still be closed when the race has been
    // reached.
    popups.AddPopupForHome("DoubleXpDayPopup");
    popups.OpenPopupQueue();
    WaitUntil([this] { return world.FindObject("Opponent") != nullptr; }, "the rival", 20);
    const User& user = Player().User;
    // Of the 100 points 20 are set aside in InRaceLeaguePoints, which leaves 80.
    EXPECT_EQ(user.LeaguePoints(), 80) << "as if it were lost";
    EXPECT_EQ(Memory().InRaceLeaguePoints, 20);
    EXPECT_EQ(Memory().TotalRankedRaces, 1);
    // A copy, to be compared with the weather after the track has loaded.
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
    EXPECT_EQ(world.FindObject("Curtain")->Get<Rectangle>()->ScreenRect().width, world.screen.Size().x)
        << "the circuit doesn't flash up before its curtain";
    EXPECT_EQ(popups.OpenedPanel(), "") << "what comes by itself waits until he is home";
}

TEST_F(RaceEntry, GivesTheFeeBackToWhoeverDoesntRace) {
    // The opponents are there, and the rival's profile is on its way.
    Faults().delay = 1;
    EnterRace();
    WaitUntil([] { return System<RaceModel>().Participants.size() == 7; }, "the opponents");
    Press("Cancel");
    AwaitHome();
    EXPECT_EQ(Cash(), kCash);
    EXPECT_EQ(Player().User.LeaguePoints(), 100);

    // With this delay the cancel comes before the opponents do, and none may turn up in the model
    // afterwards.
    Faults().delay = 4;
    EnterRace();
    Press("Cancel");
    AwaitHome();
    EXPECT_EQ(Cash(), kCash);
    EXPECT_TRUE(System<RaceModel>().Participants.empty());

    // The next one can begin at once, and he leaves the game alone with it.
    EnterRace();
    WaitUntil([this] { return world.FindObject("VersusScreen") != nullptr; }, "the search");
    world.SetFocus(false);
    // The clock jumps while the game has no focus, so it learns of the 121 seconds only on its
    // return.
    world.clock.SetUtcNow(world.clock.UtcNow() + std::chrono::seconds{121});
    world.SetFocus(true);
    Faults().delay = 0;
    world.AdvanceFor(6);
    EXPECT_EQ(Cash(), kCash);
    EXPECT_EQ(world.FindObject("VersusScreen"), nullptr);
}

TEST_F(RaceEntry, LeavesNobodyStuckWhereTheBackendFails) {
    // Nobody answers the search.
    Faults().failures = 100;
    EnterRace();
    WaitUntil([] { return System<Alerts>().Current() != nullptr; }, "the bad news", 30);
    Faults() = {};
    System<Alerts>().Press(0);
    AwaitHome();
    EXPECT_EQ(Cash(), kCash);

    // Answers that are lost on the way only take longer, and a rival whose profile can't be had is met without it.
    Faults() = {.lostAnswers = 3, .delay = 1};
    EnterRace();
    WaitUntil([] { return System<RaceModel>().Participants.size() == 7; }, "the opponents", 30);
    // Set only when all seven are there, so the search itself succeeds and just the later requests
    // fail.
    Faults().failures = 100;
    AwaitRace();
    // Requests repeated after a lost answer must not count the race twice.
    EXPECT_EQ(Memory().TotalRankedRaces, 1);
}

// The program ends at some moment of the way, and begins anew.
TEST_F(RaceEntry, CostsTheRaceAndNothingElseWhereItIsCutOff) {
    // Seven rounds cost at most 14000 cash and 140 points, so neither balance can run out.
    Player().User.SetCurrency(Currency::Cash(10 * kFee));
    Player().User.SetLeaguePoints(300);
    Player().RequestSaveUser();
    world.AdvanceFor(3);
    const auto state = [] { return std::array{Cash(), Player().User.LeaguePoints(), Memory().TotalRankedRaces}; };
    std::array before = state();
    for (const double seconds : {0.0, 0.5, 1.5, 3.0, 4.5, 7.0, 12.0}) {
        Press("PlayButton");
        Press("Highest/Race");
        world.AdvanceFor(seconds);
        BeginAnew();
        const std::array now = state();
        // Either nothing was booked or one whole race was: 0 cash and 0 points, or 2000 and 20. A
        // fee without its points would fail here.
        const int32_t races = now[2] - before[2];
        EXPECT_THAT(races, testing::AnyOf(0, 1));
        EXPECT_EQ(before[0] - now[0], races * kFee) << "after " << seconds;
        EXPECT_EQ(before[1] - now[1], races * 20) << "after " << seconds;
        before = now;
    }
    // Without this the test would pass even if no round had ever booked a race.
    EXPECT_GT(before[2], 0);
}

} // namespace
} // namespace torvane
