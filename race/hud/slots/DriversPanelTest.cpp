/*
 * Plays the race screen by taps on its named controls and checks the orders that reach the race,
 * the words of the crew and the hints of the guide. Start loads the screen and begins the race; a
 * guide or camera of a test's own goes into the world before it. Drive moves race and screen
 * together, while m_world.Advance leaves out m_model.Update, so values that a test writes into the
 * race stay put. The player's cars are 8 and 3, in slots 0 and 1.
 */
#include "core/services/PlayerStatus.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "engine/ui/ScriptedPlayer.h"
#include "player/races/RaceMemory.h"
#include "player/record/UserService.h"
#include "race/hud/radio/HudEvents.h"
#include "race/hud/slots/DriverNotices.h"
#include "race/hud/slots/DriversPanelController.h"
#include "race/model/RaceFixture.h"
#include "race/view/Minimap.h"
#include "race/view/cameras/GlobalCamera.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// The race screen above a race without a scene, played by taps.
class DriversPanel : public testing::Test, protected RaceFixture {
protected:
    DriversPanel() {
        m_world.screen.Resize({1126, 2436});
        Copy(Template("Bus", "<EventService name='Bus'/>"));
        EnterRace();
        // A slot is no car index.
        m_model.Participants[0].Positions = {8, 3};
        // Participants 4 and 1 get 0 and 1 in return, so that no place is held twice.
        m_model.Participants[4].Positions[0] = 0;
        m_model.Participants[1].Positions[1] = 1;
        System<EventService>().AddListener(m_radio, &Radio::HearAsked);
        System<EventService>().AddListener(m_radio, &Radio::HearNews);
    }

    void Start() {
        m_model.StartMultiRace();
        m_model.StartRace();
        m_model.phase = RacingState::RACE;
        Copy(*System<Resources>().Load<Template>("Prefabs/Race/RaceScreen"));
        // Raised only once the screen is there to hear them: OnTurnOffGridCam is what begins the
        // slots and shows the panel.
        EventService::Raise(OnRaceStarted{});
        EventService::Raise(OnTurnOffGridCam{});
        Drive(1);
    }
    void Drive(double seconds) {
        // The race moves first, then the screen draws it. Drive(0.02) is exactly one frame and
        // Drive(0.04) two.
        for (double time = 0; time < seconds; time += 0.02) {
            m_model.Update();
            m_world.Advance(0.02);
        }
    }
    void Tap(const std::string& name) {
        m_taps.Press(name);
        Drive(0.02);
    }
    const DriverSlot& Slot(int slot) const { return m_world.Find<DriversPanelController>()->Slot(slot); }
    const Race& TheRace() const { return m_model.race; }

    struct Radio : Tracked {
        void HearAsked(const OnCrewAsked& event) { said.push_back(event.condition); }
        void HearNews(const OnCrewNews& event) { said.push_back(event.condition); }
        std::vector<RaceMessageCondition> said;
    } m_radio;
    ScriptedPlayer m_taps;
    const LogCapture m_log;
};

TEST_F(DriversPanel, TurnsTapsIntoOrders) {
    Start();
    EXPECT_EQ(Slot(0).place->number->text, std::to_string(GetPositionByIndex(TheRace(), 8) + 1));
    // The three taps fall into three frames, and only the last pace counts. A name without a slot
    // before it reaches the first slot.
    for (const char* mode : {"Mode4", "Mode0", "Mode3"}) Tap(mode);
    Tap("Slot2/Mode1");
    Drive(2);
    EXPECT_EQ(TheRace().driveModes[8], DriverState::ONE);
    EXPECT_EQ(TheRace().driveModes[3], DriverState::MINUSONE);

    Tap("Tutorial_Boost");
    EXPECT_FALSE(m_taps.CanPress("Tutorial_Boost"));
    Drive(1.5);
    EXPECT_TRUE(TheRace().boosts[8].IsBoosting);
    // TWO comes with the boost, over the ONE that he chose.
    EXPECT_EQ(TheRace().driveModes[8], DriverState::TWO);
    while (TheRace().boosts[8].IsBoosting) Drive(0.1);
    Drive(2);
    EXPECT_EQ(TheRace().driveModes[8], DriverState::ONE) << "his own pace comes back";

    Tap("Tutorial_PitStop2");
    Tap("Tutorial_MediumTire2");
    Drive(1.5);
    EXPECT_TRUE(TheRace().orders[3].enterPitStop);
    EXPECT_EQ(TheRace().orders[3].tireChosen, TireType::Medium);
    // With a stop ordered the same button takes it back and opens no tyres.
    Tap("Tutorial_PitStop2");
    Drive(1.5);
    EXPECT_FALSE(TheRace().orders[3].enterPitStop);
    EXPECT_FALSE(TheRace().orders[8].enterPitStop);
    EXPECT_THAT(m_log.Texts(Log::Level::Error), IsEmpty());
}

