/*
 * Plays a new player's first steps, from the terms through the first race and the lessons to a
 * named team and the first buildings. NewPlayer does the tapping: FollowTo plays on until a
 * tutorial step is reached, and callbacks added to its looking event can interfere at each step.
 * The program is closed, destroyed and started again within a test, while the folder with its
 * files decides what the next start remembers. LeaveFirstRace is the shortcut past the driving,
 * and TakeLessons, GetOutTo and Race carry the game on from home. The tests check that nobody gets
 * stuck, that progress is kept once the lessons are done, and that it begins anew before that.
 */
#include "app/preview/NewPlayer.h"
#include "app/tests/DeviceFixture.h"
#include "app/tests/WithoutShop.h"
#include "backend/local/LocalBackend.h"
#include "cards/screens/PackOpeningPanel.h"
#include "core/boot/IdleManager.h"
#include "core/config/DebugOptions.h"
#include "core/events/EventService.h"
#include "core/scenes/ChangeScene.h"
#include "core/scenes/Transition.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Log.h"
#include "engine/device/DeviceInfo.h"
#include "engine/device/RemoteConfiguration.h"
#include "engine/platform/Settings.h"
#include "engine/ui/TextInput.h"
#include "garage/rules/GarageManager.h"
#include "hq/rules/DepartmentSlots.h"
#include "hq/screens/building/BuildingUIController.h"
#include "onboarding/rules/PostTutorialManager.h"
#include "player/cards/GarageMemory.h"
#include "player/progress/LevelUpService.h"
#include "progression/rules/MilestoneClaims.h"
#include "race/model/RaceModel.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {
namespace {

using enum TutorialState;

// A new player on a device that keeps its files.
class FirstSteps : public DeviceTest, protected Tracked {
protected:
    // Fetched on each call, since tests replace the running program.
    UserService& Player() { return System<UserService>(); }

    // Without driving it.
    void LeaveFirstRace() {
        Press("Accept");
        world.AdvanceFor(0.1);
        Player().User.SetCurrency(Currency::Cash(206000));
        Player().SetTutorialStep(FIRSTRACE_END);
        // Whatever subscribed during the first race must not react to this jump, so all listeners
        // go before the scene changes.
        System<EventService>().RemoveAll();
        System<ChangeScene>().GoHome(true);
    }
    void Press(const std::string& control) { taps.Press(control, 30); }
    void NameTeam(const std::string& name) {
        Press("SignInPopup/Decline");
        Press("TeamNamePopup/Input");
        // The field is opened by a tap, but the text is set directly. Confirming it restarts the
        // program, so the helper waits for the Boot scene and then gets past the prize wheel
        // before a test goes on.
        world.FindObject("Input")->Get<TextInput>()->SetText(name);
        Press("TeamNamePopup/Confirm");
        taps.WaitUntil([&] { return world.scenes.IsLoaded("Boot"); }, "the restart", 60);
        // From now on each day begins at the prize wheel.
        taps.Press("WheelScreen/Quit", 60);
        taps.WaitUntil([&] { return !world.scenes.IsLoaded("WheelScene"); }, "the home");
    }
    // The first two levels bring a building each.
    void TakeLessons(const std::function<void(int32_t xp)>& earn) {
        // Each entry holds the step at which construction begins, the step that ends the lesson,
        // and the XP that unlocks it.
        for (const auto& [construction, end, xp] : {std::tuple(HQ_FINISH_DRIVER_CONSTRUCTION, DONE_DRIVER, 200),
                                                    std::tuple(HQ_FINISH_MARKETING, DONE_MARKETING, 300)}) {
            // The argument is a total and not a gain: the second call asks for 300 in all, not for
            // 300 more.
            earn(xp);
            taps.FollowTo(construction);
            // Building takes its time, and the lesson goes on only when it is finished.
            world.AdvanceFor(1900, 0.2);
            taps.FollowTo(end);
        }
    }
    // From wherever chance has led him, unless the lesson goes on there.
    void GetOutTo(const char* control) {
        // Remembered so that a change can be noticed. When the lesson moves on, the method returns
        // without having pressed the control.
        const TutorialState lesson = Player().User.TutoState;
        // Stops as soon as the control can be pressed or only needs scrolling to. After 60 rounds
        // it gives up, and the press below then reports what is in the way.
        for (int i = 0; i < 60 && !taps.CanPress(control) && !taps.Obstacle(control).ends_with("scrolled to it"); ++i) {
            // Two rounds read on and the third goes back, so neither a dialogue nor an open panel
            // can hold him for long.
            i % 3 == 2 ? taps.PressBack() : taps.ReadOn();
            world.AdvanceFor(1);
            if (Player().User.TutoState != lesson) return;
        }
        Press(control);
    }
    // The race waits for him.
    void FollowTip() {
        for (const char* control : {"Tutorial_MediumTire", "Tutorial_MediumTire2", "Tutorial_PitStop",
                                    "Tutorial_PitStop2", "Slot1/Mode1", "Slot2/Mode1"}) {
            // Just one control is pressed per call. If the tip has more steps, the race is still
            // paused and the next frame brings the next one.
            if (taps.CanPress(control)) return taps.Press(control);
        }
        // None of the known controls is free, so a tap in the middle has to dismiss the tip.
        taps.Tap(world.screen.Size() / 2);
    }
    // From home and back, and he lets his drivers push.
    void Race() {
        // An offer may wait for him.
        GetOutTo("HQ");
        for (const char* control : {"PlayButton", "Highest/Race", "SkipPractice", "ChooseTyres", "StartRace"}) {
            taps.Reach(control);
        }
        for (const char* control : {"Slot1/Mode4", "Slot2/Mode4"}) taps.Reach(control);
        // A race that doesn't end within 900 seconds fails here instead of running forever.
        const double end = world.clock.Time() + 900;
        while (System<RaceModel>().phase == RacingState::RACE) {
            ASSERT_LT(world.clock.Time(), end);
            // Advanced frame by frame, so that a pause is seen at once and answered before it can
            // hold up the race.
            world.Advance(NewPlayer::kFrame);
            if (System<RaceModel>().IsPaused()) FollowTip();
        }
        for (const char* control : {"TeamTab", "StrategyTab", "GoToRewards", "Rewards/Next"}) taps.Reach(control);
        taps.WaitUntil([this] { return world.scenes.IsLoaded("HQ"); }, "the home", 60);
        world.AdvanceFor(3);
        // The curtain tells a story, until he has read it.
        taps.TryPress("Return");
        world.AdvanceFor(3);
    }

