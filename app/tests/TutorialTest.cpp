/*
 * Takes a new player through his first race and an experienced one through the tips that appear in
 * later races, both by taps on the running program. The first fixture follows the tutorial state
 * from the accepted terms to the way home, once obediently, once with no backend and once at
 * random. The second starts a race in its constructor and then changes the race model directly,
 * wearing out tyres or engine, so that a tip falls due. Its tests check which tip opens, whether
 * the race pauses for it, and that the right deed ends it.
 */
#include "app/boot/FirstScene.h"
#include "app/preview/NewPlayer.h"
#include "app/preview/SampleGame.h"
#include "app/tests/DeviceFixture.h"
#include "backend/client/BackendContentService.h"
#include "core/boot/IdleManager.h"
#include "core/events/EventService.h"
#include "core/scenes/ChangeScene.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Log.h"
#include "engine/device/AnalyticsClient.h"
#include "engine/platform/Settings.h"
#include "garage/screens/MainViewCarManager.h"
#include "onboarding/screens/TutorialGuide.h"
#include "player/races/RaceMemory.h"
#include "player/record/UserService.h"
#include "race/entry/rules/RaceCar.h"
#include "race/hud/labels/CarLabels.h"
#include "race/hud/top/RaceOptionsMenu.h"
#include "race/model/RaceModel.h"
#include "race/view/cameras/RacingCamera.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using enum TutorialState;
using namespace PostTutorialManager;
using enum PostTutorialManager::PostTutoStep;

// A new player's first race through the whole program, by taps.
class FirstRace : public DeviceTest, protected NewPlayer {
protected:
    static TutorialState Step() { return System<UserService>().User.TutoState; }
};

TEST_F(FirstRace, IsLedFromTheTermsToTheResults) {
    world.screen.Resize({1080, 2400});
    Await("Accept", 20);
    EXPECT_THAT(System<AnalyticsClient>().events, testing::IsEmpty()) << "before he has accepted the terms";
    std::map<TutorialState, double> begin;
    // The listener is added before the race is followed, so it notes when each lesson begins. The
    // checks further down rest on these times.
    looking.Add(System<RaceModel>(), [&](TutorialState step) {
        begin[step] = world.clock.Time();
        // He doesn't know yet that they will be asked for.
        if (step == FIRSTRACE_WAIT_PROMPT_TOPVIEW_RANK) Press("SlideStandings");
        if (step == FIRSTRACE_PITSTOP_1) {
            world.AdvanceFor(1);
            const Rect words = world.FindObject("Bubble")->Get<Rectangle>()->ScreenRect();
            const Rectangle* plate = world.Find<CarLabels>()->LabelOf(System<RaceModel>().race.playerCars[0]);
            ASSERT_NE(plate, nullptr);
            // Screen heights grow upwards here: the top edge of the car's label must lie below the
            // bottom edge of the words.
            EXPECT_LT(plate->ScreenRect().High().y, words.y) << "the words stand above the car that stops";
        }
    });
    FollowTo(FIRSTRACE_END);
    // No lesson is skipped: each finds its cars where it needs them.
    for (int step = static_cast<int>(FIRSTRACE_PROMPT_PUSH); step < static_cast<int>(FIRSTRACE_END); ++step) {
        // The lessons are walked by their numbers, so one that is inserted between these two
        // states is checked without any change here.
        const auto lesson = static_cast<TutorialState>(step);
        // That one only leads on.
        if (lesson != FIRSTRACE_WAIT_PROMPT_BOOST_AVAILABLE) EXPECT_TRUE(begin.contains(lesson)) << EnumName(lesson);
    }
    // One stop for each of his two cars.
    EXPECT_THAT(System<RaceModel>().statistics.pitstopUsed, testing::ElementsAre(1, 1));
    EXPECT_GT(begin[FIRSTRACE_PITSTOP_1], begin[FIRSTRACE_WAIT_PITSTOP_1]) << "he sees his car come in";
    EXPECT_GT(world.clock.Time(), begin[FIRSTRACE_WAIT_END] + 10) << "all is said before the flag";
}

