/*
 * Runs the whole program without a window and checks where its start leads: to the first race, to
 * the home, to an alert or back to the beginning. A test first prepares settings, remote
 * configuration, device or backend faults, then lets time pass and looks at the loaded scenes and
 * the systems. The order matters, because the start meets these values on its way; what is changed
 * later takes a restart or another try to show.
 */
#include "analytics/AnalyticsService.h"
#include "app/Program.h"
#include "app/boot/FirstScene.h"
#include "app/boot/ProcessDeepLinksManager.h"
#include "app/preview/NewPlayer.h"
#include "backend/client/BackendContentService.h"
#include "backend/local/LocalBackend.h"
#include "core/boot/IdleManager.h"
#include "core/config/DebugOptions.h"
#include "core/events/EventService.h"
#include "core/scenes/ChangeScene.h"
#include "core/services/PlayerStatus.h"
#include "devtools/DebugScript.h"
#include "engine/base/Log.h"
#include "engine/device/Alerts.h"
#include "engine/device/DeviceInfo.h"
#include "engine/device/RemoteConfiguration.h"
#include "engine/device/SystemActions.h"
#include "engine/platform/Settings.h"
#include "engine/scene/view/ViewSettings.h"
#include "player/money/EconomyService.h"
#include "race/entry/rules/RaceEntry.h"
#include "race/model/RaceFlowEvents.h"
#include "race/model/RaceModel.h"
#include "ui/common/home/MainMenuController.h"
#include "ui/common/home/ShownResources.h"
#include "ui/common/popups/PopupController.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using testing::Contains;
using testing::HasSubstr;

// The whole program from its first frame, without a window.
class Boot : public testing::Test {
protected:
    World& world() { return program.world; }
    // Knows a race by this one scene, the circuit to which the first race leads.
    bool IsInRace() { return world().scenes.IsLoaded("Silverstone"); }

    // Stands before the program because members are built in order and destroyed in reverse: so it
    // also captures what is logged while the program is built and taken down.
    LogCapture log;
    Program program{{.size = {540, 1170}}};
};

// A region in the language's tag decides between pt-BR and pt-PT, ja has a flag without one, and
// fi-FI ends up with GB.
TEST(FirstFlag, IsThatOfTheDevicesLanguage) {
    for (const auto& [language, flag] :
         {std::pair("pt-BR", "BR"), std::pair("pt-PT", "PT"), std::pair("ja", "JP"), std::pair("fi-FI", "GB")}) {
        EXPECT_EQ(GetCountryCode(language), flag) << language;
    }
}

TEST_F(Boot, LeadsANewPlayerToHisFirstRace) {
    world().AdvanceFor(3);
    EXPECT_TRUE(IsInRace());
    const PlayerModel& player = System<PlayerModel>();
    EXPECT_THAT(player.Name, testing::MatchesRegex("Team[0-9]{5,6}"));
    EXPECT_EQ(player.SelectedCars, (std::array{1014, 1014}));
    EXPECT_EQ(player.SelectedDrivers, (std::array{4011, 4010}));
    EXPECT_EQ(System<RaceModel>().CircuitId, 17);
    EXPECT_EQ(System<RaceModel>().Participants.size(), 7);
    EXPECT_EQ(System<RaceModel>().Participants[0].LiveryItemID, 101404);
    EXPECT_FALSE(System<IdleManager>().IsRestartPrevented());
    // A reference to the client's own list, so the count after the press sees what has been
    // recorded since.
    const std::vector<AnalyticsClient::Event>& recorded = System<AnalyticsClient>().events;
    EXPECT_THAT(recorded, testing::IsEmpty()) << "he hasn't accepted the terms";
    ScriptedPlayer().Press("Accept");
    world().AdvanceFor(1);
    EXPECT_EQ(std::ranges::count(recorded, "session_start", &AnalyticsClient::Event::name), 1);
}

TEST_F(Boot, LoadsAKnownPlayerFromTheBackend) {
    System<Settings>().SetInt("IntroShown", 1);
    world().AdvanceFor(3);
    EXPECT_TRUE(IsInRace());
    EXPECT_EQ(System<PlayerStatus>().playerId, std::to_string(System<BackendClient>().PlayerId()));
    EXPECT_FALSE(System<BackendContentService>().OfflineMode);
}

