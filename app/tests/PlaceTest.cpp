/*
 * Drives the home and the headquarters through taps, raised events and a clock that moves only
 * when a test advances it, then reads the result from the live camera, the fader, the popups and
 * the announced visits. A tap on a building starts a visit: the camera zooms in, the entry is
 * announced behind the dark, and leaving runs the same way back. Most checks therefore depend on
 * how many seconds have passed since the last step. Building levels have to be set before the
 * facilities are opened, and listeners have to exist before the visit they follow.
 */
#include "app/tests/HomeFixture.h"
#include "app/tests/WithoutShop.h"
#include "core/events/EventService.h"
#include "core/scenes/ChangeScene.h"
#include "core/scenes/FaderManager.h"
#include "core/scenes/SceneEvents.h"
#include "engine/device/DeviceInfo.h"
#include "engine/scene/LayoutValue.h"
#include "engine/scene/view/Camera.h"
#include "engine/scene/view/CameraBrain.h"
#include "hq/rules/CreationService.h"
#include "hq/screens/BuildingEvents.h"
#include "hq/screens/place/BuildingModel.h"
#include "hq/screens/place/BuildingVisit.h"
#include "ui/common/HomeStage.h"
#include "ui/common/home/BottomPanelController.h"
#include "ui/common/popups/PopupController.h"
#include "ui/shell/BackKeyQuits.h"

namespace torvane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// The player is at home, with the headquarters' scenes around him.
class Place : public HomeTest {
protected:
    // The scenes with a camera that is on.
    std::vector<std::string> Shown() const {
        // One entry for each camera found, so a scene with two cameras on would appear twice and
        // fail a comparison with a single name.
        std::vector<std::string> shown;
        for (const Camera* camera : world.FindAll<Camera>()) shown.push_back(camera->Object().GetScene().Name());
        return shown;
    }

    // His factory alone stands, as on the first day.
    void BeginAnew() { Player().Buildings = BuildingLevels(std::vector<int32_t>{0, 1}); }
    // The short advance gives the tab time to settle before a test presses a building or reads the
    // camera.
    void OpenFacilities() {
        Press("Facilities");
        world.AdvanceFor(0.1);
    }
    // Ends a construction without waiting out its time. It has to have been begun with
    // CreateBuilding, because the search result is dereferenced at once.
    void Finish(BuildingType type) { System<TimedJobs>().SetEventDone(*creation.FindConstruction(type)); }
    // Of a building's model: "DRIVER_1".
    std::string ModelOf(const std::string& building) const {
        // The first node's name holds both building and level, so one string shows which step of
        // the model is in place.
        const auto& shown = world.FindObject(building)->Get<BuildingModel>()->buildingObject->GetModel();
        return shown->nodes.front().name;
    }
    // An object that doesn't exist counts as unseen, just as an inactive one does, so callers
    // needn't know which of the two applies.
    bool IsSeen(const std::string& object) const {
        const SceneObject* found = world.FindObject(object);
        return found && found->IsActive();
    }

    std::string LiveCamera() const { return world.Find<CameraBrain>()->Live()->Object().Name(); }
    // Even the last trace of a fade counts as dark, so a false result means that the fade has
    // ended completely.
    bool IsDark() const { return System<FaderManager>().fader->color.a > 0; }

    CreationService& creation = System<CreationService>();
};

TEST_F(Place, ShowsOneOfItsScenesAtATime) {
    // Reads the cameras right after the event, with no frame between, so the switch has to happen
    // while the event is being raised.
    const auto shownAfter = [&](const auto& news) {
        EventService::Raise(news);
        return Shown();
    };
    EXPECT_THAT(Shown(), ElementsAre("MainView_Garage"));
    EXPECT_THAT(shownAfter(OnBuildingTapped{}), ElementsAre("HQ"));
    EXPECT_EQ(world.scenes.Active().Name(), "HQ");
    EXPECT_THAT(shownAfter(OnCarTapped{}), ElementsAre("Garage_HQ"));
    EXPECT_THAT(shownAfter(OnReserveTapped{}), ElementsAre("MainView_Extend"));
    // The leaderboards and the wheel leave none of these cameras on. The last step then shows that
    // the garage comes back from that state.
    EXPECT_THAT(shownAfter(OnLeaderboardsLoaded{}), IsEmpty());
    EXPECT_THAT(shownAfter(OnWheelSpinLoaded{}), IsEmpty());
    EXPECT_THAT(shownAfter(OnHQScenesLoaded{}), ElementsAre("MainView_Garage"));
}

