/*
 * Plays whole races through taps on a simulated screen and compares what the race model holds with
 * what the panels show. The fixture first builds an account with money, league points, a level and
 * an equipped crew, then starts the game anew from it. A test enters a race, waits until the
 * driver controls answer and lets the world's clock run on, mostly at the fast pace. Crew messages
 * are collected by a listener that AwaitStart attaches, so that call has to come before a test
 * reads them. Where saved data matters, the test restarts the game and reads the values again.
 */
#include "app/tests/HomeFixture.h"
#include "core/config/DebugOptions.h"
#include "devtools/DebugPage.h"
#include "engine/base/EnumNames.h"
#include "engine/platform/Settings.h"
#include "engine/scene/view/ViewSettings.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rectangle.h"
#include "hq/rules/DepartmentSlots.h"
#include "player/progress/LevelMilestones.h"
#include "player/progress/LevelUpService.h"
#include "player/progress/MilestoneRewards.h"
#include "player/races/RaceMemory.h"
#include "race/hud/radio/RaceMessagesController.h"
#include "race/hud/slots/DriverNotices.h"
#include "race/hud/standings/RaceRankingPanel.h"
#include "race/hud/top/RaceOptionsMenu.h"
#include "race/view/cameras/GlobalCamera.h"
#include "race/view/cameras/RacingCamera.h"
#include "ui/common/Pictures.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {
namespace {

// Whole races in the player's hands, from home to the flag and through a restart, by taps.
class Races : public HomeTest {
protected:
    // Of the racing crew: at the pits, and at the weather.
    static constexpr std::array kCrew{3000, 3004};
    // Serves both as the XP to hand out and as the limit for claimed milestones, so the two cannot
    // drift apart.
    static constexpr int32_t kLevel = 20;

    // The order matters: BringOn asks for a save and lets three seconds pass, so the restart that
    // follows begins with the finished account.
    Races() : HomeTest({.isBeginner = true, .celebrates = false}) {
        BringOn();
        BeginAnew(true);
    }

