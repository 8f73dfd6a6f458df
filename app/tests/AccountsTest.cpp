/*
 * Plays the game against a local backend and checks that teams, money and races outlive restarts,
 * lost answers and a device that has forgotten everything. FoundTeam makes a team that is kept,
 * StartWithoutSettings brings back the empty device, and Faults() decides how badly the backend
 * answers. Some tests call the services and wait for their tasks, others go through the popups by
 * taps. The amounts of cash tell the teams apart, and many checks follow a new start, so that they
 * see what was kept and not what was still in memory.
 */
#include "app/preview/NewPlayer.h"
#include "app/preview/QuickStart.h"
#include "app/tests/DeviceFixture.h"
#include "backend/client/AccountsClient.h"
#include "backend/client/BackendContentService.h"
#include "backend/client/MSCallHelper.h"
#include "backend/client/MatchMakingMicroserviceClient.h"
#include "backend/client/PlayerDataMicroserviceClient.h"
#include "backend/local/LocalBackend.h"
#include "cards/rules/SignInRewards.h"
#include "cards/screens/PackOpeningPanel.h"
#include "engine/base/Log.h"
#include "engine/device/RemoteConfiguration.h"
#include "engine/platform/FullDisk.h"
#include "engine/ui/ScriptedPlayer.h"
#include "engine/ui/TextInput.h"
#include "player/account/AccountPopups.h"
#include "player/account/BackendAuthenticationService.h"
#include "player/account/FirstRunHandOver.h"
#include "player/races/RaceMemory.h"
#include "player/saving/PlayerSaver.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {
namespace {

using Outcome = FirstRunHandOver::Outcome;
using Who = OutsideAccountOwner::Who;
using enum AuthenticationState;

// Looked up at each call, because a new start builds the program again and a kept reference would
// point into the old one.
RaceMemory& Memory() { return System<UserService>().Part<RaceMemory>(); }

class Accounts : public DeviceTest {
protected:
    // Failing calls are part of these tests, so the fixture is told beforehand that errors will
    // come.
    Accounts() { expectsErrors = true; }

    // The device has forgotten that anybody has ever played on it.
    void StartWithoutSettings() {
        // The program ends first, so that nothing writes to the files while they go. The two side
        // files are those of SQLite's write-ahead log, and one left behind could bring old
        // settings back. What the backend has kept stays, which is why an older team can still be
        // found afterwards.
        program.reset();
        for (const char* part : {"settings", "settings-wal", "settings-shm"}) std::filesystem::remove(folder / part);
        Start();
    }
    // A task gets on while the world advances, so this can't simply block. It gives up after 1000
    // steps of 0.1, so a task has to end within 100 seconds of the game's time.
    template <class T>
    T Wait(Task<T> task) {
        for (int i = 0; i < 1000 && !task.IsDone(); ++i) world.Advance(0.1);
        return task.Result();
    }
    // Puts the player behind the lessons and sets his cash. The sum isn't added: Earn(5) and then
    // Earn(7) leave 7. The save is only asked for here, so a test that depends on it has to let
    // time pass, call SaveAtOnce or finish the saver.
    void Earn(int32_t cash) {
        UserService& player = System<UserService>();
        player.User.TutoState = TutorialState::DONE;
        player.FirstTimeLoadExecuted = true;
        player.User.SetCurrency(Currency::Cash(cash));
        player.GiveCard(2100);
        SkipGifts();
        player.RequestSaveUser();
    }
    int32_t Cash() { return System<UserService>().User.GetCurrency(Currency::Type::Cash); }
    std::string PlayerId() { return std::to_string(System<BackendClient>().PlayerId()); }
    // A first run up to a team that is kept.
    std::string FoundTeam(int32_t cash) {
        Earn(cash);
        EXPECT_EQ(Wait(System<FirstRunHandOver>().Run()), Outcome::Saved);
        // After this start the cash has to come from what was kept.
        Start();
        EXPECT_EQ(Cash(), cash);
        return PlayerId();
    }
    // A popup from which the player goes on by taps.
    void Open(const PopupRequest& request) { System<PopupController>().Open(request); }
    // Awaits the control first, so a test may name a button of a popup that has yet to open.
    void Press(const std::string& control) {
        taps.Await(control, 60);
        // Popups grow as they open.
        world.AdvanceFor(0.3);
        taps.Press(control);
    }
    void WaitFor(const std::string& popup) {
        taps.WaitUntil([&] { return System<PopupController>().OpenedPanel() == popup; }, popup, 60);
    }
    // Whatever he has chosen, the game begins afresh and has loaded him.
    void WaitForRestart() {
        // The Boot scene shows that the restart has begun. The seconds after it are for loading,
        // as the tests read the player's number and cash right after this.
        taps.WaitUntil([&] { return World::Current().scenes.IsLoaded("Boot"); }, "the restart", 60);
        world.AdvanceFor(4);
    }
    BackendAuthenticationService& Service() { return System<BackendAuthenticationService>(); }

