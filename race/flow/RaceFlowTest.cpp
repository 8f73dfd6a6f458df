/*
 * Plays races in the real race scene, with scripted taps and a clock moved by hand, and checks the
 * phases, results and pace they lead to. The fixture gives the player two cars and two drivers. A
 * test changes the player, the model or the tuning first, because OpenScene builds the
 * participants from them and then starts the scene. The helpers carry the race from phase to
 * phase, and the captured log shows which phases began and whether errors were reported.
 */
#include "core/audio/SoundManager.h"
#include "core/boot/BootEvents.h"
#include "core/config/Configuration.h"
#include "core/events/EventService.h"
#include "core/services/PlayerStatus.h"
#include "engine/base/Log.h"
#include "engine/scene/Template.h"
#include "engine/scene/view/VirtualCamera.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/ScriptedPlayer.h"
#include "race/flow/RacingService.h"
#include "race/hud/qualifying/PracticeSetup.h"
#include "race/hud/standings/RaceRankingPanel.h"
#include "race/model/FakeOpponents.h"
#include "race/model/RaceFixture.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using testing::ElementsAre;

class RaceFlow : public testing::Test, protected RaceFixture {
protected:
    RaceFlow() {
        m_world.screen.Resize({1126, 2436});
        System<PlayerStatus>().tutorialState = TutorialState::DONE;
        Copy(Template("Bus", "<EventService name='Bus'/>"));
        m_player.Id = "player";
        m_player.GameMode = GameMode::RACE;
        for (const int driver : {4011, 4010}) {
            m_player.Cars.push_back({1014, 1});
            m_player.SelectCar(1014, 1);
            // The car is pushed first, so the third value is -1 for driver 4011 and -2 for 4010.
            m_player.Drivers.push_back({driver, 1, -static_cast<int>(m_player.Cars.size())});
            m_player.SelectDriver(driver, 1);
        }
        m_model.CircuitId = 17;
    }