    // He has a racing crew, and endurance races are open to him.
    static void BringOn() {
        UserService& player = Player();
        player.User.SetCurrency(Currency::Cash(100000));
        player.User.SetLeaguePoints(300);
        // XP is given as an amount, so the level is first converted into the XP at which it is
        // reached.
        System<LevelUpService>().AddXP(System<LevelUpService>().PlayerLevelToXP(kLevel));
        // Milestones up to and including the XP of level 20 are recorded as claimed, so no level
        // he has already passed still has a reward to collect.
        for (auto& level : System<LevelMilestones>().GetMilestones()) {
            if (level.pointsValue <= System<LevelUpService>().PlayerLevelToXP(kLevel)) RecordClaim(player, level);
        }
        player.SetBuildingLevel(BuildingType::RACING_CREW, 1);
        // With these marks set, the introductions of weather and rain tyres count as seen.
        System<Settings>().SetInt("WeatherIntroducedInRace", 1);
        System<Settings>().SetInt("RainTyresIntroducedInRace", 1);
        DepartmentSlots slots;
        slots.PutInOrder();
        for (const int id : kCrew) {
            player.GiveCard(id);
            const auto card = player.Inventory.GetItemById(id);
            const DepartmentSlot* slot = slots.FindSlotFor(*card, false);
            // A fatal gtest assertion contains a return, so it can stand in this void function but
            // not in the constructor that calls it. The card id is printed to tell which of the
            // crew found no slot.
            ASSERT_TRUE(slot && slots.Equip(*slot, card)) << id;
        }
        player.RequestSaveUser();
        World::Current().AdvanceFor(3);
    }
    // Ends at the tyre choice with the race not yet started, so a test can still pick tyres before
    // it presses StartRace.
    void EnterRace(const char* group) {
        Press("PlayButton", 30);
        Press(group);
        Press("Highest/Race");
        Press("SkipPractice", 90);
        Press("ChooseTyres", 60);
    }
    // Returns once the mode button of the first car can be pressed. Whatever asks for a tap before
    // that is tapped away, one after the other. The listener is attached last, so messages from
    // before his turn are not in m_radio.said.
    void AwaitStart() {
        while (!CanPress("Slot1/Mode3")) {
            WaitUntil([this] { return CanPress("Slot1/Mode3") || CanPress("Anywhere"); }, "his turn", 60);
            // TryPress and not Press: the wait also ends when the mode button comes free, and then
            // there may be nothing left to tap.
            TryPress("Anywhere");
        }
        System<EventService>().AddListener(m_radio, &Radio::HearNews);
        System<EventService>().AddListener(m_radio, &Radio::HearAsked);
    }
    static RaceModel& Model() { return System<RaceModel>(); }
    // Turns the player's slot, 0 or 1, into the index of that car in the whole field. The race's
    // tires, cars, gas and drivers are looked up by this index and not by the slot; at() throws
    // for a slot that does not exist.
    static int Car(int slot) { return Model().race.playerCars.at(static_cast<size_t>(slot)); }
    // Puts the finger down or lifts it, then waits until the model has followed. The finger stays
    // down between the two calls, so the fast pace lasts until the call with false.
    void HoldFastForward(bool isHeld) {
        const Vector2 button = world.FindObject("Tuto_AutoRace")->Get<Rectangle>()->ScreenRect().Center();
        isHeld ? world.input.Press(button) : world.input.Release(button);
        WaitUntil([&] { return Model().isFastForward == isHeld; }, "the race's pace");
    }
    void AwaitFlag() {
        HoldFastForward(true);
        // Polled until the results are filled. A message that opens on the way is closed at each
        // poll, so it cannot hold up the race.
        const auto isOver = [] {
            // He reads on at once.
            System<OnboardingGuide>().CloseMessage();
            return !Model().outcome.Results.empty();
        };
        WaitUntil(isOver, "the flag", 900);
        // Lifted wherever the pointer is. HoldFastForward(false) would look for the button of a
        // race that is already over.
        world.input.Release(world.input.PointerPosition());
    }

