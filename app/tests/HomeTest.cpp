/*
 * Plays the home through its buttons and checks tabs, arrivals, popups, balances, celebrations,
 * settings and the staff's page. A test changes the player through the services, lets the world's
 * time run and compares what the screen shows with the record. The two may differ for a while,
 * since gains fly to their balance first or wait until the home is free to show them. Many steps
 * therefore depend on the moment at which they look, and an added or removed wait can change what
 * a test proves.
 */
#include "app/tests/HomeFixture.h"
#include "app/tests/WithoutShop.h"
#include "cards/items/DatabaseService.h"
#include "core/boot/IdleManager.h"
#include "core/config/DebugOptions.h"
#include "core/events/EventService.h"
#include "core/locale/LocalizationHelpers.h"
#include "core/scenes/ChangeScene.h"
#include "core/scenes/FaderManager.h"
#include "devtools/DebugPage.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Texts.h"
#include "engine/platform/Settings.h"
#include "engine/scene/TextResource.h"
#include "engine/ui/Toggle.h"
#include "garage/rules/GarageManager.h"
#include "garage/rules/InstantPurchase.h"
#include "hq/rules/CreationService.h"
#include "player/cards/GarageMemory.h"
#include "player/money/EconomyService.h"
#include "player/progress/LeagueMilestones.h"
#include "player/progress/LevelMilestones.h"
#include "player/social/FriendMemory.h"
#include "player/time/TimedEvent.h"
#include "race/entry/screens/RaceChoicePanel.h"
#include "shop/rules/ShopCatalogue.h"
#include "ui/common/BalanceText.h"
#include "ui/common/HomeStage.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/home/HomeEvents.h"
#include "ui/common/home/TopPanelController.h"
#include "ui/common/popups/BootPopupManager.h"
#include "ui/common/popups/PopupController.h"
#include "ui/shell/QueueSystemResources.h"

#include <regex>
#include <typeindex>

namespace torvane {
namespace {

// Which events have come.
class Ear : public Tracked {
public:
    // The fold adds one listener for each type in the list, each with its own Hear. A type given
    // twice would be heard twice.
    template <class... Events>
    void ListenTo() {
        (System<EventService>().AddListener(*this, &Ear::Hear<Events>), ...);
    }
    // Empties the record as it hands it out, so each call tells just what has come since the one
    // before.
    std::vector<std::type_index> TakeAll() { return std::exchange(m_heard, {}); }

private:
    template <class Event>
    void Hear(const Event&) {
        // Keeps the type and drops the content, in the order of arrival. A type_index can be
        // stored and compared in a vector, which a type_info can't.
        m_heard.emplace_back(typeid(Event));
    }

    std::vector<std::type_index> m_heard;
};

class Home : public HomeTest {
protected:
    // Splits at the first slash: "Cash/Text" is the child Text of the object Cash. The slash is
    // required, for without one npos + 1 wraps to 0 and the whole path would be taken for both
    // parts. The result refers to the label's own text, so it lives no longer than the label.
    const std::string& Text(std::string_view path) const {
        const size_t slash = path.find('/');
        return Named(path.substr(0, slash)).Child(path.substr(slash + 1))->Get<Label>()->text;
    }
    // To a race and back, with what it has brought.
    void Race(const std::function<void()>& win) {
        // The gains are made in another scene, where the home can't show them. They are left for
        // the arrival that GoHome brings.
        world.scenes.Load("MainView_Extend", LoadMode::Single);
        world.AdvanceFor(0.5);
        win();
        System<ChangeScene>().GoHome(false);
        WaitUntil([] { return !System<ChangeScene>().IsLoading(); }, "the home");
    }

