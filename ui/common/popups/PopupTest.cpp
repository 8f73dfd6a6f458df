/*
 * Drives the popup controller in a small world with made-up layouts: a plain framed popup, one
 * that refuses the back key, one on the whole screen and one filled from a record. The tests open,
 * queue and close through the controller's public calls and look at what is open afterwards. Time
 * passes only where a test advances the world, so an expectation with no frame before it demands
 * that the change happens within the call itself.
 */
#include "core/boot/IdleManager.h"
#include "core/events/EventService.h"
#include "core/services/PlayerStatus.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/ContentSource.h"
#include "engine/scene/Template.h"
#include "engine/ui/UserInterface.h"
#include "ui/common/HomeStage.h"
#include "ui/common/OnboardingGuide.h"
#include "ui/common/popups/PopupController.h"

#include <gmock/gmock.h>

namespace torvane {

struct Greeting {
    static constexpr const char* kLayout = "Greeting";
    // Seen when the popup is opened by its layout's name, since Init then shows a default record.
    std::string name = "nobody";
};
class GreetingPopup : public PopupFor<Greeting> {
public:
    void Show(const Greeting& greeting) override {
        Log::Information("Hello " + greeting.name);
        // An empty name stands for a popup with nothing to say: it closes while the controller is
        // still filling it, so the call that opens it must cope with that.
        if (greeting.name.empty()) System<PopupController>().ClosePopup();
    }
    DERIVED_MEMBERS(PopupInfo)
};
COMPONENT(GreetingPopup)

namespace {

using testing::Contains;
using testing::ElementsAre;

class Popups : public testing::Test {
protected:
    Popups() {
        UseContent(OpenContent());
        System<UserInterface>();
        PutLayout("First", "PopupInfo");
        PutLayout("Second", "PopupInfo isClosedByBackKey='false'");
        PutLayout("Whole", "PopupInfo isFullscreen='true'");
        PutLayout("Greeting", "GreetingPopup");
        Copy(*System<Resources>().Load<Template>("Prefabs/UI/Popups/PopupController"));
        System<HomeStage>().home = world.scenes.Active().Create("Home").Add<CanvasGroup>();
    }
    void PutLayout(const std::string& name, const std::string& component) {
        // The component text becomes a tag, attributes included: "PopupInfo isFullscreen='true'"
        // sets that field on the popup.
        System<Resources>().Put<Template>(
            "Prefabs/UI/Popups/Panels/" + name,
            std::make_shared<const Template>("Test.xml", "<Object name='Popup'><" + component + "/></Object>"));
    }
    PopupController& popups() { return System<PopupController>(); }
    void PressBack() {
        // One frame sees the key down and the next sees it up, so a second call counts as a new
        // press.
        world.input.PressKey(Key::Escape);
        world.Advance(0.02);
        world.input.ReleaseKey(Key::Escape);
        world.Advance(0.02);
    }
    // The popups that open one after the other, each closed in its turn.
    std::vector<std::string> CloseAll() {
        std::vector<std::string> shown;
        // No frame passes between two rounds, so the list goes on only if ClosePopup has opened
        // the next popup before it returns.
        for (; !popups().OpenedPanel().empty(); popups().ClosePopup()) shown.push_back(popups().OpenedPanel());
        return shown;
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
    System<EventService>().AddListener(listener, &Listener::HearEnd);
    popups().AddPopupToQueue("First");
    popups().AddPopupToQueue("Of another version");
    popups().AddPopupToQueue(Greeting{""});
    popups().AddPopupToQueue("Second");
    // Nothing is open yet, so this merely goes to the head of the queue, before "First".
    popups().AddPopupFirst("Whole");
    // The stage stays taken for as long as this object lives; the reset below frees it and lets
    // the waiting queue start.
    auto show = System<HomeStage>().Take();
    popups().OpenPopupQueue();
    world.Advance(0.02);
    EXPECT_EQ(popups().OpenedPanel(), "") << "something else has the stage";
    show.reset();
    world.AdvanceFor(0.1);
    EXPECT_EQ(listener.ends, 0);
    // The unknown layout and the greeting that closes itself are passed over without stopping the
    // queue, and neither counts as its end.
    EXPECT_THAT(CloseAll(), ElementsAre("Whole", "First", "Second"));
    EXPECT_EQ(listener.ends, 1);
}

TEST_F(Popups, NothingIsOfferedWhileThePlayerIsToldWhatToDo) {
    struct Speaker : OnboardingGuide {
        bool IsSpeaking() const override { return speaks; }
        bool speaks = true;
    };
    auto guide = std::make_shared<Speaker>();
    world.Provide<OnboardingGuide>(guide);
    popups().AddPopupToQueue("First");
    popups().OpenPopupQueue();
    world.AdvanceFor(1);
    EXPECT_EQ(popups().OpenedPanel(), "");
    guide->speaks = false;
    world.AdvanceFor(0.1);
    EXPECT_EQ(popups().OpenedPanel(), "First");

    guide->speaks = true;
    popups().AddPopupToQueue("Second");
    // Added while "First" is open, so it counts as its continuation and may open although the
    // guide speaks. "Second" was queued the plain way and has to wait for silence.
    popups().AddPopupFirst("Whole");
    popups().ClosePopup();
    EXPECT_EQ(popups().OpenedPanel(), "Whole") << "it belongs to the one before";
    popups().ClosePopup();
    world.AdvanceFor(1);
    EXPECT_EQ(popups().OpenedPanel(), "");
    guide->speaks = false;
    world.AdvanceFor(0.1);
    EXPECT_EQ(popups().OpenedPanel(), "Second");
}

TEST_F(Popups, ARecordReachesItsPopup) {
    popups().Open(Greeting{"Ada"});
    popups().Open("Greeting");
    EXPECT_THAT(log.Texts(), Contains("Hello Ada"));
    EXPECT_THAT(log.Texts(), Contains("Hello nobody"));
    // The framed popup of the first call is used again by the second, so the parent holds one
    // child, not two.
    EXPECT_EQ(popups().panelsParent->Children().size(), 1u);
}

TEST_F(Popups, AMissingLayoutChangesNothing) {
    popups().Open("First");
    // A name that climbs out of the panels' folder is refused like an unknown one, and the open
    // popup stays.
    EXPECT_FALSE(popups().Open("../Button"));
    EXPECT_EQ(popups().OpenedPanel(), "First");
    popups().ClosePopup();
    EXPECT_FALSE(popups().Open("Nowhere"));
    EXPECT_FALSE(popups().canvas->Object().IsActive());
}

TEST_F(Popups, OnlyTheWholeScreenSwitchesCamerasOff) {
    popups().Open("First");
    EXPECT_FALSE(SceneCamerasOff::IsHeld());
    popups().Open("Whole");
    EXPECT_TRUE(SceneCamerasOff::IsHeld());
    popups().ClosePopup();
    EXPECT_FALSE(SceneCamerasOff::IsHeld());
}

TEST_F(Popups, OneAboveLeavesTheOneBelow) {
    // Once with a framed popup below, which shares its canvas with the greeting, and once with one
    // on the whole screen.
    for (const char* below : {"First", "Whole"}) {
        popups().AddPopupToQueue("Second");
        popups().Open(below);
        popups().OpenAbove(Greeting{"you"}, 30);
        EXPECT_EQ(popups().OpenedPanel(), "Greeting");
        popups().ClosePopup();
        EXPECT_EQ(popups().OpenedPanel(), below);
        // The object goes by its layout's name, though the template calls it "Popup".
        ASSERT_NE(world.FindObject(below), nullptr);
        // The canvas was raised for the greeting and has to come down again with it.
        EXPECT_LT(popups().canvas->order, 30);
        popups().ClosePopup();
        world.Advance(0.02);
        EXPECT_EQ(popups().OpenedPanel(), "Second") << "only now others come";
        // Leaves nothing open for the next round.
        popups().ClosePopup();
    }
}

TEST_F(Popups, OneAboveThatHasNothingToSayChangesNothing) {
    const int order = popups().canvas->order;
    popups().Open("First");
    // The greeting closes during this very call, so "First" and the canvas order must be restored
    // by the time it returns.
    popups().OpenAbove(Greeting{""}, order + 1);
    EXPECT_EQ(popups().OpenedPanel(), "First");
    EXPECT_EQ(popups().canvas->order, order);
}

TEST_F(Popups, OneThatTakesAnothersPlaceStaysInItsDark) {
    const Image& dark = *popups().backdrop;
    popups().Open("First");
    EXPECT_EQ(dark.color.a, 0);
    world.AdvanceFor(0.5);
    const float full = dark.color.a;
    EXPECT_GT(full, 0.5f);
    popups().LeaveFor("Second");
    // Taking another's place keeps the darkness exactly as it was; a fade starting again from 0
    // would flicker.
    EXPECT_EQ(dark.color.a, full);
    popups().ClosePopup();
    world.Advance(0.02);
    popups().Open("First");
    // After a real close and a frame, the fade begins anew.
    EXPECT_EQ(dark.color.a, 0);
}

TEST_F(Popups, NothingLeadsBackFromOneThatOnlyFollows) {
    popups().AddPopupToQueue("Whole");
    popups().Open("First");
    // The greeting closes itself at once, so the queue moves on to "Whole" and "First" is no
    // longer remembered. GoBack then finds nothing to return to and only closes.
    popups().LeaveForAWhile(Greeting{""});
    EXPECT_EQ(popups().OpenedPanel(), "Whole");
    popups().GoBack();
    world.Advance(0.02);
    EXPECT_EQ(popups().OpenedPanel(), "");
}

// What he lacks the money for is there again once he has bought some, also by way of another popup.
TEST_F(Popups, OneThatGivesWayForAWhileComesBack) {
    popups().AddPopupToQueue("Whole");
    popups().Open(Greeting{"you"});
    popups().LeaveForAWhile("First");
    // LeaveFor keeps the memory of the greeting, so GoBack leads from "Second" past "First" to it,
    // ahead of the queued "Whole".
    popups().LeaveFor("Second");
    popups().GoBack();
    world.Advance(0.02);
    EXPECT_EQ(popups().OpenedPanel(), "Greeting");
    popups().LeaveForAWhile("First");
    // A plain close, unlike GoBack, drops the greeting for good and lets the queue continue.
    popups().ClosePopup();
    world.Advance(0.02);
    EXPECT_EQ(popups().OpenedPanel(), "Whole") << "he has thought better of it";
    popups().GoBack();
    world.Advance(0.02);
    EXPECT_EQ(popups().OpenedPanel(), "");
}

TEST_F(Popups, TheQuitButtonsListenerGoesWithItsPopup) {
    int quits = 0;
    const auto openAndQuit = [&](bool listens) {
        popups().Open("First");
        if (listens) popups().EnableQuitButton(true, [&] { ++quits; });
        popups().QuitButton().Click();
    };
    openAndQuit(true);
    EXPECT_EQ(quits, 1);
    // The same layout opens again without a listener; the count stays at 1 only if the earlier one
    // was dropped with its showing.
    openAndQuit(false);
    EXPECT_EQ(quits, 1);
}

TEST_F(Popups, ARestartLeavesNothingOpen) {
    auto& idle = world.scenes.Active().Create("idle").Add<IdleManager>();
    popups().Open("First");
    popups().AddPopupToQueue("Second");
    world.Advance(0.02);
    idle.resetting();
    world.Advance(0.02);
    EXPECT_EQ(popups().OpenedPanel(), "");
    popups().Open("First");
    // Closing a popup would normally bring up the next one, but after a restart the queue rests
    // until OpenPopupQueue is called, and "Second" is still in it then.
    popups().ClosePopup();
    EXPECT_EQ(popups().OpenedPanel(), "") << "what waits isn't for the boot screen";
    popups().OpenPopupQueue();
    EXPECT_EQ(popups().OpenedPanel(), "Second");
}

TEST_F(Popups, TheBackKeyClosesWhatMayClose) {
    popups().Open("Second");
    PressBack();
    EXPECT_EQ(popups().OpenedPanel(), "Second");
    popups().Open("First");
    // The layout of "First" allows the back key, so from here the tutorial's state alone decides:
    // the same press is ignored now and closes the popup once the state is DONE.
    System<PlayerStatus>().tutorialState = TutorialState::FIRSTRACE_END;
    PressBack();
    EXPECT_EQ(popups().OpenedPanel(), "First");
    System<PlayerStatus>().tutorialState = TutorialState::DONE;
    PressBack();
    EXPECT_EQ(popups().OpenedPanel(), "");
}

} // namespace
} // namespace torvane
