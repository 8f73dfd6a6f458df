/*
 * Plays scene changes, curtains and restarts in a world with a few empty scenes, so that only
 * their order and what remains loaded matter. The fixture registers the scenes and attaches a
 * listener that writes down both load events. The tests then ask for loads or restarts, move the
 * clock by hand, and compare the loaded scenes, the events heard and the state of the curtain and
 * the fader.
 */
#include "core/boot/IdleManager.h"
#include "core/content/Season.h"
#include "core/events/EventService.h"
#include "core/scenes/ChangeScene.h"
#include "core/scenes/FaderManager.h"
#include "core/scenes/SceneEvents.h"
#include "core/services/PlayerStatus.h"
#include "engine/base/Log.h"
#include "engine/scene/ContentSource.h"
#include "engine/scene/Template.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class SceneChanges : public testing::Test {
protected:
    struct Listener : Component {
        void HearOne(const OnSceneLoaded&) { heard->emplace_back("loaded"); }
        void HearSeveral(const OnSceneLoadedEvent&) { heard->emplace_back("headquarters"); }
        std::vector<std::string>* heard = nullptr;
    };

    SceneChanges() {
        UseContent(OpenContent());
        for (const char* name : {"PreBoot", "Boot", "HQ", "MainView_Garage", "Silverstone", "RaceResults"}) {
            System<Resources>().Put<Template>(std::string("Scenes/") + name, emptyScene);
        }
        System<IdleManager>();
        System<FaderManager>();
        // Kept objects survive a Single load; in an ordinary scene the listener would vanish with
        // the first change.
        auto& listener = world.scenes.Kept().Create("listener").Add<Listener>();
        listener.heard = &heard;
        System<EventService>().AddListener(listener, &Listener::HearOne);
        System<EventService>().AddListener(listener, &Listener::HearSeveral);
    }
    ChangeScene& loader() { return System<ChangeScene>(); }
    std::vector<std::string> LoadedScenes() const {
        std::vector<std::string> names;
        for (int i = 0; i < world.scenes.Count(); ++i) names.push_back(world.scenes.At(i).Name());
        return names;
    }

    LogCapture log;
    // Held, because every load releases what nobody uses.
    std::shared_ptr<const Template> emptyScene = std::make_shared<const Template>("Test.xml", "<Scene/>");
    // Declared after the log and the template, so it is made later and destroyed before them.
    World world;
    std::vector<std::string> heard;
};

TEST_F(SceneChanges, OneLoadRunsAtATime) {
    loader().NextScene("Boot", LoadMode::Single);
    EXPECT_TRUE(loader().IsLoading());
    // Dropped, not queued: half a second later Boot is still the only scene.
    loader().NextScene("Silverstone", LoadMode::Single);
    world.AdvanceFor(0.5);
    EXPECT_THAT(LoadedScenes(), ElementsAre("Boot"));

    loader().NextScene({"HQ", "MainView_Garage"}, false);
    world.AdvanceFor(0.5);
    // Boot is loaded, so even the first of the two scenes is put beside it instead of replacing
    // it.
    EXPECT_THAT(LoadedScenes(), ElementsAre("Boot", "HQ", "MainView_Garage"));
    // The first "loaded" belongs to Boot. The load of several scenes then raises its own event
    // before EndLoad raises the common one.
    EXPECT_THAT(heard, ElementsAre("loaded", "headquarters", "loaded"));
    loader().UnloadAllScenesExcept("HQ");
    world.AdvanceFor(0.5);
    EXPECT_THAT(LoadedScenes(), ElementsAre("HQ"));
}

TEST_F(SceneChanges, ARaceBringsItsResultsOnceTheTutorialIsOver) {
    Image& bar = world.scenes.Kept().Create("bar").Add<Image>();
    loader().NextScene("Silverstone", bar);
    world.AdvanceFor(0.5);
    EXPECT_THAT(LoadedScenes(), ElementsAre("Silverstone", "RaceResults"));
    // In this state the main tutorial isn't done, so the second race replaces both scenes and
    // brings no results.
    System<PlayerStatus>().tutorialState = TutorialState::FIRSTRACE_SKY_TRANSITION;
    loader().NextScene("Silverstone", bar);
    world.AdvanceFor(0.5);
    EXPECT_THAT(LoadedScenes(), ElementsAre("Silverstone"));
}

TEST_F(SceneChanges, AnAbortSkipsWhatIsLeftAndCallsBackOnce) {
    int calls = 0;
    loader().NextScene({"HQ", "MainView_Garage"}, false);
    // The load of HQ is already under way here. The flag is read once HQ is complete, so HQ stays
    // and MainView_Garage is never begun.
    loader().RequestAbortLoad([&] {
        ++calls;
        EXPECT_FALSE(loader().IsLoading());
    });
    world.AdvanceFor(0.5);
    EXPECT_THAT(LoadedScenes(), ElementsAre("HQ"));
    EXPECT_EQ(calls, 1);
}

TEST_F(SceneChanges, TheCurtainLiftsWhenAllItsScenesAreThere) {
    // Beyond the first races, whose curtains can wait for a click; this one must lift by itself.
    System<PlayerStatus>().totalRaceCompeted = 10;
    loader().NextScene({"HQ", "MainView_Garage"}, true);
    const Ref<Transition> curtain = Transition::GetOrCreateInstance();
    EXPECT_TRUE(curtain->CurtainIsClosed());
    world.AdvanceFor(0.5);
    EXPECT_TRUE(world.scenes.IsLoaded("MainView_Garage"));
    world.AdvanceFor(1.2);
    EXPECT_EQ(curtain->canvasGroup->alpha, 0);
    EXPECT_FALSE(curtain->canvasGroup->blocksTouches);
}