TEST_F(Boot, AsksTheAccountWhereTheSettingsCantBeRead) {
    const LogCapture errors;
    // Replaced before the first frame, so that the start already meets settings at a path that
    // can't be read. The player's id then has to come from the backend.
    world().Provide<Settings>(std::make_shared<Settings>("/missing/settings"));
    world().AdvanceFor(3);
    EXPECT_FALSE(System<BackendContentService>().OfflineMode);
    EXPECT_EQ(System<PlayerStatus>().playerId, std::to_string(System<BackendClient>().PlayerId()));
}

TEST_F(Boot, LeadsWhoeverHasRacedHome) {
    System<Settings>().SetInt("IntroShown", 1);
    NewPlayer().SkipLessons();
    System<UserService>().FirstTimeLoadExecuted = true;
    // Saved before the restart, after which the start has to lead home instead of into the first
    // race.
    System<UserService>().RequestSaveUser();
    world().AdvanceFor(3);
    System<IdleManager>().RestartApp();
    ScriptedPlayer script;
    // Waits for the start before the home; otherwise a home loaded before the restart could pass
    // for the new one.
    script.WaitUntil([&] { return world().scenes.IsLoaded("Boot"); }, "The start");
    script.WaitUntil([&] { return world().scenes.IsLoaded("MainView_Extend"); }, "The home");
    world().AdvanceFor(1);
    for (const char* name : {"HQ", "MainView_Garage", "Garage_HQ"}) EXPECT_TRUE(world().scenes.IsLoaded(name)) << name;
    EXPECT_FALSE(world().scenes.IsLoaded("Boot"));
    EXPECT_THAT(log.Texts(Log::Level::Error), testing::IsEmpty());
}

TEST_F(Boot, BeginsAfreshAfterMinutesAwayWithAllMoneyThere) {
    NewPlayer script;
    script.SkipLessons();
    world().AdvanceFor(2);
    const int32_t before = System<UserService>().User.GetCurrency(Currency::Type::Cash);
    System<EconomyService>().AddCash(Currency::Cash(5000));
    // Left open so that the check below can tell whether the new beginning closes it.
    System<PopupController>().Open("RateUsPopup");
    world().AdvanceFor(0.3);
    world().SetFocus(false);
    // The clock jumps while no frame passes, as on a device that was put away. Three minutes are
    // more than the two after which RestartsFromWhereverItIs expects a new beginning.
    world().clock.SetUtcNow(world().clock.UtcNow() + std::chrono::minutes{3});
    world().SetFocus(true);
    world().AdvanceFor(0.5);
    // Half a second after his return the old home must be gone and the new one not yet there.
    EXPECT_FALSE(FindSystem<MainMenuController>());
    EXPECT_EQ(System<PopupController>().OpenedPanel(), "");
    script.WaitUntil([] { return FindSystem<MainMenuController>() && !System<ChangeScene>().IsLoading(); }, "The home",
                     60);
    world().AdvanceFor(3);
    EXPECT_EQ(System<UserService>().User.GetCurrency(Currency::Type::Cash), before + 5000);
    script.Press("Facilities");
    // The account and the figure on the screen are checked apart, since one can be right while the
    // other lags behind. With 1000 before, both must say 6000.
    EXPECT_EQ(System<ShownResources>().amounts[0], before + 5000);
    EXPECT_THAT(log.Texts(Log::Level::Error), testing::IsEmpty());
}

TEST_F(Boot, LeadsStaffToPracticeAndBack) {
    NewPlayer script;
    script.SkipLessons();
    world().AdvanceFor(1);
    DebugOptions::Current().onPractice();
    script.Press("RunPractice", 30);
    // The same call as above, but now from within the practice, where it must not begin a change
    // of scene.
    DebugOptions::Current().onPractice();
    EXPECT_FALSE(System<ChangeScene>().IsLoading()) << "no race is left for it";
    script.Press("LeavePractice", 120);
    script.WaitUntil([&] { return world().scenes.IsLoaded("MainView_Extend"); }, "The home");
    EXPECT_THAT(log.Texts(Log::Level::Error), testing::IsEmpty());
}

TEST_F(Boot, TakesWhateverAPlayerDoes) {
    NewPlayer script;
    script.SkipLessons();
    script.PlayAtRandom(5, 120);
    // Random play can end in many places, so the log is the one thing that can be asked about.
    EXPECT_THAT(log.Texts(Log::Level::Error), testing::IsEmpty());
}

