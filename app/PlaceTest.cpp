/*
 * Checks which scene of the home shows after a tab's news, and how a visit to a building begins
 * and ends. The fixture goes home and waits for the scenes, then tests raise events or call
 * BuildingVisit and let time pass in measured steps. What they look at is the cameras that are on,
 * the live camera, the fader's darkness and the building that a listening screen believes to be
 * open. An error logged on the way fails the test.
 */
#include "app/preview/SampleGame.h"
#include "core/events/EventService.h"
#include "core/scenes/ChangeScene.h"
#include "core/scenes/FaderManager.h"
#include "core/scenes/SceneEvents.h"
#include "engine/base/Log.h"
#include "engine/scene/view/Camera.h"
#include "engine/scene/view/CameraBrain.h"
#include "engine/ui/ScriptedPlayer.h"
#include "hq/screens/BuildingEvents.h"
#include "hq/screens/place/BuildingVisit.h"
#include "ui/common/StageHold.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// The player is at home, with the headquarters' scenes around him.
class Place : public testing::Test {
protected:
    Place() {
        world.screen.Resize({1126, 2000});
        System<ChangeScene>().GoHome(false);
        player.WaitUntil([this] { return world.scenes.IsLoaded("MainView_Extend"); }, "the home");
        world.AdvanceFor(1);
    }
    ~Place() override { EXPECT_THAT(errors.Texts(Log::Level::Error), IsEmpty()); }

    // The scenes with a camera that is on.
    std::vector<std::string> Shown() const {
        // One name per camera, so a scene with two of them would be listed twice. Expecting a
        // single name therefore also expects a single camera.
        std::vector<std::string> shown;
        for (const Camera* camera : world.FindAll<Camera>()) shown.push_back(camera->Object().GetScene().Name());
        return shown;
    }

    std::string LiveCamera() const { return world.Find<CameraBrain>()->Live()->Object().Name(); }
    bool IsDark() const { return System<FaderManager>().fader->color.a > 0; }

    // Declared before the game, so that it catches errors from the game's start as well.
    LogCapture errors;
    SampleGame game;
    World& world = game.world;
    ScriptedPlayer player;
};

TEST_F(Place, ShowsOneOfItsScenesAtATime) {
    // No frame passes between the news and the look, so the scenes have to be switched while the
    // event is being raised.
    const auto shownAfter = [&](const auto& news) {
        EventService::Raise(news);
        return Shown();
    };
    EXPECT_THAT(Shown(), ElementsAre("MainView_Garage"));
    EXPECT_THAT(shownAfter(OnBuildingTapped{}), ElementsAre("HQ"));
    EXPECT_EQ(world.scenes.Active().Name(), "HQ");
    EXPECT_THAT(shownAfter(OnCarTapped{}), ElementsAre("Garage_HQ"));
    EXPECT_THAT(shownAfter(OnReserveTapped{}), ElementsAre("MainView_Extend"));
    EXPECT_THAT(shownAfter(OnLeaderboardsLoaded{}), ElementsAre("MainView_Garage"));
    // The wheel leaves none of these cameras on, and the news after it has to bring the garage
    // back.
    EXPECT_THAT(shownAfter(OnWheelSpinLoaded{}), IsEmpty());
    EXPECT_THAT(shownAfter(OnHQScenesLoaded{}), ElementsAre("MainView_Garage"));
}

// Follows the visits as the building's screen does.
class ScreenOfBuildings : public Tracked {
public:
    ScreenOfBuildings() {
        System<EventService>().AddListener(*this, &ScreenOfBuildings::HearEntered);
        System<EventService>().AddListener(*this, &ScreenOfBuildings::HearLeft);
    }
    BuildingType shown = BuildingType::EMPTY;

private:
    void HearEntered(const OnBuildingEntered& news) { shown = news.building; }
    // News of leaving must match the building entered last. A second one for the same visit would
    // meet EMPTY here and fail.
    void HearLeft(const OnBuildingLeft& news) {
        EXPECT_EQ(news.building, shown);
        shown = BuildingType::EMPTY;
    }
};

TEST_F(Place, IsLeftForABuildingAndBackThroughTheDark) {
    const ScreenOfBuildings screen;
    BuildingVisit& visit = System<BuildingVisit>();
    visit.EnterBuilding(BuildingType::FACTORY);
    EXPECT_TRUE(visit.IsClosed()) << "another tab is open";

    EventService::Raise(OnBuildingTapped{});
    world.Advance(0.02);
    {
        // While the hold lives, a visit can't begin. It ends with this block, so the next call is
        // heard.
        const StageHold show;
        visit.EnterBuilding(BuildingType::FACTORY);
        EXPECT_TRUE(visit.IsClosed());
    }
    // The first call wins: the second comes while the visit is already on its way, and ENGINE is
    // what shows in the end.
    visit.EnterBuilding(BuildingType::ENGINE);
    visit.EnterBuilding(BuildingType::DRIVER);
    // Halfway the camera is already close, but the screen has heard nothing. After 1.4 seconds in
    // sum it has, and the dark is over.
    world.AdvanceFor(0.7);
    EXPECT_EQ(LiveCamera(), "Zoom_FACTORY");
    EXPECT_EQ(screen.shown, BuildingType::EMPTY) << "one could still see it come";
    world.AdvanceFor(0.7);
    EXPECT_EQ(screen.shown, BuildingType::ENGINE);
    EXPECT_FALSE(IsDark());

    // Darkness falls at once, while the news of leaving comes only behind it, so the screen still
    // shows the building for now.
    visit.LeaveBuilding();
    EXPECT_TRUE(IsDark());
    EXPECT_EQ(screen.shown, BuildingType::ENGINE);
    world.AdvanceFor(0.6);
    EXPECT_EQ(screen.shown, BuildingType::EMPTY);
    EXPECT_EQ(LiveCamera(), "Free");
    EXPECT_FALSE(IsDark());
}

TEST_F(Place, EndsAVisitWhereverItIs) {
    const ScreenOfBuildings screen;
    BuildingVisit& visit = System<BuildingVisit>();
    // From the test above, a visit isn't yet entered after 0.7 seconds and is after 1.4. These
    // moments therefore catch it on the way in, around the change and well inside.
    for (const double seconds : {0.4, 0.8, 1.0, 2.0}) {
        // The eight visits share one world, so each also shows that the one before has left
        // nothing behind.
        for (const bool byTab : {true, false}) {
            EventService::Raise(OnBuildingTapped{});
            world.Advance(0.02);
            visit.EnterBuilding(BuildingType::MARKETING);
            world.AdvanceFor(seconds);
            if (byTab)
                EventService::Raise(OnHQScenesLoaded{});
            else
                EventService::Raise(OnBuildingCloseWanted{});
            world.AdvanceFor(0.6);
            EXPECT_TRUE(visit.IsClosed()) << seconds;
            EXPECT_EQ(screen.shown, BuildingType::EMPTY) << seconds;
            EXPECT_FALSE(IsDark()) << seconds;
            // Opening the tab again must find the free camera, not the zoom of the visit that was
            // broken off.
            EventService::Raise(OnBuildingTapped{});
            world.Advance(0.02);
            EXPECT_EQ(LiveCamera(), "Free") << seconds;
        }
    }
}

} // namespace
} // namespace torvane
