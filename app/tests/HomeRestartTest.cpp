/*
 * Checks what a player finds when the game starts again on the same device: popups still to come,
 * cards not yet seen, settings, the tied account and the state of the home. Some tests start the
 * whole program anew through StartAtHome, others let the running game restart itself through
 * IdleManager. For such an inner restart most tests first wait until loading begins and then until
 * it is over. The old home still satisfies the second condition, so without the first wait they
 * would go on too early.
 */
#include "app/tests/HomeFixture.h"
#include "app/tests/WithoutShop.h"
#include "backend/client/BackendClient.h"
#include "cards/rules/SignInRewards.h"
#include "core/boot/IdleManager.h"
#include "core/scenes/ChangeScene.h"
#include "devtools/DebugPage.h"
#include "engine/device/Alerts.h"
#include "engine/platform/Settings.h"
#include "engine/ui/Toggle.h"
#include "player/account/AccountPopups.h"
#include "player/account/BackendAuthenticationService.h"
#include "player/money/EconomyService.h"
#include "player/progress/LevelMilestones.h"
#include "race/model/SceneTransitionController.h"
#include "ui/common/HomeStage.h"
#include "ui/common/home/MainMenuController.h"
#include "ui/common/popups/BootPopupManager.h"
#include "ui/common/popups/PopupController.h"
#include "ui/common/popups/PopupScheduler.h"

namespace torvane {
namespace {

// A player past the tutorial whose program ends and starts again, always on the same device.
class HomeAfterRestart : public HomeTest {
protected:
    // The save is merely requested, so the world runs for three seconds before the next start.
    // Every test then begins with a player whose record has already been through one restart.
    HomeAfterRestart() : HomeTest({.isBeginner = true, .celebrates = false}) {
        Player().RequestSaveUser();
        world.AdvanceFor(3);
        StartAtHome();
    }