TEST_F(Boot, GoesOnAfterTheFifthFailedConfiguration) {
    // Without this key a fetched configuration counts as failed, and the start asks again.
    System<RemoteConfiguration>().available[""].erase("ForceUpdateActive");
    // Twice the three seconds of an undisturbed start, to leave room for the repeated tries.
    world().AdvanceFor(6);
    EXPECT_TRUE(IsInRace());
    // A count of 4 is the last below 5, so after this message no further try holds up the start.
    EXPECT_THAT(log.Texts(), Contains(HasSubstr("_configFetchCount (4) < 5")));
    EXPECT_EQ(System<AnalyticsService>().Environment, "LIVE");
}

TEST_F(Boot, StopsWhereTheGameMustBeUpdated) {
    System<RemoteConfiguration>().available[""]["ForceUpdateActive"] = true;
    world().AdvanceFor(5);
    // Answering the alert must not get rid of it: a second later one is still there.
    ScriptedPlayer().Press("AlertDisplay/First");
    world().AdvanceFor(1);
    EXPECT_TRUE(System<Alerts>().Current()) << "there is no way around the update";
    EXPECT_FALSE(IsInRace());
}

TEST_F(Boot, OffersAnotherTryWithoutConnection) {
    System<Settings>().SetInt("IntroShown", 1);
    System<LocalBackend>().faults.isOffline = true;
    world().AdvanceFor(6);
    EXPECT_FALSE(IsInRace());
    // The connection has to be back before the press, because the press begins the new try.
    System<LocalBackend>().faults.isOffline = false;
    ScriptedPlayer().Press("AlertDisplay/First");
    world().AdvanceFor(4);
    EXPECT_TRUE(IsInRace());
}

TEST_F(Boot, GoesOnWhereThePlayerLeavesForMinutesMeanwhile) {
    System<Settings>().SetInt("IntroShown", 1);
    System<LocalBackend>().faults.delay = 1;
    // He leaves after 1, 2, 3, 4 and then 5 seconds. With answers delayed by 1 this interrupts the
    // start at different stages, and the jumps of the clock add up to 15 minutes.
    for (int begun = 1; begun < 6; ++begun) {
        world().AdvanceFor(begun);
        world().SetFocus(false);
        world().clock.SetUtcNow(world().clock.UtcNow() + std::chrono::minutes{3});
        world().SetFocus(true);
    }
    // A minute without interruption, so that the last start can end in spite of the slow answers.
    world().AdvanceFor(60);
    EXPECT_TRUE(IsInRace());
    EXPECT_THAT(log.Texts(Log::Level::Error), testing::IsEmpty());
}

TEST_F(Boot, LeadsToAHomeThatTellsWhenItsConnectionIsGone) {
    NewPlayer script;
    script.SkipLessons();
    System<LocalBackend>().faults.isOffline = true;
    script.Press("BottomPanel/Leaderboard");
    script.Press("AlertDisplay/First");
    // The first press was made offline, so the alert has to come again. It is awaited before the
    // connection returns, or the second failure might not be seen.
    script.Await("AlertDisplay/First");
    System<LocalBackend>().faults.isOffline = false;
    script.Press("AlertDisplay/First");
    script.Reach("BottomPanel/HQ");
}

TEST_F(Boot, MovesToStagingOnce) {
    System<Settings>().SetInt("IntroShown", 1);
    // Stays set for the whole test: if each start obeyed it anew, the race would not be reached.
    System<RemoteConfiguration>().available[""]["ForceToStaging"] = true;
    world().AdvanceFor(8);
    EXPECT_TRUE(IsInRace());
    EXPECT_TRUE(System<Settings>().HasKey("pid"));
}

TEST_F(Boot, AcceptingTheTermsBeginsTheTutorial) {
    world().AdvanceFor(3);
    EXPECT_EQ(System<UserService>().User.TutoState, TutorialState::FIRSTRACE_WELCOME);
    ScriptedPlayer().Press("Accept");
    // Compared by order, so the tutorial may be at whichever step follows the welcome.
    EXPECT_GT(System<UserService>().User.TutoState, TutorialState::FIRSTRACE_WELCOME);
    EXPECT_EQ(System<Settings>().GetInt("ShouldScrollToDailyOffer"), 1);
    world().AdvanceFor(0.1);
    EXPECT_FALSE(world().scenes.IsLoaded("Boot"));
}