// Follows the visits as the building's screen does.
class ScreenOfBuildings : public Tracked {
public:
    // Listens from its construction on, so a test creates it before the first visit; an entry
    // announced earlier would be missed.
    ScreenOfBuildings() {
        System<EventService>().AddListener(*this, &ScreenOfBuildings::HearEntered);
        System<EventService>().AddListener(*this, &ScreenOfBuildings::HearLeft);
    }
    BuildingType shown = BuildingType::EMPTY;

private:
    void HearEntered(const OnBuildingEntered& news) { shown = news.building; }
    // A leave has to name the building entered last. One announced without an entry, or announced
    // twice, meets EMPTY here and fails the test that is running.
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
    // One frame lets the opened tab take effect before the first attempt to enter.
    world.Advance(0.02);
    {
        // While somebody else holds the stage, no visit may begin. The block ends the hold, so the
        // next attempt is free to succeed.
        const StageHold show = System<HomeStage>().Take();
        visit.EnterBuilding(BuildingType::FACTORY);
        EXPECT_TRUE(visit.IsClosed());
    }
    // The first wish wins: DRIVER follows while the visit to ENGINE is already on its way, and the
    // screen still ends up with ENGINE. The camera goes to Zoom_FACTORY, the view that ENGINE is
    // visited through.
    visit.EnterBuilding(BuildingType::ENGINE);
    visit.EnterBuilding(BuildingType::DRIVER);
    world.AdvanceFor(0.7);
    EXPECT_EQ(LiveCamera(), "Zoom_FACTORY");
    EXPECT_EQ(screen.shown, BuildingType::EMPTY) << "one could still see it come";
    // The entry falls between 0.7 and 1.4 seconds after the tap, and by the end of that span the
    // fade has cleared as well.
    world.AdvanceFor(0.7);
    EXPECT_EQ(screen.shown, BuildingType::ENGINE);
    EXPECT_FALSE(IsDark());

    // The dark begins at once, while the leave is announced later, so the building's screen
    // doesn't vanish in plain sight. After 0.6 seconds both the leave and the fade are over.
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
    // The times cut the visit at different stages: 0.4 lies before the entry is announced, 2.0
    // lies well inside. After an early cut no leave may be announced for MARKETING, since the
    // listener still holds EMPTY and would fail.
    for (const double seconds : {0.4, 0.8, 1.0, 2.0}) {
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
            // Opening the tab again shows whether the broken visit left its zoom camera live.
            EventService::Raise(OnBuildingTapped{});
            world.Advance(0.02);
            EXPECT_EQ(LiveCamera(), "Free") << seconds;
        }
    }
}

// A race, or a restart.
TEST_F(Place, IsWholeAgainAfterItWasLeftFromInside) {
    for (const double seconds : {0.4, 2.0}) {
        OpenFacilities();
        Press("FACTORY");
        world.AdvanceFor(seconds);
        // Loading a single scene replaces the others without any wish to close the visit, so the
        // visit has to clean up after itself, both on its way in and once inside.
        world.scenes.Load("MainView_Extend", LoadMode::Single);
        world.AdvanceFor(0.6);
        EXPECT_FALSE(IsDark()) << seconds;
        System<ChangeScene>().GoHome(false);
        WaitUntil([] { return !System<ChangeScene>().IsLoading(); }, "the home");
    }
    // Only a fresh look at the facilities shows whether the second round, too, left nothing
    // behind.
    OpenFacilities();
    EXPECT_EQ(LiveCamera(), "Free");
}

