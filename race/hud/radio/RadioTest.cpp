/*
 * Tests the queue alone, then the wording on a model of a race, then both together on the loaded
 * race screen. The first group feeds RaceMessages directly and compares the recorded words in
 * order. The second sets single values of the race and reads the text that comes of them. The
 * screen tests raise events and look at the panel while they move the world's clock themselves, so
 * their longer waits have to cover a message and the pause after it.
 */
#include "core/services/PlayerStatus.h"
#include "engine/ui/ScriptedPlayer.h"
#include "player/record/UserService.h"
#include "race/hud/radio/RaceMessagesController.h"
#include "race/model/RaceFixture.h"
#include "race/model/RaceTicket.h"

#include <functional>
#include <gmock/gmock.h>

namespace torvane {
namespace {

using testing::ElementsAre;
using enum RaceMessageCondition;

// Writes down what the signals bring, with a dash for each close, so that one list shows order,
// silence and repeats. The condition refuses only m_impossible, and reads it at each call, so a
// test can change it on the way.
class Radio : public testing::Test {
protected:
    Radio() {
        m_radio.OnMessage.Add(m_screen, [this](const RaceMessage& message, RaceMessages::Panel) {
            m_said.push_back(message.messageText);
        });
        m_radio.OnTutoMessage.Add(m_screen, [this](const TutoMessage& message, RaceMessages::Panel) {
            m_said.push_back(message.messageText);
        });
        m_radio.OnClose.Add(m_screen, [this](bool) { m_said.emplace_back("-"); });
    }
    static RaceMessage Say(const char* text, RaceMessageCondition condition, int priority = 3, int driver = 0) {
        return {.messageText = text, .priority = priority, .condition = condition, .driver = driver};
    }
    bool Add(const RaceMessage& message, bool isExceptional = false) {
        return m_radio.AddMessage(message, m_tutorial, isExceptional);
    }
    void Wait(float seconds) {
        // Small steps, as each Update does just one thing: a single one of 40 seconds would begin
        // the first message and never end it.
        for (float time = 0; time < seconds; time += 0.1f) m_radio.Update(0.1f);
    }