    // More failures than could be used up. As the count is still the same at HQ_FINAL_POPUP, no
    // request can have been made.
    static constexpr int kOutOfReach = 1000;
    NewPlayer taps;
};

TEST_F(FirstSteps, LeadFromTheTermsToATeamThatIsKept) {
    Faults().failures = kOutOfReach;
    taps.looking.Add(*this, [this](TutorialState step) {
        if (step == COLLECT_WELCOME_PACK) EXPECT_THAT(taps.Obstacle("CupsPanel"), testing::Not("")) << "it has rewards";
    });
    taps.FollowTo(HQ_FINAL_POPUP);
    EXPECT_EQ(Faults().failures, kOutOfReach) << "nobody has asked the backend";
    Faults() = {};
    taps.FollowTo(DONE);
    // Cash and car are read before the team gets its name, to be compared after the restart that
    // this brings.
    const int32_t cash = Player().User.GetCurrency(Currency::Type::Cash);
    EXPECT_GT(cash, 150000);
    const int32_t car = Player().Inventory.GetEquippedCar()->Id();
    EXPECT_FALSE(System<GarageManager>().CarToShow) << "the workshop opens with all cars";
    NameTeam("Rust & Glory");

    // Fetched only now, because NameTeam has restarted the program.
    const User& user = Player().User;
    EXPECT_EQ(user.username, "Rust & Glory");
    EXPECT_EQ(user.GetCurrency(Currency::Type::Cash), cash);
    EXPECT_EQ(Player().Inventory.GetEquippedCar()->Id(), car);
    EXPECT_EQ(Player().Inventory.GetItemById(2100)->Level, 2);
    EXPECT_EQ(Player().Inventory.GetEquipedItemsByType(InventoryItem::DRIVER, Subcategory::DRIVER).size(), 2u);

    int races = 0;
    // The counter runs on through both lessons. If the first one's races already brought 300 XP,
    // the second call drives none.
    TakeLessons([&](int32_t xp) {
        for (; Player().User.XP < xp; ++races) Race();
    });
    EXPECT_LE(races, 5) << "even if he loses them";
    // Two victories are enough for the lessons, but not for all tips.
    if (races < 3) Race();
    using enum PostTutorialManager::PostTutoStep;
    // Each tip must have been shown at least once, and none may be left open.
    for (const auto tip : {ZOOM, SECOND_DRIVER, TIRE}) {
        EXPECT_GE(PostTutorialManager::GetState(tip), PostTutorialManager::PostTutoState::SEEN_ONCE) << EnumName(tip);
        EXPECT_FALSE(PostTutorialManager::IsOpen(tip));
    }

    // Set directly, without lesson or construction, to have a new building that he hasn't visited.
    Player().SetBuildingLevel(BuildingType::RACING_CREW, 1);
    GetOutTo("HQ");
    EXPECT_FALSE(world.FindObject("Bubble"));
    Press("Facilities");
    world.AdvanceFor(1);
    EXPECT_TRUE(world.FindObject("Bubble")) << "the new crew is pointed at";
    GetOutTo("HQ");
    world.AdvanceFor(0.1);
    EXPECT_FALSE(world.FindObject("Bubble"));

    // Nobody has come who could read the sky, and the way out is free all the same.
    Press("Facilities");
    Press("RACING_CREW");
    taps.WaitUntil([this] { return world.FindObject("GuideMessage(Clone)") != nullptr; }, "the introduction");
    while (world.FindObject("GuideMessage(Clone)")) taps.ReadOn();
    EXPECT_EQ(taps.Obstacle("CancelButton"), "");
    // The last place of the crew is tapped although no card is there for it. Going back once must
    // be enough to make the way out usable again.
    const DepartmentSlot& slot = *System<DepartmentSlots>().SlotsOf(BuildingType::PITLANE_CREW).back();
    const auto& screen = *world.Find<BuildingUIController>();
    taps.Tap(screen.FindSlot(slot)->Object().Get<Rectangle>()->ScreenRect().Center());
    world.AdvanceFor(1);
    taps.PressBack();
    Press("CancelButton");
}

TEST_F(FirstSteps, AreDoneByOneWhoDoesntListenToo) {
    for (int32_t seed = 1; seed <= 5; ++seed) {
        Start();
        LeaveFirstRace();
        // The number given to each round is its own: seed 2 in round 7 plays with 207, and since
        // the rounds stay below 100 no two seeds share one. A failure can be repeated with the
        // seed in its message.
        for (int i = 0; i < 100 && !Player().User.IsMainTutorialDone(); ++i) taps.PlayAtRandom(100 * seed + i, 10);
        EXPECT_TRUE(Player().User.IsMainTutorialDone()) << EnumName(Player().User.TutoState) << " " << seed;
        // He ends the game, and begins anew.
        program.reset();
        // The program goes before its folder, so that it can't write there any more. The next
        // start then finds no files and begins with a new player.
        std::filesystem::remove_all(folder);
    }
}

TEST_F(FirstSteps, LeadFromTheRaceToThePackBeforeTheHomeIsSeen) {
    LeaveFirstRace();
    taps.WaitUntil([this] { return world.Find<PackOpeningPanel>(); }, "the pack");
    // The pack has to come up while the curtain is still closed, or the home would flash up before
    // it.
    EXPECT_TRUE(world.Find<Transition>()->CurtainIsClosed());
}

// Whatever he does in a lesson of the buildings, he gets out of it.
TEST_F(FirstSteps, LockNobodyIn) {
    LeaveFirstRace();
    taps.FollowTo(DONE);
    world.AdvanceFor(2);
    System<PopupController>().ClosePopup();
    // Added only after the main lessons, so he strays just in those of the buildings.
    taps.looking.Add(*this, [this](TutorialState step) {
        CloseRaces();
        // No lesson.
        if (step == DONE_DRIVER) return;
        // He puts the marketer's card away again.
        if (step == HQ_EQUIP_MARKETER) taps.PressBack();
        // The step is part of the number, so each lesson gets its own random play and repeats it
        // on the next run.
        taps.PlayAtRandom(200 + static_cast<int32_t>(step), 20);
        const bool isEntering = step == HQ_ENTER_DRIVER || step == HQ_ENTER_MARKETING;
        // The way out is tried only where the lesson asks him to enter a building, and only if
        // straying hasn't already moved it on.
        if (!isEntering || Player().User.TutoState != step) return;
        // Jokers would keep him at the cars.
        Player().Part<GarageMemory>().JokersPerCarCategory.clear();
        GetOutTo("BottomPanel/Facilities");
    });
    TakeLessons([this](int32_t xp) {
        // What he has done in between may have led him to the track.
        if (world.FindObject("LevelTrack")) {
            // A reward that waits at level 2 is collected first. Otherwise the track is simply
            // closed.
            GetOutTo(System<MilestoneClaims>().CanClaim("Level 2") ? "Level 2/Collect" : "LevelTrack/Close");
        }
        // Races begin at home.
        GetOutTo("BottomPanel/HQ");
        // Only the difference is added: someone with 120 XP gets 80 to reach 200.
        System<LevelUpService>().AddXP(xp - Player().User.XP);
        // His level is celebrated before he strays again.
        world.AdvanceFor(5);
    });
}

TEST_F(FirstSteps, BeginAnewUntilTheTeamIsKept) {
    constexpr std::chrono::minutes kAway{3};
    for (const TutorialState step : {WELCOME_PACK, WELCOME_PACK_SPONSOR, HQ_PRESENTATION, HQ_EQUIP_CARPART_SWAP,
                                     HQ_UPGRADE_CARD, FIRST_CAR_CHOICE, FIRST_CAR_OBTAINED}) {
        // Seven steps, each left in two ways: by ending the program, and by three minutes in the
        // background.
        for (const bool endsGame : {false, true}) {
            // Starts with a press on Accept, so each round relies on the one before having led
            // back to the terms.
            LeaveFirstRace();
            taps.FollowTo(step);
            if (endsGame) {
                program->Close();
                Start();
            } else {
                world.SetFocus(false);
                world.clock.SetUtcNow(world.clock.UtcNow() + kAway);
                world.SetFocus(true);
                world.AdvanceFor(5);
            }
            EXPECT_FALSE(world.scenes.IsLoaded("HQ")) << EnumName(step);
            // The car goes too: even after FIRST_CAR_OBTAINED nothing bought may remain.
            EXPECT_TRUE(Player().Part<GarageMemory>().PurchasedCars.empty()) << EnumName(step);
        }
    }
    LeaveFirstRace();
    taps.FollowTo(DONE);
    const int32_t cash = Player().User.GetCurrency(Currency::Type::Cash);
    // Waits for the popup without answering it, so the program closes with the lessons done but
    // the team unnamed.
    taps.Await("SignInPopup/Decline", 30);
    program->Close();
    Start();
    // The sign-in has to be offered again after the restart, since this begins by declining it.
    NameTeam("Late Brakers");
    program->Close();
    Start();
    EXPECT_EQ(Player().User.username, "Late Brakers");
    EXPECT_EQ(Player().User.GetCurrency(Currency::Type::Cash), cash);
}

TEST_F(FirstSteps, BeginAnewWithoutANetworkToo) {
    const auto beginAnew = [this] {
        program->Close();
        Start();
        // Faults belong to the program that is running, so they are set after Start. The restart
        // that follows then boots without a network from its beginning.
        Faults().isOffline = true;
        System<VendorServices>().isReachable = false;
        System<IdleManager>().RestartApp();
        world.AdvanceFor(3);
        // That the terms can be accepted again shows that he got through the start offline.
        Press("Accept");
    };
    System<DeviceInfo>().memoryMegabytes = 1024;
    // The memory was changed while the program was already running, and the restart lets it begin
    // with the new value.
    System<IdleManager>().RestartApp();
    taps.FollowTo(FIRSTRACE_PROMPT_PUSH);
    EXPECT_EQ(System<Settings>().GetInt("BatteryEco"), 1) << "each race turns it on, on a slow device";
    beginAnew();

    Start();
    LeaveFirstRace();
    taps.FollowTo(HQ_EQUIP_CARPART_SWAP);
    EXPECT_TRUE(System<Settings>().HasKey("IntroShown"));
    beginAnew();
}

// From the first race and from the middle of the lessons.
TEST_F(FirstSteps, AreSkippedForStaffWithAllThatTheyGive) {
    const auto skip = [this] {
        DebugOptions::Current().SkipTutorial = true;
        // The flag only asks for the skip. The game carries it out by itself and clears the flag,
        // which is checked below.
        taps.WaitUntil([this] { return Player().User.TutoState == DONE; }, "the end", 30);
        world.AdvanceFor(1);
    };
    for (const TutorialState step : {FIRSTRACE_PROMPT_PUSH, HQ_ENTER_FACTORY}) {
        Start();
        if (step > FIRSTRACE_END) LeaveFirstRace();
        // Relies on the order of the steps. One in the first race is set directly, while a later
        // one is reached by playing from home.
        step > FIRSTRACE_END ? taps.FollowTo(step) : Player().SetTutorialStep(step);
        skip();
        EXPECT_FALSE(DebugOptions::Current().SkipTutorial);
        // Both starting points must end with the same cash, car and cards, however much had been
        // earned before.
        EXPECT_EQ(Player().User.GetCurrency(Currency::Type::Cash), 206000);
        EXPECT_EQ(Player().Inventory.GetEquippedCar()->Id(), 1016);
        EXPECT_EQ(Player().Inventory.GetItemById(2100)->Count(), 2);
        EXPECT_EQ(System<PopupController>().OpenedPanel(), "SignInPopup");
        program.reset();
        std::filesystem::remove_all(folder);
    }

    // He has left them before.
    Start();
    // Here the lessons were broken off by closing the program. The new start shows the terms
    // again, and the skip must work from there and still lead to a team that can be named.
    LeaveFirstRace();
    taps.FollowTo(HQ_ENTER_FACTORY);
    program->Close();
    Start();
    Press("Accept");
    skip();
    NameTeam("Late Brakers");
    EXPECT_EQ(Player().User.username, "Late Brakers");
}

} // namespace
} // namespace torvane