TEST_F(Place, IsEnteredByATapOnABuilding) {
    BeginAnew();
    OpenFacilities();
    const ScreenOfBuildings screen;
    BuildingVisit& visit = System<BuildingVisit>();
    // At this level the driver's building can't be had yet, so the tap brings a message about the
    // level instead of a visit.
    Player().User.Level = 1;
    Press("DRIVER");
    EXPECT_TRUE(visit.IsClosed()) << "nothing stands there";
    const auto& notice = System<MainMenuController>().bottomMessageBox;
    EXPECT_THAT(notice->messageText->text, testing::HasSubstr("level"));
    Press("AllCards");
    EXPECT_FALSE(notice->panel->IsActive()) << "the cards have nothing to do with it";
    PressBack();
    // The gauge leads to the same notice as the empty plot. It was seen to be gone just before, so
    // it has to have been shown anew.
    Press("DriversGauge");
    EXPECT_TRUE(notice->panel->IsActive());
    Press("FACTORY");
    world.AdvanceFor(1);
    EXPECT_EQ(screen.shown, BuildingType::FACTORY);
    visit.LeaveBuilding();
    world.AdvanceFor(1);

    Drag({560, 900}, {200, 300});
    EXPECT_TRUE(visit.IsClosed()) << "a drag looks around";
    // A building under construction has a third answer to a tap: neither a visit nor the notice,
    // but the popup for speeding it up.
    creation.CreateBuilding(BuildingType::DRIVER);
    Press("DRIVER");
    EXPECT_TRUE(visit.IsClosed());
    EXPECT_EQ(Popup(), "FastTracking");
}

TEST_F(Place, IsOpenedByTheTutorialBuildingByBuilding) {
    UserService& team = System<UserService>();
    BuildingVisit& visit = System<BuildingVisit>();
    OpenFacilities();
    // The first entry spells out its tuple so that the type of the braced ones follows from it.
    // Each step names a building that has to stay shut and the one that opens.
    for (const auto& [state, closed, open] : {std::tuple(TutorialState::HQ_ENTER_FACTORY, "DRIVER", "FACTORY"),
                                              {TutorialState::HQ_ENTER_DRIVER, "FACTORY", "DRIVER"},
                                              {TutorialState::HQ_ENTER_MARKETING, "", "MARKETING"}}) {
        team.SetTutorialStep(state);
        if (*closed) Press(closed);
        EXPECT_TRUE(visit.IsClosed()) << closed;
        Press(open);
        // The step may move on only once the inside is seen: not yet after 0.9 seconds, but by
        // 1.1.
        world.AdvanceFor(0.9);
        EXPECT_EQ(team.User.TutoState, state) << "he hasn't seen it yet";
        world.AdvanceFor(0.2);
        // The step that follows is the next enumerator in each of the three cases, so inserting
        // one between them would break this comparison.
        EXPECT_EQ(static_cast<int>(team.User.TutoState), static_cast<int>(state) + 1);
        visit.LeaveBuilding();
        world.AdvanceFor(1);
    }
}

TEST_F(Place, ShowsANewBuildingAndLeadsInside) {
    BeginAnew();
    OpenFacilities();
    const ScreenOfBuildings screen;
    EXPECT_EQ(ModelOf("DRIVER"), "DRIVER_0");
    creation.CreateBuilding(BuildingType::DRIVER);
    world.AdvanceFor(0.1);
    EXPECT_TRUE(FindPart(*world.FindObject("DRIVER"), "Now.Scaffold")->IsActive());
    Finish(BuildingType::DRIVER);
    // Long enough for the finished building to replace the scaffold and for the camera to reach
    // its show, which holds the stage meanwhile.
    world.AdvanceFor(1.9);
    EXPECT_EQ(ModelOf("DRIVER"), "DRIVER_1");
    EXPECT_EQ(LiveCamera(), "Show_DRIVER");
    EXPECT_TRUE(System<HomeStage>().IsTaken());
    Tap({560, 1000});
    EXPECT_EQ(LiveCamera(), "Show_DRIVER") << "whoever taps at once would miss it";
    // A tap counts only after the show has run for a while. This second one leads straight into
    // the building and gives the stage back.
    world.AdvanceFor(4);
    Tap({560, 1000});
    world.AdvanceFor(1);
    EXPECT_EQ(screen.shown, BuildingType::DRIVER);
    EXPECT_FALSE(System<HomeStage>().IsTaken());
    // A building that had its show is no longer unseen, so no message will follow for it.
    EXPECT_THAT(creation.Unseen(), IsEmpty());
}