TEST_F(DriversPanel, ATapBesideTheTyresClosesThemAndTheBackKeyToo) {
    Start();
    const TirePanel& panel = *Slot(0).tireChoicePanel;
    // First closed by a tap on the other slot, then by the key.
    for (const bool isTap : {true, false}) {
        Tap("Tutorial_PitStop");
        EXPECT_TRUE(panel.IsOpen());
        EXPECT_FALSE(panel.choices.back()->Object().IsActive()) << "rain tyres without a racing crew";
        isTap ? Tap("Slot2/Mode2") : m_world.input.PressKey(Key::Escape);
        m_world.Advance(0.02);
        EXPECT_FALSE(panel.IsOpen());
    }
    Drive(1.5);
    EXPECT_FALSE(TheRace().orders[8].enterPitStop);
}

TEST_F(DriversPanel, BothCarsStopAndTheSecondWaits) {
    Start();
    for (const char* slot : {"", "2"}) {
        Tap("Tutorial_PitStop" + std::string(slot));
        Tap("Tutorial_SoftTire" + std::string(slot));
    }
    while (!TheRace().cars[3].pitstop) Drive(0.1);
    EXPECT_FALSE(m_taps.CanPress("Tutorial_Boost2"));
    EXPECT_TRUE(m_taps.CanPress("Mode0"));
    // Runs until both cars have left the lane and car 8 has a lap behind it. The lap keeps the
    // loop going while car 8 is still on its way to the lane, when neither car may be in it.
    while (TheRace().cars[3].pitstop || TheRace().cars[8].pitstop || TheRace().progress[8].currentLapNb == 0)
        Drive(0.1);
    // One car had to wait for the other, and no boost was tapped before the lane, so both remarks
    // are due.
    EXPECT_THAT(m_radio.said, testing::Contains(RaceMessageCondition::LOSE_TIME_PIT));
    EXPECT_THAT(m_radio.said, testing::Contains(RaceMessageCondition::PTP_DONT_USE));
    EXPECT_TRUE(m_taps.CanPress("Tutorial_Boost2"));
    EXPECT_THAT(m_log.Texts(Log::Level::Error), IsEmpty());
}

TEST_F(DriversPanel, TyresLookWornInTheFirstRaceUntilTheyAreNew) {
    Start();
    System<PlayerStatus>().isLoaded = true;
    // This lesson isn't past FIRSTRACE_END, so the worn look still applies to tyres that were
    // never changed.
    System<UserService>().SetTutorialStep(TutorialState::FIRSTRACE_WAIT_AFTER_PITSTOP_2);
    for (const int slot : {0, 1}) {
        Drive(0.04);
        EXPECT_LE(Slot(slot).tireGauge->FillAmount(), 0.5f);
        // The lap given here replaces the -1 in equippedLap, and that alone brings the full gauge
        // back; the lesson stays as it is.
        m_model.race.tires[TheRace().playerCars[slot]].SelectTire(TheRace().rules, TireType::Medium, 1);
        Drive(0.04);
        EXPECT_GT(Slot(slot).tireGauge->FillAmount(), 0.9f);
    }
}