TEST_F(SceneChanges, TheFirstRacesHaveCurtainsOfTheirOwn) {
    PlayerStatus& player = System<PlayerStatus>();
    // The month in the third title below comes from this date.
    System<Season>().startDate = std::chrono::sys_days(std::chrono::June / 1 / 2026);
    struct Case {
        TutorialState tutorialState;
        int races;
        std::string title;
        // Whether the curtain stays closed after its scenes have loaded, until the button is
        // clicked.
        bool waits;
    };
    for (const Case& each : std::vector<Case>{{TutorialState::COLLECT_WELCOME_PACK, 1, "Welcome to your team", false},
                                              {TutorialState::DONE, 2, "The work pays off", true},
                                              {TutorialState::DONE, 3, "The June season is on", true}}) {
        player.tutorialState = each.tutorialState;
        player.totalRaceCompeted = each.races;
        loader().NextScene({"HQ", "MainView_Garage"}, true);
        // Long enough for both scenes to load, so a curtain that is still closed now is waiting
        // for the player.
        world.AdvanceFor(2);
        Transition& curtain = Transition::GetOrCreateInstance();
        EXPECT_EQ(world.FindObject("MessageTitle")->Get<Label>()->text, each.title);
        EXPECT_EQ(curtain.CurtainIsClosed(), each.waits) << each.title;
        // Not each curtain has the button, so it is tested first.
        if (curtain.returnToHQButton) curtain.returnToHQButton->Click();
        world.AdvanceFor(1.2);
        EXPECT_EQ(curtain.canvasGroup->alpha, 0);
    }
}

TEST_F(SceneChanges, ComingBackAfterTwoMinutesRestartsTheGame) {
    // Takes the focus away, lets the whole absence pass in one step, and gives a restart half a
    // second to load its scene. The world starts without scenes, so an empty result means that no
    // restart happened.
    const auto leaveFor = [&](double seconds) {
        world.SetFocus(false);
        world.Advance(seconds);
        world.SetFocus(true);
        world.AdvanceFor(0.5);
        return LoadedScenes();
    };
    EXPECT_THAT(leaveFor(119.9), IsEmpty());
    // Excuses the next absence only, however long it is; the later ones need the hold.
    System<IdleManager>().DisableNextReset();
    EXPECT_THAT(leaveFor(1000), IsEmpty());
    // Prevents restarts for as long as it is held, which is until the reset below.
    RestartHold hold = System<IdleManager>().PreventRestart();
    EXPECT_THAT(leaveFor(4000), IsEmpty());
    hold.reset();

    // A changed time scale and a raised id are left behind on purpose: the restart has to put the
    // scale back to 1 and clear the fader.
    world.clock.SetTimeScale(8);
    System<FaderManager>().SetLoadingActive(true, "SecureRequest");
    // Exactly 120 seconds are enough, while 119.9 above were not.
    EXPECT_THAT(leaveFor(120), ElementsAre("PreBoot"));
    EXPECT_EQ(world.clock.TimeScale(), 1);
    EXPECT_EQ(System<FaderManager>().fader->color.a, 0) << "what waited is gone with the old game";
}

TEST_F(SceneChanges, ARestartWaitsForARunningLoadAndForNoOther) {
    int resets = 0;
    IdleManager& idle = System<IdleManager>();
    int payments = 0;
    idle.saving.Add(idle, [&] { ++payments; });
    idle.resetting.Add(idle, [&] {
        ++resets;
        // Compared after resets has gone up, so it holds only if saving is raised before
        // resetting.
        EXPECT_EQ(payments, resets) << "what the load has brought is saved too";
    });
    loader().NextScene("Silverstone", LoadMode::Single);
    idle.RestartApp();
    // The race is still loading, so the restart has neither saved nor reset anything yet.
    EXPECT_EQ(payments + resets, 0);
    // Goes frame by frame and stops as soon as the reset is seen, so that the next call falls into
    // the middle of the restart.
    for (int frame = 0; frame < 10 && resets == 0; ++frame) world.Advance(0.02);
    ASSERT_EQ(resets, 1);
    // A second request during a restart must change nothing: resets is still 1 at the end.
    idle.RestartApp();
    world.AdvanceFor(0.5);
    EXPECT_THAT(LoadedScenes(), ElementsAre("PreBoot"));
    EXPECT_EQ(resets, 1);
}

TEST_F(SceneChanges, ARestartsCurtainLiftsForTheBootScreen) {
    System<PlayerStatus>().tutorialState = TutorialState::FIRSTRACE_WAIT_PROMPT_PITSTOP;
    System<IdleManager>().RestartApp();
    world.AdvanceFor(0.5);
    const Ref<Transition> curtain = Transition::GetOrCreateInstance();
    // The restart's own load is over by now, yet the curtain still catches touches. Only the load
    // of Boot makes it let go.
    EXPECT_TRUE(curtain->canvasGroup->blocksTouches);
    loader().NextScene("Boot", LoadMode::Single);
    world.AdvanceFor(0.5);
    EXPECT_FALSE(curtain->canvasGroup->blocksTouches);
}

} // namespace
} // namespace torvane
