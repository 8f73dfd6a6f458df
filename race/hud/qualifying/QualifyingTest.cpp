/*
 * Checks the practice clocks and the choice of tyres on the race screen's own prefab: the tests
 * raise the events of the race flow, press buttons by name, advance the world's clock and read
 * labels, tyres, settings or the count of starts. The model is started before the screen is
 * opened. The last test needs no world and checks how times are written.
 */
#include "core/services/PlayerStatus.h"
#include "engine/platform/Settings.h"
#include "engine/ui/ScriptedPlayer.h"
#include "player/record/UserService.h"
#include "race/hud/qualifying/QualifBottomPanel.h"
#include "race/hud/qualifying/TyresSelectionPanelController.h"
#include "race/model/RaceFixture.h"
#include "race/model/TimeTexts.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

class Qualifying : public testing::Test, protected RaceFixture {
protected:
    Qualifying() {
        m_world.screen.Resize({1126, 2436});
        Copy(Template("Bus", "<EventService name='Bus'/>"));
        System<PlayerStatus>().tutorialState = TutorialState::DONE;
        EnterRace();
    }
    void OpenScreen() {
        Copy(*System<Resources>().Load<Template>("Prefabs/Race/RaceScreen"));
        m_world.Advance(0.02);
    }
    // The race is started and its weather set before the screen exists, and OnMatchFound is raised
    // only once the panels listen. The second that passes at the end is as long as the panel's
    // fade.
    void ChooseTyres(const std::vector<Weather>& weather = {}) {
        m_model.StartMultiRace();
        if (!weather.empty()) m_model.race.weather.weatherSequence = weather;
        OpenScreen();
        EventService::Raise(OnMatchFound{});
        System<EventService>().AddListener(m_flow, &Flow::HearStart);
        m_world.AdvanceFor(1);
    }
    TireType Tyre(int slot) const { return m_model.race.tires[m_model.race.playerCars.at(slot)].Type; }

    struct Flow : Tracked {
        void HearStart(const OnStartRacePressed&) { ++starts; }
        int starts = 0;
    } m_flow;
    ScriptedPlayer m_taps;
};

TEST_F(Qualifying, TheFirstAtASectorKeepsHisClock) {
    m_model.StartFreePractice();
    OpenScreen();
    const int own = m_model.race.playerCars[0];
    // The lap is shown from its middle on.
    m_model.race.progress[own].currentGapSector = 7;
    EventService::Raise(OnQualifStartDisplay{});
    const auto& timers = m_world.Find<QualifBottomPanel>()->timers;
    const auto rival = std::ranges::find(m_model.Participants, m_player.OpponentId, &RacePlayer::Id);
    // Model times are divided by the multiplier that the display applies: with 2, a 15 in the
    // event reads 30.00.
    const float shown = m_model.tuning.TimerMultiplier;
    EventService::Raise(OnReachedCarGapSector{.indexCar = own, .carGapTimer = 30 / shown, .indexSector = 8});
    EXPECT_EQ(timers[0]->timer->text, "30.00");
    EventService::Raise(
        OnReachedCarGapSector{.indexCar = rival->Positions[1], .carGap = 1.25f / shown, .indexSector = 8});
    m_model.race.progress[own].carLapTimer = 65.5f / shown;
    m_world.Advance(0.02);
    // The player reached sector 8 first, so his clock runs on and 65.5 reads 1:05.50, while the
    // rival who came later stays at his gap. Index 3 is the rival's second car, after the player's
    // two.
    EXPECT_EQ(timers[0]->timer->text, "1:05.50");
    EXPECT_EQ(timers[3]->timer->text, "+1.25");
    EventService::Raise(OnFreePracticeFinished{own});
    EXPECT_FALSE(timers[0]->Object().IsActive());
}