    ScriptedPlayer taps;
};

// What a race has earned on the device and what the backend makes of it.
TEST_F(Accounts, ARaceIsSettledInOneStep) {
    FoundTeam(5);
    // Cash and win streak have to count together or not at all. With a full disk the round ends at
    // 5 and the old streak, with room at 105 and one win more. The full disk comes first, while
    // the team still has its 5.
    for (const bool isFull : {true, false}) {
        std::optional<FullDisk> disk;
        Wait(System<PlayerSaver>().Finish());
        const int32_t races = Memory().WinStreak;
        if (isFull) disk.emplace();
        Earn(105);
        System<PlayerSaver>().SaveAtOnce();
        const SaveHold hold = System<UserService>().PreventSaves();
        const auto race = MSCallHelper::SecureRequest(
            MatchMakingMicroserviceClient::Draw({.playerPos1 = 1, .playerPos2 = 2, .userLpPerCat = {0}}));
        // The program ends 0.02 after the call, so what counts after the new start must have been
        // kept by then.
        world.Advance(0.02);
        program.reset();
        // Room comes back only when the program is gone, so it can't make up for the failed write
        // on its way out.
        disk.reset();
        Start();
        EXPECT_EQ(Cash(), isFull ? 5 : 105);
        EXPECT_EQ(Memory().WinStreak, isFull ? races : races + 1);
    }
}

// The restart falls into a settlement whose first answers get lost, so the device may not know
// whether the race has been counted. It has to count exactly once: 105 in cash and one win more,
// neither none nor two.
TEST_F(Accounts, ARestartDuringTheSettlementLosesNoRace) {
    FoundTeam(5);
    Wait(System<PlayerSaver>().Finish());
    const int32_t races = Memory().WinStreak;
    Earn(105);
    System<PlayerSaver>().SaveAtOnce();
    SaveHold hold = System<UserService>().PreventSaves();
    const auto race = MSCallHelper::SecureRequest(
        MatchMakingMicroserviceClient::Draw({.playerPos1 = 1, .playerPos2 = 2, .userLpPerCat = {0}}));
    Faults().lostAnswers = 2;
    world.AdvanceFor(0.3);
    System<IdleManager>().RestartApp();
    // The hold is let go after the restart has been asked for, so the restart is called for while
    // saves are still held back.
    hold.reset();
    world.AdvanceFor(5);
    EXPECT_EQ(Cash(), 105);
    EXPECT_EQ(Memory().WinStreak, races + 1);
}

// Two minutes of failures without the focus leave the 6 waiting for another try. Then the backend
// answers again and the program is closed at once, with no time in between, so the 6 is kept only
// if closing doesn't sit out that wait.
TEST_F(Accounts, TheEndOfTheProgramWaitsForNoPause) {
    FoundTeam(5);
    Earn(6);
    Faults().failures = 6;
    world.SetFocus(false);
    world.AdvanceFor(60);
    Faults().failures = 100;
    world.AdvanceFor(60);
    Faults() = {};
    program->Close();
    Start();
    EXPECT_EQ(Cash(), 6);
}

// A new player stays offline until the backend has really said whether the device has an older
// team. NoAnswer decides nothing, so Run() may be called again. Once the answer is HasOlderTeam,
// neither the 7 nor the 8 may replace the 5 that the backend holds.
TEST_F(Accounts, ANewTeamNeverTakesAnOlderOnesPlace) {
    EXPECT_TRUE(System<BackendContentService>().OfflineMode);
    FoundTeam(5);
    StartWithoutSettings();
    EXPECT_TRUE(System<BackendContentService>().OfflineMode);
    Earn(7);
    Faults().failures = 100;
    EXPECT_EQ(Wait(System<FirstRunHandOver>().Run()), Outcome::NoAnswer);
    Faults() = {.lostAnswers = 2};
    world.AdvanceFor(20);
    EXPECT_TRUE(System<BackendContentService>().OfflineMode) << "a failed question is no answer";
    EXPECT_EQ(Wait(System<FirstRunHandOver>().Run()), Outcome::HasOlderTeam);
    Earn(8);
    world.AdvanceFor(5);
    Start();
    EXPECT_EQ(Cash(), 5);
}

TEST_F(Accounts, TheFirstSaveIsTriedUntilItIsKept) {
    Earn(5);
    // The delay stretches the exchange so that the test can step into its middle. Steps of 0.02
    // find the end of the sign-in closely, and the failures begin 0.8 later, so they hit the save
    // and not the sign-in.
    Faults().delay = 0.5;
    const Task<Outcome> handOver = System<FirstRunHandOver>().Run();
    while (Service().CurrentState() == LoggedOut) world.Advance(0.02);
    world.AdvanceFor(0.8);
    // The answer that there is no older team is on its way.
    Faults().failures = 100;
    EXPECT_EQ(Wait(handOver), Outcome::NoAnswer);
    Faults() = {};
    // A hand-over that got no answer can be run again, and this time it has to end with a kept
    // team.
    EXPECT_EQ(Wait(System<FirstRunHandOver>().Run()), Outcome::Saved);
    Start();
    EXPECT_EQ(Cash(), 5);
}

// Three copies must be refused: one before CanSkipTuto is on, one from a team other than the
// prepared one, and one into a team that isn't the player's. The 5 in cash shows that none of them
// has overwritten anything.
TEST_F(Accounts, OnlyThePreparedTeamIsCopied) {
    FoundTeam(5);
    const auto copy = [&](const std::string& source, const std::string& destination) {
        return Wait(MSCallHelper::SecureRequest(PlayerDataMicroserviceClient::CopyBMBAccount(source, destination)))
            .has_value();
    };
    const std::string prepared = System<RemoteConfiguration>().GetString("SkipTutoID");
    EXPECT_FALSE(copy(prepared, PlayerId())) << "for players";
    // This is what the next Fetch() brings. The flag doesn't count until it has been fetched.
    System<RemoteConfiguration>().available[""]["CanSkipTuto"] = true;
    Wait(System<RemoteConfiguration>().Fetch());
    EXPECT_FALSE(copy("700021", PlayerId()));
    EXPECT_FALSE(copy(prepared, "7"));
    EXPECT_EQ(Cash(), 5);
    EXPECT_TRUE(copy(prepared, PlayerId()));
    Start();
    const UserService& player = System<UserService>();
    EXPECT_GT(player.User.Level, 10);
    EXPECT_GT(player.GetBuildingLevel(BuildingType::DRIVER), 0);
    EXPECT_GT(player.Inventory.Items.size(), 10u);
}

// Two teams share one device. The first, with 5, is linked to StoreGames, and the second, with 7
// and later 9, to SocialNetwork. Changing to an outside account has to bring its whole team back,
// with the reward for signing in on top.
TEST_F(Accounts, OutsideAccountsLeadBackToTheirTeams) {
    const std::string first = FoundTeam(5);
    EXPECT_EQ(Service().GetFavoriteAuthentication(), Device);
    // A cancelled sign-in gives no result at all, while a finished one that belongs to no team
    // gives Nobody. Callers have to tell the two apart.
    System<GamesAccount>().answer.status = OutsideSignIn::Result::Status::Cancelled;
    EXPECT_FALSE(Wait(Service().RetrieveExternalAccount(StoreGames)));
    System<GamesAccount>().answer = {};
    EXPECT_EQ(Wait(Service().RetrieveExternalAccount(StoreGames))->who, Who::Nobody);
    Faults().lostAnswers = 3;
    EXPECT_TRUE(Wait(Service().LinkExternalAccount(StoreGames)));
    Start();
    EXPECT_EQ(Service().GetFavoriteAuthentication(), StoreGames);
    EXPECT_TRUE(System<UserService>().User.hYAuthentified);
    EXPECT_EQ(Service().ThirdPartyAuthID(), "outside-1");

    // Somebody else plays on the device.
    Wait(Service().ResetBackendPlayer());
    StartWithoutSettings();
    const std::string second = FoundTeam(7);
    ASSERT_NE(second, first);
    Wait(Service().RetrieveExternalAccount(SocialNetwork));
    EXPECT_TRUE(Wait(Service().LinkExternalAccount(SocialNetwork)));
    const auto owner = Wait(Service().RetrieveExternalAccount(StoreGames));
    EXPECT_EQ(owner->who, Who::Another);
    EXPECT_EQ(owner->playerId, first);
    EXPECT_TRUE(Wait(MSCallHelper::SecureRequest(AccountsClient::FindLastSeen(first))).value());
    EXPECT_TRUE(Wait(MSCallHelper::SecureRequest(PlayerDataMicroserviceClient::FindSmallPlayerData(first))));
    EXPECT_FALSE(Wait(Service().LinkExternalAccount(StoreGames))) << "it would lead away from the other team";
    // The 9 is what the second team must still have when it comes back below. The change fails
    // while nothing is answered, and the player stays who he was.
    Earn(9);
    Faults().failures = 100;
    EXPECT_FALSE(Wait(Service().ChangeToExternalAccount(StoreGames)));
    EXPECT_EQ(PlayerId(), second);
    // The 9 now has to reach the backend: first its answers get lost, then there are 20 seconds in
    // which the save can be made good.
    Faults() = {.lostAnswers = 100};
    world.AdvanceFor(10);
    Faults() = {};
    world.AdvanceFor(20);
    Faults() = {.lostAnswers = 2};
    EXPECT_TRUE(Wait(Service().ChangeToExternalAccount(StoreGames)));
    // Earned after the change, but before the new start. The 10 mustn't be saved over the first
    // team, which comes back with its 5 and the reward.
    Earn(10);
    world.AdvanceFor(5);
    Start();
    EXPECT_EQ(std::pair(PlayerId(), Cash()), std::pair(first, 5 + SignInRewards::kCash));

    Wait(Service().RetrieveExternalAccount(SocialNetwork));
    EXPECT_TRUE(Wait(Service().ChangeToExternalAccount(SocialNetwork)));
    Start();
    EXPECT_EQ(std::pair(PlayerId(), Cash()), std::pair(second, 9 + SignInRewards::kCash))
        << "with all that it had earned";
    EXPECT_EQ(Wait(Service().ExternalAccountLogOut()), "");
    EXPECT_EQ(Service().GetFavoriteAuthentication(), Device);
    // With no outside account left, a second log out has to report an error. The check below shows
    // that logging out has also taken the link away, so the outside account belongs to nobody.
    EXPECT_EQ(Wait(Service().ExternalAccountLogOut()), "[BackendAuthenticationService] Error on External Login");
    EXPECT_EQ(Wait(Service().RetrieveExternalAccount(SocialNetwork))->who, Who::Nobody);

    Wait(Service().RetrieveExternalAccount(StoreGames));
    EXPECT_TRUE(Wait(Service().ChangeToExternalAccount(StoreGames)));
    // Failures and lost answers end differently: a deletion that fails is reported as failed,
    // while one whose answers get lost still counts as done.
    Faults().failures = 100;
    EXPECT_FALSE(Wait(Service().DeleteAccount()));
    Faults() = {.lostAnswers = 100};
    EXPECT_TRUE(Wait(Service().DeleteAccount()));
    // A save that comes after the deletion mustn't bring the account back.
    Earn(11);
    world.AdvanceFor(5);
    Start();
    EXPECT_EQ(Wait(Service().RetrieveExternalAccount(StoreGames))->who, Who::Nobody) << "a deleted account is gone";
}

// From the offer at the end of the lessons to a team with a name of its own.
TEST_F(Accounts, AGuestNamesHisTeamAndKeepsIt) {
    Earn(5);
    // Without an answer nobody can say whether there is an older team, so the lost connection is
    // shown first and the player stays offline.
    Faults().failures = 100;
    Open(SignIn{.hasToDecide = true});
    WaitFor("LostInternetConnexionPopup");
    EXPECT_TRUE(System<BackendContentService>().OfflineMode);
    Faults() = {};
    Press("LostInternetConnexionPopup/Confirm");
    // He has to decide, so the back button mustn't let him out: the sign-in still stands after it,
    // and so does the question for the name further down.
    taps.PressBack();
    Press("SignInPopup/Decline");
    WaitFor("TeamNamePopup");
    taps.PressBack();
    WaitFor("TeamNamePopup");
    // The blanks around the name have to be cut off, while those inside it and the sign between
    // the words stay.
    world.FindObject("Input")->Get<TextInput>()->SetText("  Rust & Glory ");
    Press("TeamNamePopup/Confirm");
    WaitForRestart();
    EXPECT_EQ(System<UserService>().User.username, "Rust & Glory");
    EXPECT_EQ(Cash(), 5);
    EXPECT_FALSE(System<BackendContentService>().OfflineMode);
}

// He has played the first race again, and is asked for his name as if he were new.
TEST_F(Accounts, AnOldTeamComesBackWhateverHappensToTheQuestions) {
    const std::string old = FoundTeam(5);
    // The questions go wrong in four ways: they fail, lose their answers, are answered late or
    // find no network. The old team has to come back after each of them.
    for (const auto& faults : {LocalBackend::Faults{.failures = 100}, LocalBackend::Faults{.lostAnswers = 100},
                               LocalBackend::Faults{.delay = 4}, LocalBackend::Faults{.isOffline = true}}) {
        StartWithoutSettings();
        Earn(7);
        Faults() = faults;
        Open(SignIn{.hasToDecide = true});
        // Three seconds are less than the delay of 4, so in that round too the question is still
        // open when the button is checked.
        world.AdvanceFor(3);
        EXPECT_FALSE(taps.CanPress("SignInPopup/Decline")) << "nobody knows yet what may be kept";
        // He leaves it at that for today: the program ends while the question stands.
        Start();
        // The 8 is given up like the 7 before it: after declining, the old team is back with its
        // 5.
        Earn(8);
        Open(SignIn{.hasToDecide = true});
        Press("SignInPopup/Decline");
        WaitForRestart();
        EXPECT_EQ(std::pair(PlayerId(), Cash()), std::pair(old, 5));
    }
}

// He goes the whole way again, from the terms to the question for his team's name.
TEST_F(Accounts, TheLessonsLeadAnOldPlayerBackToHisTeam) {
    const std::string old = FoundTeam(5);
    StartWithoutSettings();
    NewPlayer pupil;
    pupil.FollowTo(TutorialState::HQ_FINAL_POPUP);
    // The backend fails during the last lessons, so the lost connection is told before the
    // sign-in. The milder faults that follow, two lost answers and a delay of 0.5, mustn't keep
    // the sign-in popup from opening.
    Faults().failures = 100;
    pupil.FollowTo(TutorialState::DONE);
    Press("LostInternetConnexionPopup/Confirm");
    Faults() = {.lostAnswers = 2, .delay = 0.5};
    WaitFor("SignInPopup");
    Press("SignInPopup/Decline");
    WaitForRestart();
    EXPECT_EQ(std::pair(PlayerId(), Cash()), std::pair(old, 5));
}

// After declining, the restart has to come by itself. A question for a name would hold it up, and
// WaitForRestart would wait in vain.
TEST_F(Accounts, AnOlderTeamIsAskedForNoName) {
    FoundTeam(5);
    StartWithoutSettings();
    Earn(7);
    Open(SignIn{.hasToDecide = true});
    Press("SignInPopup/Decline");
    WaitForRestart();
    EXPECT_EQ(Cash(), 5);
}

TEST_F(Accounts, ThePlayerChoosesBetweenTwoTeams) {
    const std::string first = FoundTeam(5);
    // Signing in is broken off here, so the popup has to stay usable: the same button is pressed
    // again once the account answers.
    System<GamesAccount>().answer.status = OutsideSignIn::Result::Status::Cancelled;
    Open("SignInPopup");
    Press("SignInPopup/Confirm");
    Press("ThirdPartyAuthPopup/Confirm");
    EXPECT_EQ(Service().GetFavoriteAuthentication(), Device);
    System<GamesAccount>().answer = {};
    Press("SignInPopup/Confirm");
    WaitForRestart();
    EXPECT_EQ(Service().GetFavoriteAuthentication(), StoreGames);
    Open("SignInPopup");
    EXPECT_EQ(System<PopupController>().OpenedPanel(), "") << "there is nothing left to offer";

    Wait(Service().ResetBackendPlayer());
    StartWithoutSettings();
    const std::string second = FoundTeam(7);
    Open("SignInPopup");
    Press("SignInPopup/Confirm");
    // Current keeps the team on the device and changes nothing, so he is back at the sign-in popup
    // and can choose again. Previous takes the team that the outside account belongs to, and the
    // game restarts with its 5 and the reward.
    Press("Current/Select");
    WaitFor("SignInPopup");
    EXPECT_EQ(PlayerId(), second);
    Press("SignInPopup/Confirm");
    Press("Previous/Select");
    WaitForRestart();
    EXPECT_EQ(std::pair(PlayerId(), Cash()), std::pair(first, 5 + SignInRewards::kCash));
}

// Signed in, out and in again, with answers that get lost on the way.
TEST_F(Accounts, TheRewardForSigningInComesOnce) {
    const std::string team = FoundTeam(5);
    // Used before and after signing out, and it expects the same sum both times. A reward given
    // twice would show as 5 + 2 * kCash.
    const auto signIn = [&] {
        Open("SignInPopup");
        Press("SignInPopup/Confirm");
        WaitForRestart();
        EXPECT_EQ(Service().GetFavoriteAuthentication(), StoreGames);
        world.AdvanceFor(10);
        EXPECT_EQ(std::pair(PlayerId(), Cash()), std::pair(team, 5 + SignInRewards::kCash));
    };
    Open("SignInPopup");
    Faults().failures = 100;
    Press("SignInPopup/Confirm");
    Press("ThirdPartyAuthPopup/Confirm");
    EXPECT_EQ(Service().GetFavoriteAuthentication(), Device) << "nothing was answered, so nothing has changed";
    Faults() = {.lostAnswers = 2};
    signIn();
    // The question itself taps the middle of the screen, so waiting for it goes on through the
    // pack until the queue is empty and the panel is gone.
    const auto hasSeenPack = [&] {
        taps.Tap(world.screen.Size() / 2);
        return System<PackQueue>().IsEmpty() && !world.Find<PackOpeningPanel>();
    };
    taps.WaitUntil(hasSeenPack, "the end of the pack that came with it", 60);
    System<UserService>().User.IsDebugWhitelisted = true;
    Press("OptionsButton");
    // Signing out is refused twice: first because nothing is answered, then because the device is
    // signed in to a different outside account. Both end in the same popup and leave StoreGames in
    // place. It works once the linked account is back.
    Faults().failures = 100;
    Press("Disconnect");
    Press("ThirdPartyDisconnectPopup/Confirm");
    Faults() = {};
    System<GamesAccount>().userId = "another";
    Press("Disconnect");
    Press("ThirdPartyDisconnectPopup/Confirm");
    EXPECT_EQ(Service().GetFavoriteAuthentication(), StoreGames);
    System<GamesAccount>().userId = "outside-1";
    Faults() = {.lostAnswers = 2};
    Press("Disconnect");
    WaitForRestart();
    EXPECT_EQ(Service().GetFavoriteAuthentication(), Device);
    EXPECT_EQ(std::pair(PlayerId(), Cash()), std::pair(team, 5 + SignInRewards::kCash));
    signIn();
}

TEST_F(Accounts, ANewDeviceGetsItsTeamBackBeforeTheFirstRace) {
    const std::string first = FoundTeam(5);
    Wait(Service().RetrieveExternalAccount(StoreGames));
    EXPECT_TRUE(Wait(Service().LinkExternalAccount(StoreGames)));
    Wait(Service().ResetBackendPlayer());
    StartWithoutSettings();
    Open(OnlineSignIn{.isRetrieval = true});
    // The namespace is needed: the enumerators brought in above hide the class of the same name.
    System<torvane::SocialNetwork>().token = "somebody else's";
    Press("OnlineSignInPopup/SocialNetwork");
    Press("ThirdPartyAuthPopup/Confirm");
    WaitForRestart();
    EXPECT_TRUE(System<BackendContentService>().OfflineMode) << "no team was found, so nothing has changed";
    // A search that found no team has changed nothing, so he can try the other account on the same
    // device.
    Open(OnlineSignIn{.isRetrieval = true});
    Press("OnlineSignInPopup/StoreGames");
    WaitForRestart();
    EXPECT_EQ(std::pair(PlayerId(), Cash()), std::pair(first, 5 + SignInRewards::kCash));
}

// The device loses its settings twice. The first time the linked account finds the team again, the
// second time the team is deleted without having been signed in to first.
TEST_F(Accounts, ADeviceThatHasForgottenItsTeamFindsOrDeletesIt) {
    FoundTeam(5);
    Wait(Service().RetrieveExternalAccount(StoreGames));
    EXPECT_TRUE(Wait(Service().LinkExternalAccount(StoreGames)));
    StartWithoutSettings();
    Open(OnlineSignIn{.isRetrieval = true});
    Press("OnlineSignInPopup/StoreGames");
    WaitForRestart();
    EXPECT_EQ(Cash(), 5 + SignInRewards::kCash);

    StartWithoutSettings();
    Open("DeleteAccountConfirmationPopup");
    Press("DeleteAccountConfirmationPopup/Decline");
    taps.WaitUntil([&] { return world.IsQuitting(); }, "the end", 60);
    StartWithoutSettings();
    // FoundTeam expects its new team to be saved, which an older one would prevent, so this also
    // proves that the deletion has reached the backend.
    FoundTeam(7);
}

TEST_F(Accounts, StaffBeginWithThePreparedTeam) {
    System<RemoteConfiguration>().available[""]["CanSkipTuto"] = true;
    // Fetched before the popup opens, since the copy is refused to players without the flag.
    Wait(System<RemoteConfiguration>().Fetch());
    Open(OnlineSignIn{.isRetrieval = true});
    Press("OnlineSignInPopup/CopyAccount");
    Press("ThirdPartyAuthPopup/Confirm");
    WaitForRestart();
    EXPECT_GT(System<UserService>().User.Level, 10);
}

TEST_F(Accounts, AFailedDeletionIsTold) {
    FoundTeam(5);
    Open("DeleteAccountConfirmationPopup");
    // The reference is held over both tries, so the popup has to stay open after the failure. That
    // is also what lets the player press the same button again.
    const Label& text = *world.FindObject("DeleteAccountConfirmationPopup")->Get<PopupInfo>()->mainText;
    Faults().failures = 100;
    Press("DeleteAccountConfirmationPopup/Decline");
    taps.WaitUntil([&] { return text.key == "DeleteAccountConfirmationPopup.Failed"; }, "the news", 60);
    EXPECT_FALSE(world.IsQuitting());
    Faults() = {};
    Press("DeleteAccountConfirmationPopup/Decline");
    taps.WaitUntil([&] { return world.IsQuitting(); }, "the end", 60);
}

} // namespace
} // namespace torvane