    void StartAtHome() {
        Start();
        WaitUntil([] { return FindSystem<MainMenuController>(); }, "the home", 60);
    }
    // Compares the whole name, so another popup that comes first keeps it waiting up to the limit.
    void WaitForPopup(const std::string& popup) {
        WaitUntil([&] { return Popup() == popup; }, popup, 20);
    }
    // The external account has to be retrieved before it can be linked. The result is that of the
    // link alone.
    static Task<bool> LinkAccount() {
        auto& accounts = System<BackendAuthenticationService>();
        co_await accounts.RetrieveExternalAccount(AuthenticationState::StoreGames);
        co_return co_await accounts.LinkExternalAccount(AuthenticationState::StoreGames);
    }
};

// Each start ends while a popup is still open, so being opened is enough to count as seen. The
// second start goes on with the other popup and the third has none left.
TEST_F(HomeAfterRestart, PopupsGoOnWhereTheProgramHasEnded) {
    const int32_t before = Cash();
    for (const char* popup : {"DoubleXpDayPopup", "GRUnlockPopup"}) {
        System<BootPopupManager>().AddPopupToBoot(popup, PopupPriority::P1);
    }
    // The gain lies before both restarts, so a sum that was lost or booked twice would show in the
    // comparison with before + 5000.
    System<EconomyService>().AddCash(Currency::Cash(5000));
    Press("HQ");
    WaitForPopup("DoubleXpDayPopup");
    StartAtHome();
    WaitForPopup("GRUnlockPopup");
    EXPECT_EQ(Cash(), before + 5000);
    StartAtHome();
    // That nothing comes can't be waited for, so five seconds have to pass without a popup.
    world.AdvanceFor(5);
    EXPECT_EQ(Popup(), "");
}

// Not even a battery that is empty in the middle of the show takes them from him.
TEST_F(HomeAfterRestart, NewCardsAreSeenOnce) {
    constexpr int32_t kCard = 4001;
    // Reads through the inventory's item, so the card must be in the inventory when this is
    // called.
    const auto copies = [&] { return Player().Inventory.GetItemById(kCard)->Count(); };
    const auto isShown = [&] { return world.Find<PackOpeningPanel>() != nullptr; };
    Press("HQ", 20);
    System<PackQueue>().AddIndividualCardsToQueue({kCard, 2100});
    // Counted after the queueing, so that what the queue itself adds is included. Showing the
    // cards a second time must not add more.
    const int32_t expected = copies();
    WaitUntil(isShown, "the cards");
    // Three seconds into the show the program ends, before a tap has led through the cards.
    world.AdvanceFor(3);
    StartAtHome();
    WaitUntil(isShown, "the cards that he has missed", 20);
    EXPECT_FALSE(world.scenes.IsLoaded("Boot"));
    OpenPacks();
    EXPECT_EQ(copies(), expected);
    world.AdvanceFor(3);
    StartAtHome();
    world.AdvanceFor(8);
    EXPECT_FALSE(isShown());
}

TEST_F(HomeAfterRestart, SettingsAreKept) {
    constexpr std::array kSwitches{"Sound", "Music", "Notifications", "BatteryEco", "BuddyRequest", "HapticFeedback"};
    // The toggles are looked up by name, so the options must be open. The answers come in the
    // order of kSwitches, which makes two calls comparable.
    const auto areOn = [&] {
        std::vector<bool> on;
        for (const char* name : kSwitches) on.push_back(world.FindObject(name)->GetBelow<Toggle>()->isOn);
        return on;
    };
    Press("OptionsButton");
    world.AdvanceFor(0.1);
    std::vector<bool> expected = areOn();
    // Each switch is pressed once, so the reverse of what was read is expected, whatever the
    // defaults are.
    expected.flip();
    for (const char* name : kSwitches) Press(name);
    Press("Close");
    world.AdvanceFor(3);
    StartAtHome();
    // Looked at before the options are opened again: the battery switch has to act from the start,
    // not when its page is shown.
    EXPECT_EQ(world.clock.FrameCap(), 30);
    Press("OptionsButton", 20);
    world.AdvanceFor(0.1);
    EXPECT_EQ(areOn(), expected);
}

TEST_F(HomeAfterRestart, StaffUntieTheAccountThatTheyHaveElsewhere) {
    auto& accounts = System<BackendAuthenticationService>();
    // The pack that he gets for it would come first.
    Player().Part<SignInMemory>().HasCollectedSignInRewards = true;
    // The task is kept in a local, as the wait asks it again and again whether it is done.
    const Task<bool> link = LinkAccount();
    WaitUntil([&] { return link.IsDone(); }, "the link");
    ASSERT_EQ(accounts.GetFavoriteAuthentication(), AuthenticationState::StoreGames);
    Player().User.IsDebugWhitelisted = true;
    Press("OptionsButton");
    // A slow answer leaves time to see that the button can't be pressed twice.
    System<LocalBackend>().faults.delay = 1;
    Press("Disconnect");
    EXPECT_FALSE(CanPress("Disconnect")) << "it is on its way";
    WaitUntil([] { return System<ChangeScene>().IsLoading(); }, "the restart", 20);
    WaitUntil([] { return FindSystem<MainMenuController>() && !System<ChangeScene>().IsLoading(); }, "the home", 60);
    EXPECT_EQ(accounts.GetFavoriteAuthentication(), AuthenticationState::Device);
}

// The game has restarted by itself before the answer came.
TEST_F(HomeAfterRestart, ALateSignInDoesNotRestartItAgain) {
    IdleManager& idle = System<IdleManager>();
    int restarts = 0;
    idle.resetting.Add(idle, [&] { ++restarts; });
    auto& faults = System<LocalBackend>().faults;
    faults.delay = 1;
    System<PopupController>().Open(OnlineSignIn{});
    Press("OnlineSignInPopup/StoreGames");
    // Nobody else has that account, and it is being tied to his team.
    world.AdvanceFor(1.2);
    // With a delay of 1, these 1.2 seconds lie after the first answer and before a second one, so
    // the restart falls into the middle of the sign-in.
    faults.delay = 0.1;
    idle.RestartApp();
    world.AdvanceFor(5);
    EXPECT_TRUE(FindSystem<MainMenuController>());
    // The one restart is that of RestartApp above. A second would mean that the late answer had
    // caused another, yet the account must still be tied.
    EXPECT_EQ(restarts, 1);
    EXPECT_EQ(System<BackendAuthenticationService>().GetFavoriteAuthentication(), AuthenticationState::StoreGames);
}

TEST_F(HomeAfterRestart, StaffBeginAnew) {
    const int64_t team = System<BackendClient>().PlayerId();
    DebugPage::Open();
    world.AdvanceFor(0.1);
    world.FindObject("Reset progression")->Get<Button>()->Click();
    WaitUntil([] { return System<Alerts>().Current() != nullptr; }, "the answer");
    EXPECT_FALSE(System<Settings>().HasKey("IntroShown"));
    // A plain Start, since StartAtHome would insist on the main menu and this player is at the
    // very beginning.
    Start();
    world.AdvanceFor(3);
    EXPECT_FALSE(Player().FirstTimeLoadExecuted);
    EXPECT_NE(System<BackendClient>().PlayerId(), team);
}

// Phones keep a program for days.
TEST_F(HomeAfterRestart, AReturnIsNoReturnFromARace) {
    world.AdvanceFor(3);
    // Leaves the traces of a race behind. The restart has to clear the next step and must not
    // count as a race in the scheduler's cooldown.
    System<SceneTransitionController>().nextStep = SceneTransitionController::NextStep::Offers;
    Player().ShowBootPopup = false;
    const int races = System<PopupScheduler>().cooldown;
    System<IdleManager>().RestartApp();
    WaitUntil([] { return System<ChangeScene>().IsLoading(); }, "the restart");
    WaitUntil([] { return FindSystem<MainMenuController>() && !System<ChangeScene>().IsLoading(); }, "the home", 60);
    world.AdvanceFor(3);
    EXPECT_EQ(System<PopupScheduler>().cooldown, races);
    EXPECT_EQ(System<SceneTransitionController>().nextStep, SceneTransitionController::NextStep::None);
}

// Whatever he has touched before it, also in the middle of a show.
TEST_F(HomeAfterRestart, NothingOfTheOldGameIsInTheWay) {
    PopupController& popups = System<PopupController>();
    for (int32_t seed = 1; seed <= 5; ++seed) {
        // Accounts are another test's, too.
        Await("OptionsButton", 20);
        // Random taps can't open the options this way. It is set in each round, after the wait for
        // the button, because a restart lies between the rounds.
        world.FindObject("OptionsButton")->Get<Button>()->isInteractable = false;
        CloseRaces();
        CloseShop();
        auto& economy = System<EconomyService>();
        // The sums grow with the seed: seed 3 gains 3000 cash and 30 credits, pays 2100 cash and
        // gets 900 XP.
        economy.AddCash(Currency::Cash(seed * 1000));
        economy.AddCash(Currency::Credits(seed * 10));
        (void)economy.Pay(Currency::Cash(seed * 700));
        System<LevelUpService>().AddXP(seed * 300);
        popups.AddPopupToQueue("NobodyMadeThis");
        popups.AddPopupToQueue("RateUsPopup");
        PlayAtRandom(seed, 40);
        // The level track can't be left before all is collected.
        UserService& player = Player();
        for (auto& level : System<LevelMilestones>().GetMilestones()) {
            // Reached includes equality: with 900 XP a level at 900 is recorded as claimed, too.
            if (!level.isClaimed && level.pointsValue <= player.User.XP) RecordClaim(player, level);
        }
        System<IdleManager>().RestartApp();
        WaitUntil([] { return System<ChangeScene>().IsLoading(); }, "the restart");
        WaitUntil([] { return FindSystem<MainMenuController>() && !System<ChangeScene>().IsLoading(); }, "the home",
                  60);
        world.AdvanceFor(8);
        while (!popups.OpenedPanel().empty()) popups.ClosePopup();
        Press("Facilities");
        // A hold on the stage or the cameras that outlived the restart would show here, after the
        // popups are closed. The seed tells which round failed.
        EXPECT_FALSE(System<HomeStage>().IsTaken()) << seed;
        EXPECT_FALSE(SceneCamerasOff::IsHeld()) << seed;
        Press("HQ");
    }
}

} // namespace
} // namespace torvane