TEST_F(DriversPanel, AfterAStopTheGaugesCountUpFromWhatWasLeft) {
    Start();
    GaugeWithSeparators& gauge = *Slot(0).tireGauge;
    float& left = m_model.race.tires[8].tireDegradation;
    left = 0.6f;
    m_world.Advance(0.02);
    // Plays a stop by hand, as LockGauges and FillGauges would: lock at 0.6, renew the tyres under
    // the lock, then fill. Without m_model.Update the wear stays as set.
    gauge.LockValue(true);
    left = 1;
    m_world.Advance(0.02);
    gauge.StartFillAnim();
    std::vector<int> shown;
    for (int i = 0; i < 60; ++i) {
        m_world.Advance(0.02);
        shown.push_back(std::stoi(gauge.valueText->text));
    }
    EXPECT_EQ(shown.front(), 60);
    EXPECT_TRUE(std::ranges::is_sorted(shown)) << testing::PrintToString(shown);
    EXPECT_EQ(shown.back(), 100);
}

TEST_F(DriversPanel, ALostCarLeavesItsSlotToItsOwnDriver) {
    Start();
    m_model.race.reliability[8].carBroken = true;
    m_model.race.reliability[8].currentAmount = 0;
    // 2.5 seconds fall short of the 3 for which a broken car is looked at, and the next second
    // passes them. A driver's button that can be pressed belongs to a car that isn't followed.
    Drive(2.5);
    EXPECT_TRUE(m_taps.CanPress("Tutorial_SecondDriver"));
    Drive(1);
    EXPECT_FALSE(m_taps.CanPress("Tutorial_SecondDriver")) << "he looks at the other car now";
    EXPECT_FALSE(TheRace().cars[8].retired) << "it still rolls";
    while (!TheRace().cars[8].retired) Drive(0.5);
    Drive(0.1);
    EXPECT_TRUE(Slot(0).carFinished->Object().IsActive());
    EXPECT_FALSE(Slot(0).buttonsGroup->Object().IsActive());
    EXPECT_EQ(Slot(0).place->number->text, "RET");
    EXPECT_EQ(Slot(0).nameText->text, TheRace().drivers[8].ShortName);
}