// Each construction ends once, with one show or with one message.
TEST_F(Place, TellsOfWhatWasBuiltWhileNobodyLooked) {
    BeginAnew();
    creation.CreateBuilding(BuildingType::DRIVER);
    creation.CreateBuilding(BuildingType::RACING_CREW);
    creation.CreateBuilding(BuildingType::ENGINE);
    // Finished before the facilities are opened, so the model already stands on arrival and a
    // message takes the place of the show.
    Finish(BuildingType::DRIVER);
    OpenFacilities();
    EXPECT_EQ(ModelOf("DRIVER"), "DRIVER_1");
    EXPECT_EQ(LiveCamera(), "Free");
    world.AdvanceFor(1.5);
    EXPECT_TRUE(IsSeen("StaffMessage"));

    BuildingVisit& visit = System<BuildingVisit>();
    Press("StaffMessage");
    EXPECT_EQ(visit.Building(), BuildingType::DRIVER);
    world.AdvanceFor(1);
    // Two constructions end during a visit. Their shows wait for the way out and then run one
    // after the other, RACING_CREW first.
    Finish(BuildingType::RACING_CREW);
    Finish(BuildingType::ENGINE);
    world.AdvanceFor(1);
    EXPECT_EQ(LiveCamera(), "Zoom_DRIVER") << "a show waits until he is out again";
    visit.LeaveBuilding();
    world.AdvanceFor(3);
    EXPECT_EQ(LiveCamera(), "Show_RACING_CREW");

    // Another tab in the middle of it: the building stands, and the one that was still to be shown has its message.
    System<BottomPanelController>().OnHqClicked(false);
    world.AdvanceFor(0.1);
    EXPECT_FALSE(System<HomeStage>().IsTaken());
    OpenFacilities();
    EXPECT_EQ(LiveCamera(), "Free");
    EXPECT_EQ(ModelOf("RACING_CREW"), "RACING_CREW_1");
    // ENGINE shows in the factory's model: the factory began at level 1 and nothing was built on
    // it directly, yet its model is now the second.
    EXPECT_EQ(ModelOf("FACTORY"), "FACTORY_2");
    // RACING_CREW's show had begun, so it counts as seen although it was cut short. ENGINE's had
    // not, so it stays in the list and gets the message.
    EXPECT_THAT(creation.Unseen(), ElementsAre(BuildingType::ENGINE));
    world.AdvanceFor(1.5);
    EXPECT_TRUE(IsSeen("StaffMessage"));
    world.AdvanceFor(10);
    EXPECT_FALSE(IsSeen("StaffMessage"));
    // Leaving and coming back would bring the message again if being told weren't remembered.
    Press("HQ");
    OpenFacilities();
    world.AdvanceFor(1.5);
    EXPECT_FALSE(IsSeen("StaffMessage")) << "he has been told";
}

TEST_F(Place, CanBeLookedAtFromAllSidesWithinItsBox) {
    OpenFacilities();
    world.AdvanceFor(4);
    // Reads the pose of the Free camera itself, whichever camera is live at that moment.
    const auto camera = [&] { return world.FindObject("Free")->LocalPose(); };
    const Vector3 start = camera().position;
    Drag({560, 1000}, {-120, 0});
    EXPECT_GT(std::abs(camera().position.x - start.x), 1);
    EXPECT_EQ(camera().position.y, start.y);
    // Twelve wide drags ask for far more than the box allows, so the distance from the start shows
    // the limit and not the length of the drags.
    for (int i = 0; i < 12; ++i) Drag({900, 1000}, {-700, 0});
    world.AdvanceFor(1);
    EXPECT_LT(std::abs(camera().position.x - start.x), 12);

    // Two fingers that spread come nearer, and turn it no further than it may be turned.
    world.input.Press({400, 1000}, 0);
    world.input.Press({700, 1000}, 1);
    world.Advance(0.02);
    Vector2 reach;
    // The fingers start 150 from their middle. In thirty steps that distance grows to 450 while
    // the line between them turns by 1.5 radians, about 86 degrees, so one gesture asks for
    // nearness and for too much turning.
    for (int i = 1; i <= 30; ++i) {
        const float angle = static_cast<float>(i) * 0.05f;
        reach = Vector2{std::cos(angle), std::sin(angle)} * static_cast<float>(150 + 10 * i);
        world.input.Move(Vector2{550, 1000} - reach, 0);
        world.input.Move(Vector2{550, 1000} + reach, 1);
        world.Advance(0.02);
    }
    world.input.Release(Vector2{550, 1000} - reach, 0);
    world.input.Release(Vector2{550, 1000} + reach, 1);
    world.AdvanceFor(0.5);
    EXPECT_LT(camera().position.y, start.y - 5);
    // Turns the camera's forward axis into world space. Its angle from the negative z axis, seen
    // from above, is the turn, and it has to stop at 20 degrees although the fingers went much
    // further.
    const Vector3 ahead = camera().rotation * Vector3{0, 0, 1};
    EXPECT_NEAR(std::abs(std::atan2(ahead.x, -ahead.z)) / kDegrees, 20, 0.1f);

    EventService::Raise(OnBuildingTapped{});
    world.AdvanceFor(6);
    EXPECT_LT(Distance(camera().position, start), 0.1f) << "the tab, once more, shows it all again";
}