TEST_F(Boot, FitsTheDevice) {
    System<DeviceInfo>().memoryMegabytes = 1499;
    System<Settings>().SetInt("BatteryEco", 1);
    world().AdvanceFor(1);
    // Little memory and the saving of battery have to show in quality 0 and a cap of 30 frames.
    EXPECT_EQ(System<ViewSettings>().quality, 0);
    EXPECT_EQ(world().clock.FrameCap(), 30);
}

TEST_F(Boot, KeepsTheAddressThatOpenedIt) {
    System<DeviceInfo>().launchAddress = "torvane://friend/12";
    world().AdvanceFor(1);
    EXPECT_EQ(System<ProcessDeepLinksManager>().deeplinkURL, "torvane://friend/12");
    // Arrives while the program runs, by the callback and not by launchAddress. The restart must
    // keep this newer address instead of going back to the one from the launch.
    System<DeviceInfo>().addressOpened("torvane://shop");
    System<IdleManager>().RestartApp();
    world().AdvanceFor(1);
    EXPECT_EQ(System<ProcessDeepLinksManager>().deeplinkURL, "torvane://shop");
}

TEST_F(Boot, ShowsItsMakersTheirToolsAndNobodyElse) {
    System<Settings>().SetInt("OnboardingDone", 1);
    world().AdvanceFor(3);
    // Looked up once and used again after the restart, so the test also relies on this object
    // outliving it.
    const SceneObject& tools = *System<DebugScript>().Object().Children().front();
    EXPECT_FALSE(tools.IsActive());
    // The id is known only after a start, hence the restart that follows. Another number stands
    // before it, so the list must be taken apart: player 12 gives "7,12".
    System<RemoteConfiguration>().available[""]["StaffPlayers"] = "7," + System<PlayerStatus>().playerId;
    System<IdleManager>().RestartApp();
    world().AdvanceFor(3);
    EXPECT_TRUE(tools.IsActive());
    EXPECT_EQ(world().clock.FrameCap(), 600);
}

TEST_F(Boot, TheBackKeyAsksWhetherToQuitAtHomeAlone) {
    // Gives the start three seconds, presses the key and returns the open popup's name, which is
    // empty if there is none. The first call finds him in the race, the second at home.
    const auto pressBack = [&] {
        world().AdvanceFor(3);
        ScriptedPlayer().PressBack();
        return System<PopupController>().OpenedPanel();
    };
    EXPECT_EQ(pressBack(), "") << "in a race";
    NewPlayer().SkipLessons();
    EXPECT_EQ(pressBack(), "QuitGameConfirmationPopup");
}

TEST_F(Boot, RestartsFromWhereverItIs) {
    // The first restart interrupts the start after a tenth of a second. The later two leave a
    // race, since the turn before ended in one.
    for (const double seconds : {0.1, 0.6, 4.0}) {
        world().AdvanceFor(seconds);
        // Set in each turn to exactly the fee, so that entering the race can be paid.
        System<UserService>().User.SetCurrency(Currency::Cash(500));
        EXPECT_TRUE(EnterRace({.fee = Currency::Cash(500)}));
        System<IdleManager>().RestartApp();
        world().AdvanceFor(5);
        EXPECT_TRUE(IsInRace()) << "after " << seconds;
        EXPECT_EQ(world().clock.TimeScale(), 1);
        const int cash = System<EconomyService>().GetCurrency(Currency::Type::Cash);
        // Must find nothing to give back, as the restart has ended the race that was paid for. If
        // the fee were still remembered, the cash would be 500 higher than before.
        GiveEntryFeeBack();
        EXPECT_EQ(System<EconomyService>().GetCurrency(Currency::Type::Cash), cash) << "the next race hasn't cost it";
    }
    world().SetFocus(false);
    // Here the time away passes in frames of one second instead of by a jump of the clock, and
    // ends one second past two minutes.
    world().AdvanceFor(121, 1);
    world().SetFocus(true);
    world().AdvanceFor(0.1);
    EXPECT_FALSE(IsInRace()) << "after two minutes away";
    world().AdvanceFor(5);
    EXPECT_TRUE(IsInRace());
}

} // namespace
} // namespace torvane