TEST_F(FirstRace, LeadsHomeWithoutABackend) {
    FollowTo(FIRSTRACE_END);
    // Asserted first, because the numbers below are those of a game that runs without a backend.
    ASSERT_TRUE(System<BackendContentService>().OfflineMode);
    EXPECT_EQ(System<RaceModel>().outcome.Results.size(), 14u);
    FollowTo(COLLECT_WELCOME_PACK);
    const UserService& player = System<UserService>();
    EXPECT_EQ(player.User.LeaguePoints(), 140);
    EXPECT_EQ(player.Part<RaceMemory>().TotalRaceCompeted, 1);
    EXPECT_EQ(player.User.GetCurrency(Currency::Type::Cash), 206000) << "whatever it has paid";
    EXPECT_EQ(player.User.XP, 0);
    EXPECT_FALSE(world.scenes.IsLoaded("RaceResults"));
    const CarLiverySwapper* car = System<MainViewCarManager>().FindCar(kFirstCar);
    ASSERT_NE(car, nullptr);
    EXPECT_EQ(car->CurrentLivery(), kFirstLivery) << "as it has raced";

    // Nothing of it is kept before he has his team.
    System<IdleManager>().RestartApp();
    world.AdvanceFor(4);
    // No obstacle means that the button can be pressed: he is asked for the terms again, like
    // somebody who has never played.
    EXPECT_EQ(Obstacle("Accept"), "");
}

// Whoever does anything but what he is asked for still gets home.
TEST_F(FirstRace, EndsForWhoeverDoesntListen) {
    for (int32_t seed = 1; seed <= 2; ++seed) {
        SCOPED_TRACE(seed);
        Press("Accept", 20);
        // The states are compared by their order, so the loop runs until he is past the end of the
        // race. The limit of 200 rounds turns a lesson that never ends into a failure that names
        // it.
        for (int round = 0; Step() <= FIRSTRACE_END; ++round) {
            ASSERT_LT(round, 200) << EnumName(Step());
            // The seeds run from 1000 and from 2000 and can't overlap within 200 rounds, so the
            // two players tap differently and a failure can be repeated.
            PlayAtRandom(seed * 1000 + round, 20);
            // He looks away for minutes.
            if (round % 10 == 3) world.AdvanceFor(150);
        }
        EXPECT_FALSE(System<RaceModel>().IsPaused());
        System<IdleManager>().RestartApp();
        world.AdvanceFor(1);
    }
}

// A player past the lessons and without a racing crew, in a race like those that he enters at home.
class RaceTips : public PlayTest, protected ScriptedPlayer {
protected:
    RaceTips() {
        world.screen.Resize({540, 1170});
        // What marks the tips as done is deleted before the race is loaded, and the wait at the
        // end makes sure that the pit stop button is there before a test begins.
        System<Settings>().DeleteKey("PostTutoDone");
        System<UserService>().Buildings = {};
        System<UserService>().User.SetLeaguePoints(900);
        System<ChangeScene>().NextScene(PrepareRace(GameMode::RACE), LoadMode::Single);
        Press("SkipPractice", 60);
        Press("ChooseTyres", 60);
        Press("StartRace");
        Await("Tutorial_PitStop", 60);
    }
    static RaceModel& Model() { return System<RaceModel>(); }
    // Whoever is meant is named.
    static bool IsAbout(size_t slot) {
        // False as well when no tip is open, so a check also fails if the tip has already gone.
        const auto* tip = World::Current().Find<RaceTip>();
        return tip && tip->bubble->text->text.find(Model().race.drivers[Car(slot)].Name) != std::string::npos;
    }
    // Turns his first or second car, 0 or 1, into its index in the race's lists of drivers, tyres,
    // engines and fuel. Any other slot throws.
    static int Car(size_t slot) { return Model().race.playerCars.at(slot); }

    // Must stay ahead of the world, which refers into it: members are built in the order in which
    // they are declared.
    SampleGame game;
    World& world = game.world;
};