    TutorialState m_tutorial = TutorialState::DONE;
    RaceMessageCondition m_impossible = NONE;
    RaceMessages m_radio{[this](RaceMessageCondition condition, int) { return condition != m_impossible; }};
    const Tracked m_screen;
    std::vector<std::string> m_said;
};

TEST_F(Radio, SaysTheUrgentFirstAndEachKindOnce) {
    EXPECT_TRUE(Add(Say("later", LOW_FUEL, 5)));
    EXPECT_TRUE(Add(Say("first", LOW_TIRE, 2)));
    EXPECT_FALSE(Add(Say("again", LOW_TIRE, 2)));
    m_radio.AddTutoMessage({.messageText = "hint"});
    m_radio.AddTutoMessage({.messageText = "he knows it", .step = 1});
    m_radio.ForgetHint(1);
    // The hint takes 4 seconds and the two messages 8 each, with a pause of 2.5 after each of the
    // three: 27.5 in all, so nothing is left waiting.
    Wait(40);
    EXPECT_THAT(m_said, ElementsAre("hint", "-", "first", "-", "later", "-"));
    EXPECT_FALSE(Add(Say("again", LOW_TIRE))) << "once in a race";
    EXPECT_TRUE(Add(Say("the other driver", LOW_TIRE, 3, 1)));
}

TEST_F(Radio, AnswersAgainAndAgain) {
    m_radio.SendRaceMessage(Say("fine", INT_TIRE));
    m_radio.SendRaceMessage(Say("fine", INT_TIRE));
    // Just past the 8 seconds: the panel has closed, and the next answer comes within the pause,
    // which holds back only the queues.
    Wait(8.2f);
    m_radio.SendRaceMessage(Say("fine", INT_TIRE));
    EXPECT_THAT(m_said, ElementsAre("fine", "-", "fine"));
}

TEST_F(Radio, ARefusedQuestionLeavesTheMessageAlone) {
    m_radio.SendRaceMessage(Say("fine", INT_TIRE));
    // Set after the first answer is shown, so only the second is refused; the first keeps its
    // timer and closes after its 8 seconds.
    m_impossible = INT_WEATHER;
    m_radio.SendRaceMessage(Say("rain", INT_WEATHER));
    Wait(9);
    EXPECT_THAT(m_said, ElementsAre("fine", "-"));
}

TEST_F(Radio, AHintGoesAlthoughTheLastMessageWasToStay) {
    RaceMessage weather = Say("rain later", INT_WEATHER);
    weather.autoCloseMessage = false;
    m_radio.SendRaceMessage(weather);
    Wait(9);
    EXPECT_THAT(m_said, ElementsAre("rain later"));
    // Lets later messages close by themselves again; without it the hint would stay as the weather
    // did.
    m_radio.CloseMessage();
    m_radio.AddTutoMessage({.messageText = "last lap"});
    Wait(9);
    EXPECT_THAT(m_said, ElementsAre("rain later", "-", "last lap", "-"));
}

TEST_F(Radio, IsSilentInTheTutorialAndAfterTheRace) {
    m_tutorial = TutorialState::WELCOME_PACK;
    EXPECT_FALSE(Add(Say("a", LOW_TIRE)));
    // Accepted, but it only waits: StopAllMessages empties the queue, so the dash of the closing
    // is all that is recorded.
    EXPECT_TRUE(Add(Say("b", LOW_TIRE), true));
    m_tutorial = TutorialState::DONE;
    m_radio.StopAllMessages();
    EXPECT_FALSE(Add(Say("c", LOW_FUEL)));
    Wait(9);
    EXPECT_THAT(m_said, ElementsAre("-"));
}

class RadioTexts : public testing::Test, protected RaceFixture {
protected:
    RadioTexts() {
        EnterRace();
        m_model.StartMultiRace();
    }
    std::string Get(RaceMessageCondition condition, int driver, float detail = 0) const {
        // An empty roster has no cards and a forecast of 0, so a coming change of weather is told
        // in the vaguest form, by halves of the race.
        return RaceMessageTexts(m_model, {}).GetMessage(condition, driver, detail);
    }
};

TEST_F(RadioTexts, TellTheRaceAsItStands) {
    Race& race = m_model.race;
    const std::string first = race.drivers[race.playerCars[0]].ShortName;
    const std::string second = race.drivers[race.playerCars[1]].ShortName;
    // This is 12.5 percent, which rounds to the even 12.
    race.tires[race.playerCars[0]].tireDegradation = 0.125f;
    EXPECT_THAT(Get(LOW_TIRE, 0), testing::AllOf(testing::HasSubstr(first), testing::HasSubstr("12.0")));
    EXPECT_THAT(Get(LOSE_TIME_PIT, 1, 3.44f), testing::AllOf(testing::HasSubstr("3.4"), testing::HasSubstr(first)));
    race.gas[race.playerCars[1]].lapRemaining = 2.5f;
    EXPECT_THAT(Get(INT_FUEL, 1), testing::AllOf(testing::HasSubstr("2.5"), testing::HasSubstr(second)));
    // No text is missing.
    for (int condition = 1; condition <= static_cast<int>(INT_FUEL); ++condition) {
        const auto kind = static_cast<RaceMessageCondition>(condition);
        // The 1 serves as the rival's slot, the tyre and the seconds alike, and the weather is
        // asked without a car.
        const std::string text = Get(kind, kind == INT_WEATHER ? -1 : 0, 1);
        // The only kind in this range that GetMessage has no words for.
        EXPECT_EQ(text.empty(), kind == RELIABILITY_FORECAST) << condition;
        EXPECT_THAT(text, testing::Not(testing::AnyOf(testing::HasSubstr("RaceMessage."), testing::HasSubstr("{"))));
    }
}

TEST_F(RadioTexts, ForetellTheWeather) {
    Race& race = m_model.race;
    race.weather.weatherSequence = {Weather::Sunny, Weather::LittleRain, Weather::Sunny};
    race.weather.lapChangeNb = {1.7f, 3.2f};
    const std::string before = Get(INT_WEATHER, -1);
    EXPECT_THAT(before, testing::HasSubstr("ight rain"));
    race.weather.currentIndex = 1;
    // The change is counted already but still to come: next is 1 + 1 - 1, so the answer is about
    // the first change again.
    race.weather.comingChanges = {{5, Weather::LittleRain}};
    EXPECT_EQ(Get(INT_WEATHER, -1), before) << "it doesn't rain yet";
    race.weather.comingChanges.clear();
    const std::string unknown = Get(INT_WEATHER, -1);
    // One car that has come far enough is enough for the second change to be known.
    race.progress[race.playerCars[1]].progression = 3;
    race.LapWeatherForecast[race.playerCars[1]] = 0.5f;
    const std::string seen = Get(INT_WEATHER, -1);
    EXPECT_NE(seen, unknown);
    race.weather.currentIndex = 2;
    const std::string stays = Get(INT_WEATHER, -1);
    EXPECT_NE(stays, seen);
    // With two equal entries there is no second change to leave open, so the answer is the same as
    // after the last change.
    race.weather.weatherSequence = {Weather::Sunny, Weather::Sunny};
    race.weather.currentIndex = 0;
    EXPECT_EQ(Get(INT_WEATHER, -1), stays);
}

TEST_F(RadioTexts, NeedSomebodyWhoSpeaks) {
    const RaceMessageTexts nobody(m_model, {});
    EXPECT_FALSE(nobody.CheckCondition(OPPONENT_PITSTOP, -1));
    EXPECT_TRUE(nobody.CheckCondition(LOW_TIRE, 0));
    EXPECT_TRUE(nobody.CheckCondition(INT_TIRE, 0));
    EXPECT_FALSE(nobody.CheckCondition(INT_WEATHER, -1)) << "without a racing crew";
    System<RaceTicket>().mode = RaceMode::RacingEvent;
    EXPECT_TRUE(nobody.CheckCondition(INT_WEATHER, -1));
}

TEST_F(RadioTexts, AreHeardOnTheRaceScreen) {
    // The bus has to be there before the screen, whose controller adds its listeners on creation.
    Copy(Template("Bus", "<EventService name='Bus'/>"));
    m_world.screen.Resize({1126, 2436});
    System<PlayerStatus>().tutorialState = TutorialState::DONE;
    Copy(*System<Resources>().Load<Template>("Prefabs/Race/RaceScreen"));
    m_world.Advance(0.02);
    // Index 0 is Panel::Bottom, which takes the answers about a driver's slot.
    const CrewMessagePanel& panel = *m_world.Find<RaceMessagesController>()->panels[0];
    EventService::Raise(OnScreenHint{{.messageText = "Last lap", .step = 4}});
    m_world.Advance(0.02);
    EXPECT_EQ(panel.crewMessageText->text, "Last lap");
    EXPECT_FALSE(panel.crewFace->Object().IsActive());
    EventService::Raise(OnCrewAsked{INT_TIRE, 1});
    EXPECT_EQ(panel.crewMessageText->text, Get(INT_TIRE, 1));
    ScriptedPlayer().Press("Radio/Crew");
    EXPECT_TRUE(panel.introduction->IsActive());
    EventService::Raise(OnRadioClosed{});
    EXPECT_FALSE(panel.Object().IsActive());
    // Nobody on the team watches the rival.
    m_model.phase = RacingState::RACE;
    const auto rival = std::ranges::find(m_model.Participants, m_player.OpponentId, &RacePlayer::Id);
    EventService::Raise(OnPitStop{rival->Positions[0], TireType::Medium});
    // Longer than the 10.5 seconds of the last answer and its pause, so a message in the queue
    // would have had its turn.
    m_world.AdvanceFor(12);
    EXPECT_FALSE(panel.Object().IsActive());
    // What he has read already comes again only if he asks.
    for (const bool comesByItself : {true, false}) {
        EventService::Raise(OnCrewAsked{INT_TIRE, 1, comesByItself});
        // The unasked one has the words of the last answer and is dropped; the asked one is shown.
        EXPECT_NE(panel.Object().IsActive(), comesByItself);
    }
    m_world.AdvanceFor(12);
    // New tyres end the advice about the old ones, and so does the last lap, but not about the other car's. Whoever
    // is out of the race or at its finish needs none at all.
    const auto stop = [](int car) { EventService::Raise(OnPitStop{car, TireType::Medium}); };
    const auto beginLastLap = [this](int car) { EventService::Raise(OnLapDone{car, m_model.race.LapNb - 1}); };
    const auto finish = [this](int car) { EventService::Raise(OnLapDone{car, m_model.race.LapNb}); };
    const auto breakDown = [](int car) { EventService::Raise(OnCarBroken{car, RetirementType::BROKEN}); };
    // The finish and the breakdown are tried with the engine answer, because DropStopAdvice leaves
    // that alone and only DropAllAbout ends it.
    for (const auto& [question, happens] : std::vector<std::pair<RaceMessageCondition, std::function<void(int)>>>{
             {INT_TIRE, stop}, {INT_TIRE, beginLastLap}, {INT_ENGINE, finish}, {INT_ENGINE, breakDown}}) {
        // The question is about slot 1 in both rounds: first the event hits its own car, then the
        // other one, which must change nothing.
        for (const int driver : {1, 0}) {
            EventService::Raise(OnCrewAsked{question, 1});
            happens(m_model.race.playerCars.at(static_cast<size_t>(driver)));
            m_world.AdvanceFor(0.5);
            EXPECT_EQ(panel.Object().IsActive(), driver == 0);
        }
        // The last lap is announced, too.
        m_world.AdvanceFor(20);
    }
    // Nobody speaks into what stops the race.
    RaceHold hold = m_model.PauseRace();
    EventService::Raise(OnCrewAsked{INT_TIRE, 0, true});
    m_world.AdvanceFor(1);
    EXPECT_FALSE(panel.Object().IsActive());
    hold.reset();
    m_world.AdvanceFor(0.1);
    EXPECT_TRUE(panel.Object().IsActive());
    m_world.AdvanceFor(16);
    // Nor advises the stop that the player has ordered meanwhile.
    hold = m_model.PauseRace();
    EventService::Raise(OnCrewAsked{INT_TIRE, 1, true});
    // The advice is still in the queue, never shown, and is taken out there before the hold ends.
    EventService::Raise(OnStopOrdered{1});
    hold.reset();
    m_world.AdvanceFor(0.1);
    EXPECT_FALSE(panel.Object().IsActive());
}

TEST_F(RadioTexts, StandAboveTheTyresThatHeChoosesFrom) {
    Copy(Template("Bus", "<EventService name='Bus'/>"));
    System<PlayerStatus>().tutorialState = TutorialState::DONE;
    Copy(*System<Resources>().Load<Template>("Prefabs/Race/RaceScreen"));
    const CrewMessagePanel& panel = *m_world.Find<RaceMessagesController>()->panels[0];
    const Rectangle& choice = *panel.choices[0];
    for (const Vector2 size : {Vector2{1126, 2436}, {2436, 1126}}) {
        m_world.screen.Resize(size);
        // During the race.
        for (SceneObject* above = &choice.Object(); above; above = above->Parent()) above->SetActive(true);
        EventService::Raise(OnScreenHint{{.messageText = "Last lap", .step = 4}});
        m_world.AdvanceFor(1);
        // Several frames in a row, so that the place has to hold and not just be passed through.
        for (int frame = 0; frame < 3; ++frame) {
            m_world.Advance(0.02);
            EXPECT_NEAR(panel.Object().Get<Rectangle>()->ScreenRect().y, choice.ScreenRect().High().y, 1) << size.x;
        }
    }
}

} // namespace
} // namespace torvane