TEST_F(DriversPanel, TheViewFromAboveStaysWhoeverIsFollowed) {
    // Has to be there before Start, because the controller looks for the GlobalCamera when the
    // slots begin.
    Copy(Template("Cameras", R"(
        <Object name="Cameras">
            <Camera name="Racing"><CameraBrain/><RacingCamera rig="Rig"/></Camera>
            <OrbitalCamera name="Rig"/>
            <GlobalCamera name="Above" overhead="Racing" racingCamera="Racing"/>
        </Object>)"));
    Start();
    GlobalCamera& above = System<GlobalCamera>();
    above.DoubleTapped(true);
    // Only the event is sent, and progress[8].finish isn't set here; with it FollowDriver would
    // refuse the way back to the first car below.
    EventService::Raise(OnRaceFinished{8});
    Drive(2.1);
    EXPECT_FALSE(m_taps.CanPress("Tutorial_SecondDriver")) << "he looks at the other car now";
    EXPECT_TRUE(above.IsOpen());
    Tap("Tutorial_FirstDriver");
    EXPECT_FALSE(m_taps.CanPress("Tutorial_FirstDriver"));
    EXPECT_TRUE(above.IsOpen());
}

TEST_F(DriversPanel, ASecondCarRightBehindIsSeenAtTheFlagToo) {
    Start();
    m_model.race.progress[8].finish = true;
    EventService::Raise(OnRaceFinished{8});
    // Well within the 2 seconds at the flag, so the delayed switch hasn't come and only
    // HearLastMeters can bring the second car into view.
    Drive(0.5);
    EXPECT_FALSE(Slot(1).followedMark->IsActive()) << "the first one is looked at for a moment";
    m_model.race.progress[3].lastMeters = true;
    EventService::Raise(OnLastMetersReached{3});
    EXPECT_TRUE(Slot(1).followedMark->IsActive());
}

TEST_F(DriversPanel, ACarIsSeenAtTheFlagAlsoWhenTheOtherHasJustBrokenDown) {
    Start();
    // The flag is set without OnCarBroken, so no delayed switch is waiting; the change below comes
    // from HearLastMeters alone.
    m_model.race.cars[8].broken = true;
    EXPECT_FALSE(Slot(1).followedMark->IsActive());
    m_model.race.progress[3].lastMeters = true;
    EventService::Raise(OnLastMetersReached{3});
    EXPECT_TRUE(Slot(1).followedMark->IsActive());
}

TEST_F(DriversPanel, EachLessonGoesOnWithItsTapAlone) {
    Start();
    UserService& user = System<UserService>();
    System<PlayerStatus>().isLoaded = true;
    constexpr std::array kControls{
        "Slot1/Mode0",        "Slot1/Mode1",           "Slot1/Mode2",         "Slot1/Mode3",
        "Slot1/Mode4",        "Slot2/Mode0",           "Slot2/Mode1",         "Slot2/Mode2",
        "Slot2/Mode3",        "Slot2/Mode4",           "Tutorial_PitStop",    "Tutorial_PitStop2",
        "Tutorial_TireGauge", "Tutorial_TireGauge2",   "Tutorial_MediumTire", "Tutorial_SoftTire",
        "Tutorial_SoftTire2", "Tutorial_SecondDriver", "Tutorial_Reliability"};
    using enum TutorialState;
    // The last one of those that each lesson waits for is tapped.
    for (const auto& [lesson, awaited] : std::vector<std::pair<TutorialState, std::vector<std::string>>>{
             {FIRSTRACE_PROMPT_PUSH, {"Slot1/Mode4", "Slot2/Mode3", "Slot2/Mode4", "Slot1/Mode3"}},
             {FIRSTRACE_PROMPT_BOOST_TO_PASS, {"Tutorial_Boost2"}},
             {FIRSTRACE_TIRE_GAUGE, {"Tutorial_TireGauge2", "Tutorial_TireGauge"}},
             {FIRSTRACE_PROMPT_PITSTOP, {"Tutorial_PitStop"}},
             {FIRSTRACE_PROMPT_TIRE_CHOICE, {"Tutorial_SoftTire"}},
             {FIRSTRACE_WAIT_AFTER_PITSTOP_2, {"Tutorial_SecondDriver"}},
             {FIRSTRACE_PITSTOP_2, {"Tutorial_PitStop2"}},
             {FIRSTRACE_PROMPT_TIRE_CHOICE_2, {"Tutorial_SoftTire2"}},
             {FIRSTRACE_PROMPT_ENGINE, {"Slot1/Mode1", "Slot2/Mode0", "Slot2/Mode1", "Slot1/Mode0"}}}) {
        user.SetTutorialStep(lesson);
        Drive(0.04);
        for (const std::string control : kControls) {
            // Taps what the lesson doesn't wait for, as far as it can be pressed; locked controls
            // are passed over. ASSERT stops at the first one that moves the lesson on.
            if (!Contains(awaited, control) && m_taps.CanPress(control)) Tap(control);
            ASSERT_EQ(user.User.TutoState, lesson) << control;
        }
        // The second tap, if the control still takes one, mustn't carry him past the next lesson:
        // from step n both rounds have to end at n + 1.
        for (int tap = 0; tap < 2; ++tap) {
            if (tap == 0 || m_taps.CanPress(awaited.back())) Tap(awaited.back());
            EXPECT_EQ(static_cast<int>(user.User.TutoState), static_cast<int>(lesson) + 1) << awaited.back();
        }
    }
    EXPECT_THAT(m_log.Texts(Log::Level::Error), IsEmpty());
}

TEST_F(DriversPanel, WarnsOfAnEngineUntilItFails) {
    Start();
    const SceneObject& mark = System<Minimap>().pastilles[0]->Object();
    const auto blinks = [&] {
        // Gathers the states seen in 30 frames, 0.6 seconds: two of them mean that the mark went
        // on and off, one that it stood still.
        std::set<bool> seen;
        for (int frame = 0; frame < 30; ++frame) {
            m_world.Advance(0.02);
            seen.insert(mark.IsActive());
        }
        return seen.size() == 2;
    };
    EXPECT_FALSE(blinks());
    m_model.race.reliability[8].currentAmount = 0.05f;
    EXPECT_TRUE(blinks());
    m_model.race.cars[8].broken = true;
    m_world.Advance(0.02);
    EXPECT_FALSE(blinks());
}

// Notes what it was asked to show.
class Guide : public OnboardingGuide {
public:
    // Notes one name at a time: a new Lift replaces the old one, and PutBack clears it whichever
    // control it gets.
    void Lift(SceneObject& control, const Light&) override { lifted = control.Name(); }
    void PutBack(SceneObject&) override { lifted.clear(); }
    void CloseOverlay() override { lifted.clear(); }
    bool IsLifting() const override { return !lifted.empty(); }
    bool ShowMessage(std::string_view name, std::string, std::function<void()> whenClosed) override {
        message = name;
        closed = std::move(whenClosed);
        return true;
    }
    std::string lifted;
    std::string message;
    std::function<void()> closed;
};

TEST_F(DriversPanel, PointsAtWhatABeginnerCouldDo) {
    // Comes before Start, since DriverPrompts binds its guide when the screen is made.
    Guide& guide = static_cast<Guide&>(m_world.Provide<OnboardingGuide>(std::make_shared<Guide>()));
    UserService& user = System<UserService>();
    user.Part<RaceMemory>().TotalRaceCompeted = 1;
    Start();
    m_world.AdvanceFor(1);
    EXPECT_EQ(guide.message, "FIRSTRACE_PROMPT_FASTTRACK");
    EXPECT_EQ(guide.lifted, "Tuto_AutoRace");
    EXPECT_TRUE(PostTutorialManager::IsOpen(PostTutorialManager::PostTutoStep::FAST_TRACK))
        << "its tip doesn't come in this race as well";
    EventService::Raise(OnNextButtonPressed{});
    EXPECT_EQ(guide.lifted, "");
    // A healthy car could be pushed; one that is has no need of it.
    Drive(6);
    EXPECT_EQ(guide.lifted, "Tutorial_Push");
    for (const char* mode : {"Mode4", "Slot2/Mode4"}) Tap(mode);
    // The race itself would give advice too.
    for (const int car : TheRace().playerCars) m_model.race.driveModes[car] = DriverState::TWO;
    m_world.Advance(0.02);
    EXPECT_EQ(guide.lifted, "");

    EventService::Raise(OnShouldHighlightBoost{1, true});
    EXPECT_EQ(guide.lifted, "Tutorial_Boost2");
    EventService::Raise(OnShouldHighlightBoost{1, false});
    EXPECT_EQ(guide.lifted, "Tutorial_Boost2") << "long enough to be seen";
    m_world.AdvanceFor(4);
    EXPECT_EQ(guide.lifted, "");

    // The manager lies over nothing that he has opened.
    guide.message.clear();
    m_taps.Press("Tutorial_PitStop2");
    m_model.race.reliability[8].currentAmount = 0.2f;
    m_model.race.reliability[8].currentValue = 20;
    m_world.AdvanceFor(0.1);
    // Joined, the two are empty only if neither a message nor a hint has come.
    EXPECT_EQ(guide.message + guide.lifted, "");
    Slot(1).tireChoicePanel->Close();
    m_world.AdvanceFor(0.1);
    EXPECT_EQ(guide.message, "OUTOFTUTO_RACECREW_NOTIF_ENGINE");
    EXPECT_EQ(guide.lifted, "Tutorial_Preserve1");
    // Closing the message is what saves the engine: no slower pace is tapped before the race shows
    // MINUSTWO.
    guide.closed();
    Drive(1.5);
    EXPECT_EQ(TheRace().driveModes[8], DriverState::MINUSTWO);
    EXPECT_EQ(guide.lifted, "") << "he saves the engine already";
}

TEST_F(DriversPanel, PointsAtAPushTwiceInARaceAtMostAndNeverOverTheSettings) {
    auto guide = std::make_shared<Guide>();
    m_world.Provide<OnboardingGuide>(guide);
    Start();
    int pushes = 0;
    for (int second = 0; second < 60; ++second) {
        const bool wasLifting = guide->IsLifting();
        Drive(1);
        // Counts only a hint that wasn't there a second ago, so one that stays up for several
        // seconds counts once.
        pushes += !wasLifting && guide->lifted.starts_with("Tutorial_Push");
        if (pushes != 1 || !guide->IsLifting()) continue;
        // The first hint has to go in the very next frame once the settings lie over it; the
        // second may come after they are shut.
        SceneObject& settings = *m_world.Find<DriversPanelController>()->settings;
        settings.SetActive(true);
        m_world.Advance(0.02);
        EXPECT_EQ(guide->lifted, "");
        settings.SetActive(false);
    }
    EXPECT_EQ(pushes, 2);
}

TEST_F(DriversPanel, PointsAtTheFuelInTheFirstRaceThatTakesIt) {
    auto guide = std::make_shared<Guide>();
    m_world.Provide<OnboardingGuide>(guide);
    constexpr int kEnduranceRace = 31;
    m_model.CircuitId = kEnduranceRace;
    Start();
    // Start has driven 1 second, so this is 1.5 after the cars began, past the 1 at which the
    // gauge is lifted; the 6 below reach 7.5, past the 7 at which it is put back.
    m_world.AdvanceFor(0.5);
    EXPECT_EQ(guide->lifted, "Tutorial_FuelGauge1");
    m_world.AdvanceFor(6);
    EXPECT_NE(guide->lifted, "Tutorial_FuelGauge1");
    ++System<UserService>().Part<RaceMemory>().TotalRaceCompetedDetail[1];
    EXPECT_FALSE(m_model.IsFirstEnduranceRace());
}

TEST_F(DriversPanel, AnEngineInDangerAsksForASlowerPace) {
    auto guide = std::make_shared<Guide>();
    m_world.Provide<OnboardingGuide>(guide);
    System<UserService>().User.SetLeaguePoints(2000);
    Start();
    m_model.race.reliability[8].currentAmount = 0.2f;
    m_world.Advance(0.02);
    EXPECT_EQ(guide->lifted, "Tutorial_Preserve1");
    for (const bool isNearlyThere : {true, false}) {
        m_model.race.progress[8].lastMeters = isNearlyThere;
        m_world.Advance(0.02);
        EXPECT_EQ(guide->IsLifting(), !isNearlyThere);
    }
    // Mode1 is slower but not the slowest, so the hint is still up when the loop comes to Mode0.
    for (const char* mode : {"Mode1", "Mode0"}) {
        EXPECT_EQ(guide->lifted, "Tutorial_Preserve1") << "until the slowest is taken";
        m_taps.Press(std::string("Slot1/") + mode);
        m_world.Advance(0.02);
    }
    EXPECT_EQ(guide->lifted, "");
}

TEST_F(DriversPanel, TheRaceWaitsForTheAnswerToAForcedNotification) {
    auto guide = std::make_shared<Guide>();
    m_world.Provide<OnboardingGuide>(guide);
    Start();
    // Slot 1 is the second driver's, so his gauge is lifted and a tap on the first one's doesn't
    // let the race go on.
    EventService::Raise(OnForcedNotification{RaceMessageCondition::INT_TIRE, 1});
    EXPECT_EQ(guide->lifted, "Tutorial_TireGauge2");
    EXPECT_TRUE(m_model.IsPaused());
    Tap("Tutorial_TireGauge");
    EXPECT_TRUE(m_model.IsPaused()) << "the other driver's";
    Tap("Tutorial_TireGauge2");
    EXPECT_FALSE(m_model.IsPaused());

    // It never waits for a gauge that can't be pressed.
    EventService::Raise(OnForcedNotification{RaceMessageCondition::INT_TIRE, 0});
    EXPECT_TRUE(m_model.IsPaused());
    // In the lane the gauge can't be pressed, and the next frame has to let the race go on without
    // an answer. Asked again there, the race doesn't even pause.
    m_model.race.cars[8].pitstop = true;
    m_world.Advance(0.02);
    EXPECT_FALSE(m_model.IsPaused());
    EXPECT_FALSE(guide->IsLifting());
    EventService::Raise(OnForcedNotification{RaceMessageCondition::INT_TIRE, 0});
    EXPECT_FALSE(m_model.IsPaused());

    EventService::Raise(OnDriverMessage{1, "Box!", 2});
    // Slot 1 of the event is NoticeText2 by name and messageParents[1] by index.
    EXPECT_TRUE(m_world.FindObject("NoticeText2")->IsActive());
    m_world.AdvanceFor(3);
    EXPECT_FALSE(m_world.Find<DriverNotices>()->messageParents[1]->IsActive());
}

} // namespace
} // namespace torvane