    // Keeps the conditions of both kinds of event in one list, in the order they came. Nothing is
    // removed by itself, so a test that waits for the same condition twice has to clear the list
    // in between.
    struct Radio : Tracked {
        void HearNews(const OnCrewNews& event) { said.push_back(event.condition); }
        void HearAsked(const OnCrewAsked& event) { said.push_back(event.condition); }
        std::vector<RaceMessageCondition> said;
    } m_radio;
};

// Drives both cars from fixed places through one boost and one tyre change each, then on to the
// rewards and a restart.
TEST_F(Races, ASprintFromTheMiddleOfTheGrid) {
    DebugOptions& options = DebugOptions::Current();
    options.raceId = 17;
    options.FixedPostion = true;
    // These places count from 1, the car indices of the model from 0: 9 and 4 here become Car(0)
    // == 8 and Car(1) == 3 below.
    options.FirstCarPosition = 9;
    options.SecondCarPosition = 4;
    EnterRace("Sprint");
    // Just the left car gets other tyres. The second one keeps its soft ones, on which the check
    // of Car(1) relies.
    Press("Left/Medium");
    Press("StartRace");
    EXPECT_EQ(Car(0), 8);
    EXPECT_EQ(Car(1), 3);
    const auto isRacing = [] {
        // The device is slow.
        System<ViewSettings>().quality = 0;
        return Model().phase == RacingState::RACE;
    };
    WaitUntil(isRacing, "the race", 60);
    AwaitStart();
    // The low quality shows here as a cap of 30 frames, and after the race in the BatteryEco
    // setting.
    EXPECT_EQ(world.clock.FrameCap(), 30);
    const Race& race = Model().race;
    EXPECT_EQ(race.tires[Car(0)].Type, TireType::Medium);
    EXPECT_EQ(race.tires[Car(1)].Type, TireType::Soft);
    Press("Slot1/Mode3");
    Press("Slot2/Mode1");
    Press("Tutorial_Boost");
    Press("Tutorial_Boost2");
    // Each car's pit stop is opened before its tyre is chosen. Both change kind: the first goes
    // from medium to soft, the second from soft to medium.
    for (const char* control : {"Tutorial_PitStop", "Tutorial_SoftTire", "Tutorial_PitStop2", "Tutorial_MediumTire2"}) {
        Press(control, 30);
    }
    HoldFastForward(true);
    // Both flags have to be set at the same poll, so the two stops must overlap. That is why they
    // are ordered right after each other.
    WaitUntil([&] { return race.cars[Car(0)].pitstop && race.cars[Car(1)].pitstop; }, "both in the pits", 200);
    HoldFastForward(false);
    WaitUntil([&] { return !race.cars[Car(0)].pitstop && !race.cars[Car(1)].pitstop; }, "new tyres", 100);
    EXPECT_THAT(m_radio.said, testing::Contains(RaceMessageCondition::LOSE_TIME_PIT));
    const CrewMessagePanel& radio = *world.Find<RaceMessagesController>()->panels[0];
    // The event is recorded when it is raised, while the panel may show it later, so the face is
    // waited for.
    WaitUntil([&] { return radio.crewFace->picture == PersonPicture(kCrew[0]); }, "a word of the pit crew", 60);
    AwaitFlag();

    const RaceOutcome& outcome = Model().outcome;
    ASSERT_EQ(outcome.Results.size(), 14u);
    // DriverPosition counts from 0: the winner has 0, the last of the 14 has 13.
    for (size_t place = 0; place < outcome.Results.size(); ++place) {
        EXPECT_EQ(outcome.Results[place].DriverPosition, static_cast<int>(place));
    }
    // One entry for each of the player's cars, matching the single boost and the single stop
    // ordered above.
    EXPECT_THAT(outcome.statistics.pitstopUsed, testing::ElementsAre(1, 1));
    EXPECT_THAT(outcome.statistics.pushToPassUsed, testing::ElementsAre(1, 1));
    Press("GoToRewards", 200);
    Press("Rewards/Next", 60);
    AwaitHome();
    EXPECT_EQ(System<Settings>().GetInt("BatteryEco"), 1) << "the device goes on sparing its battery";
    // Read before the restart and compared after it, so the total must have been saved and not
    // just held in memory.
    const int races = Player().Part<RaceMemory>().TotalRankedRaces;
    BeginAnew(true);
    EXPECT_EQ(Player().Part<RaceMemory>().TotalRankedRaces, races);
}

// One car changes to rain tyres and on to intermediates, while the other runs out of fuel and
// retires.
TEST_F(Races, AnEnduranceRaceThroughThreeWeathers) {
    DebugOptions::Current().raceId = 31;
    // Three entries, one for each stage of the race; the sequence is checked for that length
    // before the test waits for the rain and its end.
    DebugOptions::Current().weatherId = {0, 2, 3};
    EnterRace("Endurance");
    Press("StartRace");
    AwaitStart();
    Race& race = Model().race;
    ASSERT_EQ(race.weather.weatherSequence.size(), 3u);
    const int dry = Car(0);

    HoldFastForward(true);
    WaitUntil([&] { return race.weather.current == Weather::HeavyRain; }, "the rain", 900);
    HoldFastForward(false);
    // Some seconds at the normal pace leave the crew time to speak before the record is read.
    world.AdvanceFor(8);
    EXPECT_THAT(m_radio.said, testing::Contains(RaceMessageCondition::INT_WEATHER));
    Press("Tutorial_PitStop2", 60);
    Press("Slot2/Wet");
    HoldFastForward(true);
    WaitUntil([&] { return race.tires[Car(1)].Type == TireType::Wet; }, "rain tyres", 300);
    // A leak.
    race.gas[dry].currentCapacity = 0;
    // The test empties the tank and nothing more; that the car retires is left to the race itself.
    WaitUntil([&] { return race.cars[dry].retired; }, "the end of the fuel", 300);
    HoldFastForward(false);
    // With the first car out, the camera has to be on his other one.
    EXPECT_EQ(System<RacingCamera>().TargetIndex(), Car(1));
    const DriverSlot& slot = world.Find<DriversPanelController>()->Slot(0);
    EXPECT_EQ(slot.place->number->text, "RET");
    EXPECT_EQ(slot.nameText->text, race.drivers[dry].ShortName);
    // Rows count from 0, so this is the fourteenth, where the retired car has to stand.
    EXPECT_EQ((*world.Find<RaceRankingPanel>())[13].CarIndex, dry);

    // INT_WEATHER is in the list since the rain began. Without clearing, the check after the rain
    // would be met by the old message.
    m_radio.said.clear();
    HoldFastForward(true);
    WaitUntil([&] { return race.weather.current == Weather::AfterRain; }, "the end of the rain", 900);
    HoldFastForward(false);
    world.AdvanceFor(8);
    Press("Tutorial_PitStop2", 60);
    Press("Slot2/Intermediate");
    EXPECT_THAT(m_radio.said, testing::Contains(RaceMessageCondition::INT_WEATHER));
    AwaitFlag();
    // The retired car is classified last, so back() is the one to ask.
    EXPECT_TRUE(Model().outcome.Results.back().Retired);
    EXPECT_EQ(Model().outcome.statistics.outOfFuel, 1);
    Press("GoToRewards", 200);
    Press("Rewards/Next", 60);
    AwaitHome();
    BeginAnew(true);
}

// Switches options and uses the map in a first race, then restarts and looks for the same state in
// a second one.
TEST_F(Races, OptionsAndSeenMarksOutliveTheGame) {
    EnterRace("Sprint");
    Press("TyreChoice/Clock");
    AwaitStart();
    Press("Options");
    for (const char* option : {"RaceOptions/Sound", "RaceOptions/Music", "RaceOptions/BatteryEco"}) Press(option);
    PressBack();
    // Back must close the options and go no further: the question about quitting would mean that
    // it had also reached the race.
    EXPECT_EQ(Popup(), "") << "nobody wants to quit";
    Press("SlideStandings");
    world.AdvanceFor(1);
    // Obstacle tells what keeps a control from being pressed and is empty when nothing does.
    // Standings that have slid away must not take taps.
    EXPECT_NE(Obstacle("m_raceRankingParent"), "");
    Press("SlideStandings");
    Press("m_raceRankingParent");
    Press("m_minimapButton");
    EXPECT_TRUE(System<GlobalCamera>().IsOpen());
    Press("ShowGaps");
    Press("ShowTyres");
    std::vector<Rect> tyres;
    for (const SceneObject* sign : world.FindObject("Details")->Children()) {
        // Signs that are not active have a rectangle too, so they are left out before the places
        // are compared.
        if (sign->IsActive()) tyres.push_back(sign->Get<Rectangle>()->ScreenRect());
    }
    EXPECT_FALSE(tyres.empty());
    for (size_t i = 1; i < tyres.size(); ++i) {
        // Neighbours are compared in the order of the children. Signs that merely touch pass: a
        // shared strip 5 wide and 0 high has the area 0.
        const Rect shared = Intersection(tyres[i - 1], tyres[i]);
        EXPECT_EQ(shared.width * shared.height, 0) << "each of them can be read";
    }
    Press("Followed");
    EXPECT_FALSE(System<GlobalCamera>().IsOpen());
    HoldFastForward(true);
    HoldFastForward(false);
    // Leaves time for the settings to be kept before the game is started again.
    world.AdvanceFor(2);
    BeginAnew(true);
    const Settings& settings = System<Settings>();
    EXPECT_EQ(settings.GetInt("BatteryEco"), 1);
    EXPECT_EQ(settings.GetInt("FirstTime_NextClicked"), 1);
    EXPECT_EQ(settings.GetInt("FirstTime_MiniMapClicked"), 1);
    EnterRace("Sprint");
    Press("StartRace");
    AwaitStart();
    Press("Options");
    const RaceOptionsMenu& options = *world.Find<RaceOptionsMenu>();
    // Each option was tapped once in the first race, which left sound and music off and battery
    // eco on.
    EXPECT_FALSE(options.soundToggle->isOn);
    EXPECT_FALSE(options.musicToggle->isOn);
    EXPECT_TRUE(options.batteryEcoToggle->isOn);
}

// Steps of the race and pictures of it come at different times.
TEST_F(Races, ThePictureMovesWithoutAJerk) {
    EnterRace("Sprint");
    Press("StartRace");
    AwaitStart();
    const SceneObject& camera = System<RacingCamera>().Object();
    Pose before = camera.WorldPose();
    Vector3 lastStep;
    Vector3 lastTurn;
    // One minute in pictures of a sixtieth of a second: 3600 of them.
    for (int picture = 0; picture < 60 * 60; ++picture) {
        world.Advance(1.0 / 60);
        const Pose now = camera.WorldPose();
        const Vector3 step = now.position - before.position;
        // How far the tip of the viewing direction has moved. For small turns the length of this
        // difference is close to the angle in radians.
        const Vector3 turn = now.rotation * Vector3{0, 0, 1} - before.rotation * Vector3{0, 0, 1};
        // Judging starts with picture 2, which is measured against picture 1. Picture 0 has no
        // step before it, and its own step is not used as a measure either.
        if (picture > 1) {
            // The limit is on the change between two steps and not on the speed: 1.0 followed by
            // 1.05 passes, 1.0 followed by 1.2 fails.
            ASSERT_LT(Length(step - lastStep), 0.1f) << picture;
            ASSERT_LT(Length(turn - lastTurn), 0.003f) << picture;
        }
        before = now;
        lastStep = step;
        lastTurn = turn;
    }
}

// Staff raise all that the race's screen can say.
TEST_F(Races, EachMessageAndNotificationIsShown) {
    // He hears about the tyres now.
    System<Settings>().SetInt("TyreSelectIntroducedInRace", 0);
    // With the introduction set back, something lies over the tyre choice, and the loop below taps
    // it away until the race can be started.
    EnterRace("Sprint");
    while (!CanPress("StartRace")) Press("Anywhere");
    Press("StartRace");
    AwaitStart();
    // Presses one command of the debug page by its name. The page is closed before the frame runs,
    // so the race gets to act with nothing above it.
    const auto raise = [&](const std::string& name) {
        DebugPage::Open();
        Press(name);
        world.Find<DebugPage>()->Close();
        world.Advance(kFrame);
    };
    const CrewMessagePanel& radio = *world.Find<RaceMessagesController>()->panels[0];
    // Begins at 1, so the value 0 is not raised, and includes INT_FUEL. A condition added behind
    // INT_FUEL would not be covered.
    for (int number = 1; number <= static_cast<int>(RaceMessageCondition::INT_FUEL); ++number) {
        const auto message = static_cast<RaceMessageCondition>(number);
        raise(std::string(EnumName(message)));
        EXPECT_THAT(m_radio.said, testing::Contains(message));
        if (IsTriggeredByPlayer(message)) EXPECT_TRUE(radio.Object().IsActive()) << EnumName(message);
    }
    for (const auto& [question, gauge] :
         {std::pair("Force INT_ENGINE", "Tutorial_Reliability"), {"Force INT_TIRE", "Tutorial_TireGauge"}}) {
        raise(question);
        // These questions stop the race until the player taps the gauge they are about.
        EXPECT_TRUE(Model().IsPaused()) << question;
        Press(gauge);
        EXPECT_FALSE(Model().IsPaused()) << question;
    }
    raise("Force INT_FUEL");
    EXPECT_FALSE(Model().IsPaused()) << "a sprint has no fuel to ask about";
    raise("SendDriverMessage 1");
    EXPECT_TRUE(world.Find<DriverNotices>()->messageParents[1]->IsActive());
}

} // namespace
} // namespace torvane