    void OpenScene() {
        const RacingContent& content = System<RacingContent>();
        // Weather and participants go into the model before the scene is copied, because the
        // race's states work on them from the start.
        m_model.DrawWeather();
        m_model.Participants = {FillPlayerStruct(m_player, content)};
        AddFakeOpponents(m_model.Participants, m_player, content, m_world.random);
        m_scene = &Copy(*System<Resources>().Load<Template>("Prefabs/Race/RaceScene"));
    }
    RacingState State() const { return m_model.phase; }
    void PlayUntil(RacingState state) {
        // At most 20,000 frames of 0.02 seconds, which is 400 seconds of game time, so a race that
        // gets stuck fails instead of hanging. The assertion leaves only this helper; the test
        // itself goes on.
        for (int frame = 0; State() != state && frame < 20'000; ++frame) m_world.Advance(0.02);
        ASSERT_EQ(State(), state);
    }
    // From the practice lap to the lights.
    void ChooseTyres(std::initializer_list<const char*> tyres = {}) {
        m_taps.Press("ChooseTyres", 60);
        // With an empty list the cars keep the tyres they already have.
        for (const char* tyre : tyres) m_taps.Press(tyre);
        m_taps.Press("StartRace");
    }
    // In the order in which they began.
    std::vector<std::string> Phases() const {
        std::vector<std::string> phases;
        for (const std::string& text : m_log.Texts(Log::Level::Information)) {
            if (text.starts_with("State ") && text.ends_with(" Start"))
                phases.push_back(text.substr(6, text.size() - 12));
        }
        return phases;
    }
    static void PressNext() { EventService::Raise(OnNextButtonPressed{}); }

    ScriptedPlayer m_taps;
    const LogCapture m_log;
    SceneObject* m_scene = nullptr;
};

TEST_F(RaceFlow, LeadsFromThePracticeToTheResults) {
    OpenScene();
    m_taps.Press("SkipPractice", 60);
    // The right car is given two tyres in turn, and the later choice has to win.
    ChooseTyres({"Left/Medium", "Right/Medium", "Right/Soft"});
    PlayUntil(RacingState::RACE);
    EXPECT_EQ(m_model.race.tires[m_model.race.playerCars[0]].Type, TireType::Medium);
    EXPECT_EQ(m_model.race.tires[m_model.race.playerCars[1]].Type, TireType::Soft);
    m_world.AdvanceFor(4);
    PressNext();
    // Next speeds up the clock itself during the race, so the scale must be back at 1 when the
    // results stand.
    EXPECT_EQ(m_world.clock.TimeScale(), static_cast<float>(m_model.tuning.FrameSkip));
    PlayUntil(RacingState::ENDRACE);
    EXPECT_EQ(m_world.clock.TimeScale(), 1);
    EXPECT_THAT(Phases(), ElementsAre("FREEPRACTICE", "GARAGE", "COUNTDOWN", "RACE", "ENDRACE"));
    EXPECT_EQ(m_model.race.ranking.carsCompleted, 14);
    EXPECT_EQ(m_model.statistics.autoRaceTimesUsed, 1);
    // Only the player calls his cars to the pits.
    EXPECT_THAT(m_model.statistics.pitstopUsed, ElementsAre(0, 0));
}

TEST_F(RaceFlow, SlowMotionComesSlowlyAndGoesWithTheRace) {
    OpenScene();
    m_world.Advance(0.02);
    EventService::Raise(OnSlowMotion{.time = 1, .targetScale = 0.2f});
    m_world.AdvanceFor(0.5);
    // Halfway from 1 to 0.2 the scale is 1 - 0.5 * 0.8 = 0.6. After 1.1 seconds in all it has
    // arrived and stays.
    EXPECT_NEAR(m_world.clock.TimeScale(), 0.6, 0.05);
    m_world.AdvanceFor(0.6);
    EXPECT_FLOAT_EQ(m_world.clock.TimeScale(), 0.2f);
    // The scene goes while the slow motion still holds, and must not leave the clock slowed down.
    DestroyNow(*m_scene);
    EXPECT_EQ(m_world.clock.TimeScale(), 1);
}

TEST_F(RaceFlow, ASprintIsLedByTaps) {
    OpenScene();
    m_taps.Press("SkipPractice", 60);
    ChooseTyres({"Left/Medium"});
    m_taps.Press("Slot1/Mode3", 9);
    m_taps.Press("Slot2/Mode1");
    m_taps.Press("Tutorial_Boost");
    m_taps.Press("Tutorial_Boost2");
    for (const char* control : {"Tutorial_PitStop", "Tutorial_SoftTire", "Tutorial_PitStop2", "Tutorial_MediumTire2"}) {
        m_taps.Press(control);
    }
    const Vector2 button = m_world.FindObject("Tuto_AutoRace")->Get<Rectangle>()->ScreenRect().Center();
    // Fast forward lasts only as long as the finger is down: it is pressed, released, and then
    // held until the race ends.
    m_world.input.Press(button);
    m_world.AdvanceFor(1);
    EXPECT_TRUE(m_model.isFastForward);
    m_world.input.Release(button);
    m_world.AdvanceFor(0.1);
    EXPECT_FALSE(m_model.isFastForward);
    m_world.input.Press(button);
    PlayUntil(RacingState::ENDRACE);
    const RaceOutcome& outcome = m_model.outcome;
    // Stops the test here on a wrong count, as the lines below index into the results.
    ASSERT_EQ(outcome.Results.size(), 14);
    EXPECT_EQ(outcome.Results[0].CarIndex, m_model.race.ranking.finalPositions[0]);
    EXPECT_THAT(outcome.statistics.pitstopUsed, ElementsAre(1, 1));
    EXPECT_THAT(outcome.statistics.pushToPassUsed, ElementsAre(1, 1));
    EXPECT_THAT(m_log.Texts(Log::Level::Error), testing::IsEmpty());
}

TEST_F(RaceFlow, AnEnduranceRaceGoesOnWithoutTheCarThatRunsDry) {
    // Takes the first circuit from 15 on whose Type isn't 0, and relies on the content having one.
    int circuit = 15;
    while (System<RacingContent>().circuits.Get(circuit).Type == 0) ++circuit;
    m_model.CircuitId = circuit;
    OpenScene();
    m_taps.Press("SkipPractice", 60);
    ChooseTyres();
    m_taps.Await("Slot1/Mode3", 60);
    const int dry = m_model.race.playerCars[0];
    // Emptied by hand, so that the car retires without having to burn its fuel lap by lap.
    m_model.race.gas[dry].currentCapacity = 0;
    m_taps.WaitUntil([&] { return m_model.race.cars[dry].retired; }, "The end of the fuel", 120);
    m_world.AdvanceFor(0.1);
    // The camera has to leave the retired car for the player's other one.
    EXPECT_EQ(System<RacingCamera>().TargetIndex(), m_model.race.playerCars[1]);
    // Row 13 is the last of 14.
    EXPECT_EQ((*m_world.Find<RaceRankingPanel>())[13].Position, "RET");
    PressNext();
    PlayUntil(RacingState::ENDRACE);
    EXPECT_TRUE(m_model.outcome.Results.back().Retired);
    EXPECT_THAT(m_log.Texts(Log::Level::Error), testing::IsEmpty());
}

// It is driven in several steps at once.
TEST_F(RaceFlow, TheLapForTheGridMovesWithoutAJerk) {
    OpenScene();
    m_world.AdvanceFor(1, 1.0 / 60);
    const SceneObject& car = *System<CarDisplay>().CarObject(m_model.race.playerCars[0]);
    float lastStep = 0;
    for (int picture = 0; picture < 60; ++picture) {
        const Vector3 before = car.WorldPose().position;
        m_world.Advance(1.0 / 60);
        const float step = Distance(car.WorldPose().position, before);
        // The first picture has no step before it to compare with, and would divide by zero. After
        // that a step may differ from the last by a tenth: 0.50 followed by 0.54 passes, by 0.56
        // fails.
        if (picture > 0) EXPECT_NEAR(step / lastStep, 1, 0.1f) << picture;
        lastStep = step;
    }
}

TEST_F(RaceFlow, StaffSendTheCarsOutAgainAndAgain) {
    m_player.GameMode = GameMode::FREEPRACTICE;
    OpenScene();
    Destroy(*m_scene);
    m_world.Advance(0.02);
    // The end of a scene empties the participants, so they are filled again, this time with the
    // player's team alone.
    m_model.Participants = {FillPlayerStruct(m_player, System<RacingContent>())};
    m_scene = &Copy(*System<Resources>().Load<Template>("Prefabs/Race/RaceScene"));
    m_taps.Press("RunPractice");
    m_taps.Press("PracticeLeft/Medium", 120);
    m_taps.Press("RunPractice");
    m_taps.Await("LeavePractice", 120);
    const std::string& times = m_world.Find<PracticeSetup>()->results[0]->text;
    // Two runs leave two lines.
    EXPECT_EQ(std::ranges::count(times, '\n'), 2);
    EXPECT_THAT(times, testing::HasSubstr("M  "));
    EXPECT_GT(m_model.Participants[0].QualificationTimes[1], 0);

    Slider& tires = *m_world.Find<PracticeSetup>()->tireSetups[1];
    // Slider and buttons set the same tyre and must agree: 4 on the slider gives the race wet
    // tyres, and the button for soft ones moves the slider to 1.
    tires.Set(4);
    EXPECT_EQ(m_model.race.tires[1].Type, TireType::Wet);
    m_taps.Press("PracticeRight/Soft");
    m_world.Advance(0.02);
    EXPECT_EQ(tires.value, 1);

    const VirtualCamera& shot = *m_world.FindObject("CameraQualif")->Get<VirtualCamera>();
    EXPECT_TRUE(shot.follow) << "each run has new cars";
    // Pad2 comes first, so that Pad1 has to bring the shot back rather than find it still enabled.
    for (const Key key : {Key::Pad2, Key::Pad1}) {
        m_world.input.PressKey(key);
        m_world.Advance(0.02);
        EXPECT_EQ(shot.IsEnabled(), key == Key::Pad1);
        m_world.input.ReleaseKey(key);
    }
    EXPECT_THAT(m_log.Texts(Log::Level::Error), testing::IsEmpty());
}

TEST_F(RaceFlow, ASceneThatEndsInAFastRaceLeavesTheGameQuietAndAtItsPace) {
    const auto hearsEngines = [] {
        // Only looping sources count, so a short sound that is still fading out isn't taken for an
        // engine.
        return std::ranges::any_of(System<SoundManager>().Object().GetAll<SoundSource>(),
                                   [](const SoundSource* source) { return source->loop && source->IsPlaying(); });
    };
    OpenScene();
    ChooseTyres();
    PlayUntil(RacingState::RACE);
    PressNext();
    m_world.AdvanceFor(1);
    EXPECT_GT(m_world.clock.TimeScale(), 1);
    EXPECT_TRUE(hearsEngines());
    Destroy(*m_scene);
    // Destroy needs the next frame to take effect, unlike DestroyNow.
    m_world.Advance(0.02);
    EXPECT_EQ(m_world.clock.TimeScale(), 1);
    EXPECT_FALSE(hearsEngines());
    EXPECT_TRUE(m_model.Participants.empty());
}

TEST_F(RaceFlow, TheFlagIsSeenAlsoWhenTheLastCarOfAllIsThePlayers) {
    OpenScene();
    m_taps.Press("SkipPractice", 60);
    ChooseTyres();
    PlayUntil(RacingState::RACE);
    m_world.AdvanceFor(1);
    m_model.SkipRace();
    // The two checks bracket the pause before the results: the race still stands 1.5 seconds after
    // the skip, and has ended after 2.5.
    m_world.AdvanceFor(1.5);
    EXPECT_EQ(m_model.phase, RacingState::RACE);
    m_world.AdvanceFor(1);
    EXPECT_EQ(m_model.phase, RacingState::ENDRACE);
}

TEST_F(RaceFlow, CarsThatDontGetOnDontHoldTheGame) {
    Configuration& tuning = System<Configuration>();
    // With both ratios at zero the cars stay where they are, and the leader never reaches the part
    // of the lap that is shown.
    tuning.baseVelocityRatio = tuning.maxVelocityRatio = 0;
    OpenScene();
    m_world.AdvanceFor(1);
    EXPECT_EQ(State(), RacingState::FREEPRACTICE);
    // Exactly one error: the count of unseen steps reaches its limit once and stays there, so
    // later frames don't report again.
    EXPECT_THAT(m_log.Texts(Log::Level::Error), ElementsAre("The cars don't get on in the practice"));
}

TEST_F(RaceFlow, TheFirstRaceOfTheTutorialBeginsOnItsGrid) {
    m_player.GameMode = GameMode::TUTO;
    m_player.TutoStep = 0;
    System<PlayerStatus>().tutorialState = TutorialState::FIRSTRACE_WELCOME;
    OpenScene();
    m_world.AdvanceFor(0.1);
    // A tutorial race completes the practice as soon as it starts.
    EXPECT_EQ(State(), RacingState::GARAGE);
    EXPECT_EQ(m_model.race.LapNb, 3);
    // In the tutorial the arrival of the cars doesn't end the garage; only the confirmation does.
    EventService::Raise(OnAllCarsArrived{});
    EXPECT_EQ(State(), RacingState::GARAGE) << "the player reads what it tells him";
    EventService::Raise(OnTutoUIConfirmation{});
    m_world.Advance(0.02);
    EXPECT_EQ(State(), RacingState::COUNTDOWN);
}

} // namespace
} // namespace torvane