TEST_F(Place, StandsWhateverThePlayerDoes) {
    // Races are another story, and so are the tracks, which can't be left before all is collected, another account, and
    // the end of the game.
    world.FindObject("Tracks")->SetActive(false);
    world.FindObject("Profile")->SetActive(false);
    world.Find<BackKeyQuits>()->SetEnabled(false);
    CloseRaces();
    CloseShop();
    // The seed is part of each message, so a failing run can be repeated alone.
    for (const int32_t seed : {1, 2, 3, 4}) {
        OpenFacilities();
        PlayAtRandom(seed, 60);
        // Back out of wherever that has led.
        for (int i = 0; i < 10 && !CanPress("Facilities"); ++i) {
            PressBack();
            world.AdvanceFor(1.5);
        }
        OpenFacilities();
        EXPECT_FALSE(System<HomeStage>().IsTaken()) << seed;
        EXPECT_FALSE(SceneCamerasOff::IsHeld()) << seed;
        EXPECT_FALSE(IsDark()) << seed;
        EXPECT_EQ(LiveCamera(), "Free") << seed;
        // Clean flags aren't enough: a complete visit has to work after the random taps too.
        Press("FACTORY");
        world.AdvanceFor(1);
        EXPECT_EQ(System<BuildingVisit>().Building(), BuildingType::FACTORY) << seed;
        System<BuildingVisit>().LeaveBuilding();
        world.AdvanceFor(1);
    }
}

TEST_F(Place, HasItsLampsOnWhenItIsEveningForThePlayer) {
    OpenFacilities();
    DeviceInfo& device = System<DeviceInfo>();
    // Takes both sides of each border: 17 and 18 for the evening, 5 and 6 for the morning. The
    // offset serves as the local hour, which needs a clock just after midnight UTC; five rounds
    // move it by little more than five minutes.
    for (const int hour : {6, 17, 18, 23, 5}) {
        device.utcOffset = std::chrono::hours{hour};
        // More than a minute passes, so lamps that look at the time only now and then have noticed
        // the new hour.
        world.AdvanceFor(61);
        const bool isEvening = hour < 6 || hour >= 18;
        EXPECT_EQ(IsSeen("Night"), isEvening) << hour;
        EXPECT_EQ(IsSeen("Day"), !isEvening) << hour;
    }
}

TEST_F(Place, PlaysAFilmForWhoeverRests) {
    OpenFacilities();
    world.AdvanceFor(5.5);
    EXPECT_EQ(LiveCamera(), "Flight");
    // This tap only ends the film. The tap on the factory further down ends it and enters the
    // building at once.
    Tap(world.screen.Size() * Vector2{0.5f, 0.17f});
    EXPECT_EQ(LiveCamera(), "Free");
    world.AdvanceFor(5.5);
    EXPECT_EQ(LiveCamera(), "Flight");
    Press("FACTORY");
    EXPECT_FALSE(System<BuildingVisit>().IsClosed()) << "he enters what he has seen";
}

} // namespace
} // namespace torvane