TEST_F(RaceTips, ComeInTheirMomentAndGoWithTheDeed) {
    WaitUntil([] { return IsOpen(ZOOM); }, "the first tip");
    Drag(world.screen.Size() / 2, {-150, 0});
    EXPECT_EQ(GetState(ZOOM), PostTutoState::DONE);
    world.AdvanceFor(1);
    const auto& camera = System<RacingCamera>();
    const Vector3 car = camera.GetUIPosition(camera.Target()->WorldPose().position);
    // After the drag the car may stand between 0.3 and 0.7 of the width, so the camera has turned
    // without losing it.
    EXPECT_NEAR(car.x, 0.5f, 0.2f) << "he sees his car from every side";

    WaitUntil([] { return IsOpen(SECOND_DRIVER); }, "his first lap", 120);
    Press("Tutorial_SecondDriver");
    EXPECT_EQ(GetState(SECOND_DRIVER), PostTutoState::DONE);

    // Worn tyres stop the race until he has chosen new ones, but not while he is at his settings.
    Press("Options");
    // The tyres wear out while the options are open. Five seconds without a pause show that the
    // tip waits, and closing the options lets it come.
    Model().race.tires[Car(0)].tireDegradation = 0.2f;
    world.AdvanceFor(5);
    EXPECT_FALSE(Model().IsPaused());
    Press("CloseOptions");
    WaitUntil([] { return Model().IsPaused(); }, "the tip about his tyres");
    EXPECT_TRUE(IsAbout(0));
    // A named obstacle means that the button can't be used: while the tip is open, other controls
    // are blocked.
    EXPECT_THAT(Obstacle("Tutorial_Boost"), testing::Not(""));
    Press("Tutorial_PitStop");
    Press("Tutorial_MediumTire");
    EXPECT_EQ(GetState(TIRE), PostTutoState::DONE);
    EXPECT_FALSE(Model().IsPaused());

    Model().race.reliability[Car(1)].currentValue = 20;
    WaitUntil([] { return IsOpen(RELIABILITY1); }, "the tip about his engine");
    EXPECT_TRUE(IsAbout(1));
    EXPECT_TRUE(Model().IsPaused());
    // The controls count from 1 and the slots from 0, so this one belongs to the second car, whose
    // engine is meant.
    Press("Slot2/Mode1");
    world.AdvanceFor(0.1);
    EXPECT_FALSE(Model().IsPaused());
    // The gentler pace is set before the engine drops to the same 20 that brought the tip for the
    // other car. In the opposite order the tip could open first.
    world.Find<DriversPanelController>()->Slot(0).Pace().Choose(DriverState::MINUSTWO, false);
    Model().race.reliability[Car(0)].currentValue = 20;
    world.AdvanceFor(8);
    EXPECT_FALSE(IsOpen(RELIABILITY0)) << "the manager spares his engine already";

    Model().race.gas[Car(1)].currentAmount = 0.2f;
    WaitUntil([] { return IsOpen(FUEL); }, "the tip about his fuel");
    EXPECT_TRUE(IsAbout(1));
    EXPECT_TRUE(Model().IsPaused());
    Press("Tutorial_PitStop2");
    // Calling the car in is only half of the deed. The race waits until tyres are chosen too.
    EXPECT_TRUE(Model().IsPaused());
    Press("Tutorial_MediumTire2");
    EXPECT_EQ(GetState(FUEL), PostTutoState::DONE);
    EXPECT_FALSE(Model().IsPaused());
}

TEST_F(RaceTips, PointAtTheWeatherWhileItIsIntroduced) {
    System<UserService>().SetBuildingLevel(BuildingType::RACING_CREW, 1);
    System<Settings>().SetInt("WeatherIntroducedInRace", 0);
    // The change from sun to heavy rain is in place before the event is raised, so there is
    // weather to speak of when the introduction starts.
    Model().race.weather.weatherSequence = {Weather::Sunny, Weather::HeavyRain};
    EventService::Raise(OnTurnOffGridCam{});
    WaitUntil([] { return Model().IsPaused(); }, "Mags, who speaks of the weather");
    EXPECT_TRUE(IsOpen(WEATHER));
    EXPECT_THAT(Obstacle("Tutorial_Boost"), testing::Not(""));
    for (int taps = 0; taps < 2; ++taps) Tap(world.screen.Size() / 2);
    EXPECT_EQ(GetState(WEATHER), PostTutoState::DONE);
    EXPECT_FALSE(Model().IsPaused());
}

TEST_F(RaceTips, HoldNobodyUp) {
    for (int round = 0; Model().phase == RacingState::RACE; ++round) {
        ASSERT_LT(round, 200);
        for (size_t slot = 0; slot < 2; ++slot) {
            // Both values shrink by a factor in each round, so tips keep falling due: untouched
            // tyres are down to about 8 percent after five rounds. The random taps must still
            // bring the race to its end.
            Model().race.tires[Car(slot)].tireDegradation *= 0.6f;
            Model().race.reliability[Car(slot)].currentValue *= 0.9f;
        }
        PlayAtRandom(round, 10);
    }
    EXPECT_FALSE(Model().IsPaused());
}

} // namespace
} // namespace torvane
