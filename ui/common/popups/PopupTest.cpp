#include "core/events/EventService.h"
#include "core/services/PlayerStatus.h"
#include "engine/base/Log.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ContentSource.h"
#include "engine/scene/Template.h"
#include "engine/ui/UserInterface.h"
#include "ui/common/popups/PopupController.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using testing::ElementsAre;

class Popups : public testing::Test {
protected:
    Popups() {
        UseContent(OpenContent());
        world.System<UserInterface>();
        for (const char* name : {"First", "Second", "WelcomePopup", "Panel_RacingCrew", "WeatherCondition"}) {
            world.System<Resources>().Put<Template>(
                std::string("Prefabs/UI/Popups/Panels/") + name,
                std::make_shared<const Template>("Test.xml", "<Object name='Popup'><PopupInfo/></Object>"));
        }
        world.scenes.Active().Create("bus").Add<EventService>();
        Copy(*world.System<Resources>().Load<Template>("Prefabs/UI/Popups/PopupController"));
    }
    PopupController& popups() { return PopupController::Instance(); }
    void PressBack() {
        world.input.PressKey(Key::Escape);
        world.Advance(0.02);
        world.input.ReleaseKey(Key::Escape);
        world.Advance(0.02);
    }

    LogCapture log;
    World world;
};

TEST_F(Popups, TheQueueShowsOneAfterTheOther) {
    struct Listener : Component {
        void HearEnd(const PopupQueueEnd&) { ++ends; }
        int ends = 0;
    };
    auto& listener = world.scenes.Active().Create("listener").Add<Listener>();
    EventService::Instance().AddListener(listener, &Listener::HearEnd);
    popups().AddPopupToQueue("First");
    popups().AddPopupToQueue("Second");
    popups().AddPopupFirst("WelcomePopup");
    popups().BlockPopupQueue = true;
    popups().OpenPopupQueue();
    world.Advance(0.02);
    EXPECT_EQ(popups().OpenedPanel(), "");
    popups().BlockPopupQueue = false;
    std::vector<std::string> shown;
    for (int i = 0; i < 3; ++i) {
        world.Advance(0.02);
        shown.push_back(popups().OpenedPanel());
        EXPECT_EQ(listener.ends, 0);
        popups().ClosePopup();
    }
    EXPECT_THAT(shown, ElementsAre("WelcomePopup", "First", "Second"));
    EXPECT_EQ(listener.ends, 1);
    EXPECT_EQ(popups().PanelIndex("welcomepopup", true), 0);
    EXPECT_EQ(popups().PanelIndex("welcomepopup", false), -1);
}

TEST_F(Popups, CopiesAreUsedAgainOnTheNormalLayerOnly) {
    for (int i = 0; i < 2; ++i) {
        popups().OpenPanel("First", false, true, true);
        popups().OpenPanelFullscreen("First");
        popups().ClosePopup();
    }
    EXPECT_EQ(popups().m_panelsParent->Children().size(), 1u);
    EXPECT_EQ(popups().m_fullscreenPanelsParent->Children().size(), 2u);
    EXPECT_THROW(popups().OpenPanel("../Button", false, true, true), std::invalid_argument);
}

TEST_F(Popups, TheBackKeyClosesWhatMayClose) {
    popups().m_unclosablePopups = {"Second"};
    popups().OpenPanel("Second", false, true, true);
    PressBack();
    EXPECT_EQ(popups().OpenedPanel(), "Second");
    popups().OpenPanel("First", false, true, true);
    world.System<PlayerStatus>().tutorialState = 40;
    PressBack();
    EXPECT_EQ(popups().OpenedPanel(), "First");
    world.System<PlayerStatus>().tutorialState = 62;
    PressBack();
    EXPECT_EQ(popups().OpenedPanel(), "");
}

TEST_F(Popups, TheRacingCrewLeadsOnToTheWeatherOnce) {
    world.System<Settings>().SetInt("HasSeenRacingCrew", 1);
    popups().OpenPanel("Panel_RacingCrew", false, true, true);
    popups().ClosePopup();
    EXPECT_EQ(popups().OpenedPanel(), "WeatherCondition");
    popups().ClosePopup();
    popups().OpenPanel("Panel_RacingCrew", false, true, true);
    popups().ClosePopup();
    EXPECT_EQ(popups().OpenedPanel(), "");
}

TEST_F(Popups, TheBackKeyAsksToQuitOnAMainScreenOnly) {
    Copy(Template("Test.xml",
                  "<Canvas name='Garage'><BackKeyQuits screensAbove='Workshop'/>"
                  "<Object name='Workshop'/></Canvas>"));
    const auto answer = [&] {
        PressBack();
        return popups().OpenedPanel();
    };
    EXPECT_EQ(answer(), "") << "the workshop is open";
    world.FindObject("Workshop")->SetActive(false);
    world.Advance(0.02);
    world.System<PlayerStatus>().tutorialState = 61;
    EXPECT_EQ(answer(), "");
    world.System<PlayerStatus>().tutorialState = 62;
    EXPECT_EQ(answer(), "QuitGameConfirmationPopup");
    EXPECT_EQ(answer(), "") << "the same key closes the question and doesn't ask again";
    EXPECT_EQ(answer(), "QuitGameConfirmationPopup");
}

TEST_F(Popups, TheQuitQuestionEndsTheGameOrGoes) {
    popups().OpenPanel("QuitGameConfirmationPopup", false, false, true).Init();
    world.AdvanceFor(0.3);
    const auto tap = [&](const char* name) {
        const Vector2 place = world.FindObject(name)->Get<Rectangle>()->ScreenRect().Center();
        world.input.Press(place);
        world.input.Release(place);
        world.AdvanceFor(0.1);
    };
    EXPECT_FALSE(popups().QuitButton().Object().IsActive());
    tap("Stay");
    EXPECT_EQ(popups().OpenedPanel(), "");
    EXPECT_FALSE(world.IsQuitting());
    popups().OpenPanel("QuitGameConfirmationPopup", false, false, true).Init();
    world.AdvanceFor(0.3);
    tap("Quit");
    EXPECT_TRUE(world.IsQuitting());
}

} // namespace
} // namespace torvane