    // Bound after the base classes are built, so the systems are already there.
    Settings& settings = System<Settings>();
};

TEST_F(Home, TheFirstBlueprintsLeadToTheCarShop) {
    System<PopupController>().Open("GRUnlockPopup");
    world.AdvanceFor(0.5);
    Press("Confirm");
    // One press has to do both: lead to the other tab and close the popup.
    EXPECT_TRUE(Named("BottomPanel").Child("Workshop")->Get<BottomPanelButton>()->IsOn());
    EXPECT_EQ(Popup(), "");
}

TEST_F(Home, TabsShowTheirPanelAndTellTheScene) {
    Ear ear;
    ear.ListenTo<OnBuildingTapped, OnCarTapped, OnHQScenesLoaded, OnShopLoaded, OnLeaderboardsLoaded>();
    // Workshop and HQ share a panel tag, so only the main view and the event tell them apart. HQ
    // stands last, which leaves the player away from the Facilities for the checks after the loop.
    for (const auto& [tab, panel, hasMainView, event] :
         std::vector<std::tuple<const char*, PanelTag, bool, std::type_index>>{
             {"Facilities", PanelTag::FACILITIES, true, typeid(OnBuildingTapped)},
             {"Workshop", PanelTag::HQ, false, typeid(OnCarTapped)},
             {"Shop", PanelTag::SHOP, false, typeid(OnShopLoaded)},
             {"HQ", PanelTag::HQ, true, typeid(OnHQScenesLoaded)}}) {
        // Marks the tab as having news, so that the 0 found after the loop must come from the
        // visit.
        settings.SetInt(std::string("ShouldHighlight") + tab, 1);
        Press(tab);
        // The match is exact: a second event, or that of another tab, fails as well.
        EXPECT_THAT(ear.TakeAll(), testing::ElementsAre(event)) << tab;
        world.AdvanceFor(1);
        EXPECT_EQ(System<MainMenuController>().OpenedPanel(), panel) << tab;
        EXPECT_EQ(System<TopPanelController>().MainViewShown(), hasMainView) << tab;
        EXPECT_TRUE(Named("BottomPanel").Child(tab)->Get<BottomPanelButton>()->IsOn()) << tab;
    }
    EXPECT_EQ(settings.GetInt("ShouldHighlightFacilities"), 0) << "its news was seen";
    // Another tab is open now, so a finished building is news and turns the mark from 0 to 1.
    EventService::Raise(OnBuildingFinished{BuildingType::MARKETING});
    EXPECT_EQ(settings.GetInt("ShouldHighlightFacilities"), 1);

    Press("Facilities");
    // This time he is on the tab itself, and the mark is set all the same.
    EventService::Raise(OnTimedEventDone{TimedEvent::kResearch});
    EXPECT_EQ(settings.GetInt("ShouldHighlightFacilities"), 1) << "he may leave without its result";
    EventService::Raise(UpdateBuildingBillboards{});
    EXPECT_EQ(settings.GetInt("ShouldHighlightFacilities"), 0) << "there is none any more";
    EventService::Raise(OnDailyIncomeWaiting{});
    EXPECT_EQ(settings.GetInt("ShouldHighlightFacilities"), 1) << "he may leave without the day's income";
}

// The steps don't merely add tabs: HQ_FINAL_POPUP closes the Facilities again, which
// HQ_ENTER_GARAGE had open.
TEST_F(Home, TheTutorialOpensTheTabsOneByOne) {
    for (const auto& [state, open] : std::vector<std::pair<TutorialState, std::vector<std::string>>>{
             {TutorialState::CLOSE_WELCOME_PACK, {}},
             {TutorialState::HQ_UPGRADE_CARD, {"Facilities"}},
             {TutorialState::FIRST_CAR_CHOICE, {"Facilities", "Workshop"}},
             {TutorialState::HQ_ENTER_GARAGE, {"HQ", "Facilities", "Workshop"}},
             {TutorialState::HQ_FINAL_POPUP, {"HQ", "Workshop"}},
             {TutorialState::DONE, {"Shop", "HQ", "Facilities", "Workshop", "Leaderboard"}}}) {
        Player().SetTutorialStep(state);
        // The panel gets one frame to follow the new step.
        world.Advance(kFrame);
        std::vector<std::string> pressable;
        // Collects the names in the order of the panel's children, so the lists above must keep
        // that order and not the one in which the tabs open.
        for (const SceneObject* tab : Named("BottomPanel").Children()) {
            if (tab->Get<Button>()->isInteractable) pressable.push_back(tab->Name());
        }
        EXPECT_EQ(pressable, open) << EnumName(state);
    }
}

TEST_F(Home, AnArrivalOpensWhatHasWaitedAndAlwaysBringsTheBarsBack) {
    Ear ear;
    ear.ListenTo<OnArrivalPopupsEnd>();
    System<PopupController>().AddPopupToQueue("QuitGameConfirmationPopup");
    // Nearly opaque is enough, as the fade needn't be caught in the one frame at full alpha.
    const auto isDark = [] { return System<FaderManager>().fader->color.a > 0.9f; };
    Press("HQ");
    WaitUntil(isDark, "the dark");
    WaitUntil([] { return !Popup().empty(); }, "the popup");
    EXPECT_TRUE(System<BottomPanelController>().Object().IsActive());
    // The arrival isn't over while its popup is open. Closing it raises the event once.
    EXPECT_THAT(ear.TakeAll(), testing::IsEmpty());
    Press("Stay");
    EXPECT_THAT(ear.TakeAll(), testing::SizeIs(1));

    Press("HQ");
    WaitUntil(isDark, "the dark");
    // Leaves in the middle of the dark, before that arrival could end. The next home must still
    // have bars that can be pressed.
    world.scenes.Load("MainView_Extend", LoadMode::Single);
    world.AdvanceFor(1);
    System<ChangeScene>().GoHome(false);
    world.AdvanceFor(1);
    Press("Facilities");
}

TEST_F(Home, AnOfferComesThereAndNotOverAnotherTab) {
    using enum PopupPriority;
    // Gives the livery popup something to offer: 80 less a fifth is 64.
    System<ItemLevelingService>().LiveryPrices = LiveryPrices(
        {._liveryPricesByCategory = {80, 120, 180, 260, 360}, ._liveryDiscounts = {{100502, {80, 0.2f, 64, ""}}}});
    BootPopupManager& boot = System<BootPopupManager>();
    // In the first round both popups have the same priority and the offer is added first, in the
    // second their priorities differ. The news must win both times, so neither rank nor order
    // decides, but the tab.
    for (const auto& [offer, priority, newsPriority] :
         {std::tuple("CarLiveryDiscountPopup", P1, P1), std::tuple("DoubleXpDayPopup", P2, Tail)}) {
        Press("Shop");
        boot.AddPopupToBoot(offer, priority);
        boot.AddPopupToBoot("GRUnlockPopup", newsPriority);
        boot.OpenBootPopups();
        WaitUntil([] { return !Popup().empty(); }, "a popup");
        EXPECT_EQ(Popup(), "GRUnlockPopup") << "no offer";
        System<PopupController>().ClosePopup();
        // A second without a popup shows that the offer is held back and not just late.
        world.AdvanceFor(1);
        EXPECT_EQ(Popup(), "");
        Press("HQ");
        // The offer was kept and not dropped: going to the HQ brings it without adding it again.
        WaitUntil([&] { return Popup() == offer; }, offer);
        System<PopupController>().ClosePopup();
    }
}

// Their calendar comes when that home is gone.
TEST_F(Home, TheDaysDiscountsWaitForHimThoughTheConnectionWasLostWhenHeCame) {
    DebugOptions::Current().BonusDays = 2;
    System<ChangeScene>().GoHome(false);
    WaitUntil([] { return !System<ChangeScene>().IsLoading(); }, "the home");
    // The connection goes after the arrival and returns when he has already left, so this home
    // can't bring the discount. The next one has to.
    Faults().isOffline = true;
    world.AdvanceFor(1);
    world.scenes.Load("MainView_Extend", LoadMode::Single);
    world.Advance(kFrame);
    Faults().isOffline = false;
    world.AdvanceFor(2);
    ComeHome();
    WaitUntil([] { return Popup() == "CashDiscountPopup"; }, "the discount");
}

// The shop still has the offers of the day before when he comes.
TEST_F(Home, TheDaysDiscountsAreOfferedThoughTheGameIsOpenOverMidnight) {
    world.AdvanceFor(2);
    // Set before the day changes, so that the first press meets the old offers while the new ones
    // are on their way.
    Faults().delay = 1;
    DebugOptions::Current().BonusDays = 2;
    Press("HQ");
    WaitUntil([] { return System<ShopCatalogue>().HasTodaysOffers(); }, "the day's offers");
    world.AdvanceFor(2);
    // The offers are there by now, and this second arrival is the one that shows the discount.
    Press("HQ");
    WaitUntil([] { return Popup() == "CashDiscountPopup"; }, "the discount");
}

TEST_F(Home, AGainInFlightEndsWithWhatTheRecordHas) {
    auto& economy = System<EconomyService>();
    economy.AddCash(Currency::Cash(1003));
    world.AdvanceFor(0.4);
    EXPECT_EQ(Text("Cash/Text"), "250,000") << "the record has it, but it still flies";
    // Paid while the gain is in flight. The display must end at 250,000 + 1,003 - 500 = 250,503
    // and not at the sum that was known at take-off.
    EXPECT_TRUE(economy.Pay(Currency::Cash(500)));
    world.AdvanceFor(3);
    EXPECT_EQ(Text("Cash/Text"), "250,503");
    // With false the balance is up to date after a tenth of a second, without a flight.
    economy.AddCash(Currency::Credits(10), false);
    world.AdvanceFor(0.1);
    EXPECT_EQ(Text("Credits/Text"), "1,210");
    // The hold needs a name to last until the end of the test. While the stage is taken the gain
    // stays unseen: the record has 251,503, the display still 250,503.
    const StageHold celebration = System<HomeStage>().Take();
    economy.AddCash(Currency::Cash(1000));
    world.AdvanceFor(3);
    EXPECT_EQ(Text("Cash/Text"), "250,503");
}

TEST_F(Home, AGainAboveAScreenTakesItsSumAlong) {
    Press("QuestsButton");
    world.AdvanceFor(1);
    System<PopupController>().ClosePopup();
    System<EconomyService>().AddCash(Currency::Cash(5000));
    const Label& sum = *world.Find<QueueSystemResources>()->sums.front();
    WaitUntil([&] { return sum.IsActive(); }, "the sum");
    // The flying sum has no thousands separator, unlike the balances.
    EXPECT_EQ(sum.text, "+ 5000");
    const Canvas& balances = *Named("OnAllTabs").Get<Canvas>();
    // Looks at every frame of the flight, as the balances have to stay raised for as long as the
    // sum is seen. Soon afterwards they are back at 0.
    while (sum.IsActive()) {
        EXPECT_GT(balances.order, 0);
        world.Advance(kFrame);
    }
    world.AdvanceFor(0.1);
    EXPECT_EQ(balances.order, 0);
}

TEST_F(Home, AGainWaitsWhileThePlayerChoosesARace) {
    // Keeps the welcome popup from coming over the choice of a race.
    settings.SetInt("WelcomePopupShown", 1);
    Press("PlayButton");
    System<EconomyService>().AddCash(Currency::Cash(5000));
    world.AdvanceFor(3);
    // The race screen's own balance shows the record at once, while the top panel keeps the old
    // sum until he is back.
    EXPECT_EQ(world.Find<BalanceText>()->Object().Get<Label>()->text, "255,000");
    EXPECT_EQ(Named("OnAllTabs").Get<Canvas>()->order, 0) << "it would cover the league and the season's end";
    const Label& shown = *world.Find<TopPanelController>()->cash;
    EXPECT_EQ(shown.text, "250,000");
    PressBack();
    WaitUntil([&] { return shown.text == "255,000"; }, "the cash");
}

TEST_F(Home, SumsDoNotLieOverTheChoiceOfARace) {
    for (const EResourcesType type : {EResourcesType::Cups, EResourcesType::Soft}) {
        // Qualified, because the fixture has a Place of its own that would hide the one for
        // resource types.
        const Label& sum = *world.Find<QueueSystemResources>()->sums[torvane::Place(type)];
        type == EResourcesType::Cups ? System<LeagueUpService>().AddLeaguePoints(5)
                                     : System<EconomyService>().AddCash(Currency::Cash(5000));
        WaitUntil([&] { return sum.IsActive(); }, "the sum");
        Press("PlayButton");
        // A single frame must be enough for the screen to hide a sum that is already flying.
        world.Advance(kFrame);
        EXPECT_TRUE(HomeStage::IsScreenOpen());
        EXPECT_FALSE(sum.IsActive());
        PressBack();
    }
}

TEST_F(Home, WhatARaceHasBroughtIsSeenOnceThenThePopupsCome) {
    // Taken before the race, as the gauge has to start from the old value.
    const int32_t xp = Player().User.XP;
    Race([&] {
        System<EconomyService>().AddCash(Currency::Cash(20000));
        System<LevelUpService>().AddXP(4000);
        System<LeagueUpService>().AddLeaguePoints(30);
        System<PopupController>().AddPopupToQueue("QuitGameConfirmationPopup");
    });
    // Listens from the arrival on. The two events expected below are those of the gauges for level
    // and league.
    Ear ear;
    ear.ListenTo<OnGaugeFilled>();
    EXPECT_EQ(Text("Cash/Text"), "250,000");
    WaitUntil([&] { return Text("Cash/Text") == "270,000"; }, "the cash");
    // The gains come one after the other: when the cash is complete, the level's gauge hasn't
    // moved yet.
    EXPECT_EQ(The<HQGauge>("Level").Value(), xp);
    WaitUntil([&] { return The<HQGauge>("Level").Value() == xp + 4000; }, "the experience", 3);
    // The league doesn't wait for the level: its gauge is already full at this point.
    EXPECT_EQ(The<HQGauge>("League").Value(), Player().User.LeaguePoints());
    Press("LevelUp/Anywhere", 3);
    // The queued popup has to wait for the celebration of the new level, which ends with the tap
    // before.
    WaitUntil([] { return !Popup().empty(); }, "the popup", 1);
    EXPECT_THAT(ear.TakeAll(), testing::SizeIs(2));
    Press("Stay");
    // A second return without a gain must not play the first one again.
    Race([] {});
    EXPECT_EQ(Text("Cash/Text"), "270,000");
    EXPECT_EQ(The<HQGauge>("Level").Value(), xp + 4000);
}

TEST_F(Home, WhatThePlayerReachesIsCelebratedAndLeadsToItsTrack) {
    // 600 points lead past 500, where the table of the race button's test has its first division.
    Race([&] { System<LeagueUpService>().AddLeaguePoints(600); });
    Await("Go");
    EXPECT_NE(Obstacle("Facilities"), "");
    Press("Go", 3);
    EXPECT_TRUE(world.FindObject("LeagueTrack"));
    EXPECT_FALSE(world.FindObject("OptionsButton")) << "nothing leads away";
    const auto hasPopup = [] { return !Popup().empty(); };
    WaitUntil(hasPopup, "the popup", 1);
    std::vector<std::string> popups;
    // The name is noted before the loop's step closes the popup, so the list holds the order in
    // which they came.
    for (; hasPopup(); System<PopupController>().ClosePopup()) {
        popups.push_back(Popup());
    }
    EXPECT_THAT(popups, testing::ElementsAre("RateUsPopup", "NewTrackPopup"));
    Press("LeagueTrack/Close");

    auto& levels = System<LevelUpService>();
    // Adds exactly what is missing: if the level ends at 1000 XP and he has 400, he gets 600. That
    // reaches the next level without a surplus.
    levels.AddXP(levels.PlayerLevelToXP(Player().User.Level) - Player().User.XP);
    Press("LevelUp/Anywhere");
    EXPECT_FALSE(System<HomeStage>().IsTaken());
    EXPECT_TRUE(world.FindObject("LevelTrack"));
    EXPECT_NE(Obstacle("LevelTrack/Close"), "") << "his reward comes first";
}

TEST_F(Home, ADivisionIsCelebratedOnceNothingHidesIt) {
    Race([] { System<LeagueUpService>().AddLeaguePoints(600); });
    // A full-size image on a canvas of order 9 lies above the home and is marked with CoversHome,
    // as a screen that hides it would be.
    const Template screen(
        "Test.xml", "<Canvas name='Screen' order='9'><Image name='All' anchors='fill'><CoversHome/></Image></Canvas>");
    SceneObject& above = Copy(screen);
    // Time enough for the celebration to begin if the screen above didn't hold it back.
    world.AdvanceFor(5);
    EXPECT_NE(Obstacle("Go"), "");
    // Nothing else changes, so it must be the cover's end that lets the celebration come.
    Destroy(above);
    Await("Go");
}

TEST_F(Home, AJobCostsOnceWhatItCosts) {
    Player().Buildings = BuildingLevels(std::vector<int32_t>{0, 1});
    // One credit is too little for the job but not nothing, so the popup has to subtract it.
    Player().User.SetCurrency(Currency::Credits(1));
    Press("Facilities");
    auto& creation = System<CreationService>();
    creation.CreateBuilding(BuildingType::DRIVER);
    System<TimedJobs>().PriceOneHourFastTrack = 3000;
    // Asks anew at each call, since the price depends on the time that is left. The construction
    // must still exist, so this can't be called after the job is done.
    const auto price = [&] {
        return System<TimedJobs>().GetFastTrackPrice(creation.FindConstruction(BuildingType::DRIVER)->EndTime).Value;
    };
    Press("DRIVER");
    Press("FastTracking/Credits");
    world.AdvanceFor(0.5);
    EXPECT_EQ(Popup(), "NotEnoughCurrency");
    // What he lacks is the price less his one credit: at a price of 2,400 the text starts with
    // 2,399.
    EXPECT_THAT(Text("Words/Amount"),
                testing::StartsWith(LocalizationHelpers::GetNumberFormated(int64_t{price() - 1})));
    System<PopupController>().ClosePopup();
    EXPECT_EQ(Credits(), 1);
    EXPECT_TRUE(creation.FindConstruction(BuildingType::DRIVER));

    Player().User.SetCurrency(Currency::Credits(5000));
    Press("DRIVER");
    world.AdvanceFor(0.5);
    // Read before the press, so it is the most that the job may cost.
    const int32_t cost = price();
    // The place is noted while the button is there. The second tap goes to the same spot, even if
    // the first has already removed it.
    const Vector2 button = Place("Credits").Center();
    Press("FastTracking/Credits");
    Tap(button);
    EXPECT_LT(Credits(), 5000);
    // Together the two bounds allow a single payment: something was paid, but no more than the
    // price seen before.
    EXPECT_GE(Credits(), 5000 - cost) << "it has become cheaper meanwhile";
    EXPECT_FALSE(creation.FindConstruction(BuildingType::DRIVER));
}

TEST_F(Home, TheRaceButtonTellsHowFarTheNextDivisionIs) {
    settings.SetInt("WelcomePopupShown", 1);
    // Reaching a limit counts: at 499 the goal is 500, at 500 it is already 680. At 3900 no
    // division is left, so the number stands alone.
    for (const auto& [points, shown] : std::vector<std::pair<int32_t, const char*>>{
             {499, "499/500"}, {500, "500/680"}, {1220, "1,220/1,400"}, {2399, "2,399/2,400"}, {3900, "3,900"}}) {
        Player().User.SetLeaguePoints(points);
        The<Button>("PlayButton").Click();
        world.Advance(kFrame);
        System<UserInterface>().Draw();
        // Drops markup and spaces, so that "<b>499</b> / 500" compares as "499/500".
        const std::string text =
            std::regex_replace(world.Find<RaceChoicePanel>()->pointsText->text, std::regex("<[^>]*>| "), "");
        EXPECT_EQ(text, shown);
        // Closed in each round, so that the next click opens the panel afresh with the new points.
        world.Find<RaceChoicePanel>()->CloseAll();
    }
}

TEST_F(Home, SettingsAreKeptAndShownAgain) {
    Press("OptionsButton");
    for (const char* control : {"Sound", "BatteryEco", "Notifications", "BuddyRequest"}) Press(control);
    // The default of 1 matters: a missing key would read as on and fail, so the 0 must have been
    // written.
    EXPECT_EQ(settings.GetInt("SoundOn", 1), 0);
    EXPECT_EQ(settings.GetInt("BatteryEco"), 1);
    EXPECT_EQ(world.clock.FrameCap(), 30);
    // Stored the other way round: switching notifications off writes a 1 for blocking them.
    EXPECT_EQ(settings.GetInt("BlockNotification"), 1);
    EXPECT_TRUE(Player().Part<FriendMemory>().BlockFriendRequest);
    // The back key may close one thing at a time. If it reached the home as well, the question
    // about quitting would be open now.
    PressBack();
    EXPECT_EQ(Popup(), "") << "the key was the settings'";
    Press("OptionsButton");
    EXPECT_FALSE(The<Toggle>("Sound").isOn);
    EXPECT_TRUE(The<Toggle>("Music").isOn);
    Press("Restore");
    Press("ConfirmRestore");
    EXPECT_THAT(Named("TopBox").Child("Message")->Get<Label>()->text, testing::HasSubstr("player ID"));
    // The button counts down before it can be used. Each round reads the number and then lets one
    // second pass, so 4 must be followed by 3.
    for (const char* seconds : {"4", "3"}) {
        EXPECT_EQ(Named("TopBox").Child("MessageButton")->Child("Text")->Get<Label>()->text, seconds);
        world.AdvanceFor(1);
    }
    Press("CloseRestore");
    Press("Close");
    EXPECT_EQ(Obstacle("Facilities"), "");
}

TEST_F(Home, AnotherLanguageIsSpokenOnceItIsSaved) {
    auto& texts = System<Texts>();
    // Just one French text exists. It is enough to tell which language has been loaded.
    texts.SetReader([](const std::string& language) -> std::map<std::string, std::string> {
        return {{"settings", language == "fr" ? R"({"Settings.Title": "RÉGLAGES"})" : "{}"}};
    });
    System<Resources>().Put("Texts/fr/generic", std::make_shared<const TextResource>());
    int restarts = 0;
    System<IdleManager>().resetting.Add(System<IdleManager>(), [&] { ++restarts; });
    Press("OptionsButton");
    Press("Language");
    Press("fr");
    // Choosing marks the language but doesn't change it yet. That comes when the list is closed.
    EXPECT_EQ(texts.Language(), "en");
    // Holds back the save, so that the time between the new texts and the restart can be looked
    // at.
    SaveHold exchange = Player().PreventSaves();
    Press("CloseLanguages");
    world.AdvanceFor(1);
    EXPECT_EQ(texts.Get("Settings.Title"), "RÉGLAGES");
    EXPECT_EQ(restarts, 0);
    // Letting go allows the save, and the restart has to follow from it.
    exchange.reset();
    WaitUntil([&] { return restarts > 0; }, "the restart", 30);
}

TEST_F(Home, StaffReachWhatNoTabLeadsTo) {
    // Clicks the control directly after a frame in which the page can build itself, then closes
    // the page so that it doesn't lie over what was chosen.
    const auto choose = [this](const char* control) {
        DebugPage::Open();
        world.Advance(kFrame);
        Named(control).Get<Button>()->Click();
        world.Find<DebugPage>()->Close();
    };
    const int32_t cash = Cash();
    const size_t cards = Player().Inventory.Items.size();
    choose("Welcome pack");
    WaitUntil([] { return System<HomeStage>().IsTaken(); }, "the pack");
    EXPECT_EQ(Player().Inventory.Items.size(), cards) << "it is only shown";
    // Chosen without closing the pack first: the race must start from there, too. It costs no
    // cash, as the last check tells.
    choose("Random endurance race");
    WaitUntil([this] { return world.FindObject("VersusScreen"); }, "the race");
    EXPECT_EQ(System<RaceTicket>().mode, RaceMode::RankedEndurance);
    EXPECT_EQ(Cash(), cash);
}

TEST_F(Home, StaffBuyWhatACarLacks) {
    DebugOptions::Current().IsCarPurchaseCheatEnabled = true;
    GarageManager& garage = System<GarageManager>();
    const ItemList all = System<DatabaseService>().GetAllItems();
    // Takes the first car whose blueprints are still being gathered. The database must hold at
    // least one, as the result is used right away.
    const auto car = *std::ranges::find_if(all, [&](const auto& card) {
        return card->ItemType() == InventoryItem::CAR &&
               garage.GetCarUnlockStatus(*card) == CarUnlockStatus::GATHERING_BLUEPRINTS;
    });
    garage.CarToShow = car->Id();
    // He gets exactly the price, so the 0 at the end proves that the full price was taken, once.
    Player().User.SetCurrency(InstantPurchasePrice(*car));
    Press("Workshop");
    Press("BuyNow");
    Press("CarInstantPurchase/Confirm");
    EXPECT_TRUE(garage.IsPurchased(car->Id()));
    EXPECT_EQ(Credits(), 0);
}

// Whatever a player does, a tap still leads on afterwards.
TEST_F(Home, HasNoDeadEnd) {
    PopupController& popups = System<PopupController>();
    auto& economy = System<EconomyService>();
    for (int32_t seed = 1; seed <= 8; ++seed) {
        // Seed 2 gains 2000 cash and 20 credits, pays 1400 cash and gets 1800 XP, so each round
        // starts with other gains still to be shown.
        economy.AddCash(Currency::Cash(seed * 1000));
        economy.AddCash(Currency::Credits(seed * 10));
        (void)economy.Pay(Currency::Cash(seed * 700));
        System<LevelUpService>().AddXP(seed * 900);
        popups.AddPopupToQueue("NobodyMadeThis");
        popups.AddPopupToQueue("RateUsPopup");
        Press("HQ");
        world.AdvanceFor(2);
        CloseRaces();
        PlayAtRandom(seed, 30);
        // The level track can't be left before all is collected.
        for (auto& level : System<LevelMilestones>().GetMilestones()) {
            // Claims every level that his XP has reached, the one he has just met included.
            if (!level.isClaimed && level.pointsValue <= Player().User.XP) RecordClaim(Player(), level);
        }
        // Nor the workshop before a joker has found its car.
        Player().Part<GarageMemory>().JokersPerCarCategory.clear();
        // Wherever he is now, he comes home again.
        Race([] {});
        world.AdvanceFor(3);
        while (!popups.OpenedPanel().empty()) popups.ClosePopup();
        OpenPacks();
        // Out of whatever he has entered, and past what begins just now.
        for (int i = 0; i < 10 && (System<HomeStage>().IsTaken() || !CanPress("Facilities")); ++i) {
            PressBack();
            world.AdvanceFor(2);
        }
        Press("Facilities");
        world.AdvanceFor(3);
        EXPECT_EQ(System<MainMenuController>().OpenedPanel(), PanelTag::FACILITIES) << seed;
        EXPECT_FALSE(System<HomeStage>().IsTaken()) << seed;
        // After all flights and pauses the display must agree with the record, however the random
        // play went.
        EXPECT_EQ(Text("Cash/Text"), LocalizationHelpers::GetNumberFormated(int64_t{Cash()})) << seed;
    }
}

} // namespace
} // namespace torvane