TEST_F(Qualifying, TheClockStartsTheRace) {
    ChooseTyres();
    EXPECT_EQ(Tyre(0), TireType::Soft);
    EXPECT_FALSE(m_taps.CanPress("Left/Wet")) << "rain tyres without a racing crew";
    m_taps.Press("Right/Medium");
    EXPECT_EQ(Tyre(1), TireType::Medium);
    EXPECT_EQ(Tyre(0), TireType::Soft);
    m_world.AdvanceFor(20);
    EXPECT_EQ(m_flow.starts, 0) << "it waits for him";
    m_taps.Press("Clock");
    m_world.Advance(0.02);
    EXPECT_EQ(m_world.Find<TyresSelectionPanelController>()->startRaceButtonText->key, "RaceStart.RaceStartText");
    // Together with the 0.02 above this is 7.52 of the clock's 8 seconds; the next one takes it
    // past the end.
    m_world.AdvanceFor(7.5);
    EXPECT_EQ(m_flow.starts, 0);
    m_world.AdvanceFor(1);
    EXPECT_EQ(m_flow.starts, 1);
}

// Shows a message until it is closed.
class Guide : public OnboardingGuide {
public:
    bool ShowMessage(std::string_view name, std::string, std::function<void()> whenClosed) override {
        message = name;
        closed = std::move(whenClosed);
        return true;
    }
    void CloseMessage() override {
        // `closed` is emptied before the call, so closing again from within the callback does
        // nothing.
        if (const auto close = std::exchange(closed, nullptr)) close();
    }
    std::string message;
    std::function<void()> closed;
};

TEST_F(Qualifying, TheStartEndsTheIntroductionForGood) {
    m_world.Provide<OnboardingGuide>(std::make_shared<Guide>());
    ChooseTyres();
    EXPECT_TRUE(m_model.IsPaused());
    // StartRace closes the open message, whose callback stores the setting and gives the pause
    // back.
    m_taps.Press("StartRace");
    EXPECT_FALSE(m_model.IsPaused());
    EXPECT_EQ(m_flow.starts, 1);
    EXPECT_EQ(System<Settings>().GetInt("TyreSelectIntroducedInRace"), 1);
}

TEST_F(Qualifying, WhoeverTakesTheTyresForTheRainHasReadWhy) {
    const auto guide = std::make_shared<Guide>();
    m_world.Provide<OnboardingGuide>(guide);
    System<UserService>().SetBuildingLevel(BuildingType::RACING_CREW, 1);
    // The introduction of the tyres counts as read, so the one about rain opens at once.
    System<Settings>().SetInt("TyreSelectIntroducedInRace", 1);
    // An earlier race began dry, and its change of weather was introduced.
    System<Settings>().SetInt("WeatherIntroducedInRace", 1);
    ChooseTyres({Weather::HeavyRain, Weather::LittleRain});
    EXPECT_TRUE(guide->closed);
    // The message lifts this very button: one press both takes the tyre and closes the message.
    m_taps.Press("Left/Wet");
    EXPECT_FALSE(guide->closed);
    EXPECT_EQ(Tyre(0), TireType::Wet);
    EXPECT_EQ(System<Settings>().GetInt("RainTyresIntroducedInRace"), 1);
}

// The clock and the fastest lap are cut, so 65.996 stays at 1:05.99, but below a minute ClockText
// rounds 59.996 up to 60.00. ResultText rounds and StopText cuts.
TEST(TimeTexts, AreCutOrRounded) {
    EXPECT_EQ(LapTimeText(83.456f), "1:23.456");
    EXPECT_EQ(LapTimeText(59.5f), "0:59.500");
    EXPECT_EQ(GapText(1.234f), "+01.234");
    EXPECT_EQ(GapText(75.5f), "+75.500");
    EXPECT_EQ(ClockText(65.996f), "1:05.99");
    EXPECT_EQ(ClockText(5.7f), "5.70");
    EXPECT_EQ(ClockText(59.996f), "60.00");
    EXPECT_EQ(FastestLapText(59.999f), "00:59.99");
    EXPECT_EQ(FastestLapText(600), "10:00.00");
    EXPECT_EQ(ResultText(412.4f, true), "06:52.40");
    EXPECT_EQ(ResultText(59.9996f, true), "01:00.00");
    EXPECT_EQ(ResultText(5.32f, false), "+05.32");
    EXPECT_EQ(StopText(8.39f), "08.3");
    EXPECT_EQ(StopText(75), "75.0");
}

} // namespace
} // namespace torvane
