/*
 * Tests the guide from the player's side: what he sees, what his taps reach and whether the race
 * waits. The fixture holds a guide of its own; Say asks it for a message by name and counts in
 * `ends` how often the end of one is reported. Tests move the world on themselves, so a check
 * right after a call shows what happens at once, and one after a frame what the objects do in
 * their own time. Where controls are lifted, the names of the pressed buttons tell what was within
 * reach.
 */
#include "core/content/BuiltInData.h"
#include "core/events/EventService.h"
#include "engine/base/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/FirstLook.h"
#include "engine/ui/InterfaceFixture.h"
#include "onboarding/screens/TutorialGuide.h"
#include "race/hud/radio/HudEvents.h"
#include "race/hud/top/RaceOptionsMenu.h"
#include "ui/common/popups/PopupController.h"

#include <gmock/gmock.h>
#include <set>

namespace torvane {
namespace {

class Guided : public InterfaceFixture {
protected:
    bool Say(std::string_view name) {
        // The empty text has the guide look up the words under the message's name.
        return guide.ShowMessage(name, {}, [this] { ++ends; });
    }

    LogCapture log;
    TutorialGuide guide;
    RaceModel& race = System<RaceModel>();
    int ends = 0;
};

TEST_F(Guided, EveryMessageIsReadAndEndsAsItsSettingsSay) {
    std::set<std::string> names;
    for (const MessageSettings& settings : ReadBuiltInData<MessageTable>("OnboardingMessages").messages) {
        SCOPED_TRACE(settings.name);
        // The insertion reports false for a name that was there before, so no two messages may
        // share one.
        EXPECT_TRUE(names.insert(settings.name).second);
        EXPECT_TRUE(System<Texts>().Has("Onboarding." + settings.name));
        ends = 0;
        ASSERT_TRUE(Say(settings.name));
        world.Advance(kFrame);
        EXPECT_EQ(race.IsPaused(), settings.stopsRace);
        Rectangle& text = The<Rectangle>("Text");
        EXPECT_LE(text.HeightAt(text.ActualSize().x), text.ActualSize().y) << "two lines";
        // Elsewhere than the last one, or he would have to see it first.
        const Vector2 place{names.size() % 2 == 0 ? 300.0f : 700.0f, 1500};
        // The set grows by one with each message, so the first is tapped at 700, the second at
        // 300, the third at 700 again.
        Tap(place);
        EXPECT_EQ(ends, 0) << "the first tap shows the whole text";
        if (settings.closesOnTap) EXPECT_EQ(The<Label>("Text").visibleCharacters, -1);
        Tap(place);
        EXPECT_EQ(ends, settings.closesOnTap ? 1 : 0);
        guide.CloseMessage();
        world.Advance(kFrame);
        // It comes to one either way: a message that the tap has closed isn't reported again, and
        // one that stayed open ends with CloseMessage.
        EXPECT_EQ(ends, 1);
        EXPECT_FALSE(race.IsPaused());
    }
    EXPECT_THAT(log.Texts(Log::Level::Error), testing::IsEmpty());
    // The log is kept for the whole test: no error up to here, then exactly one for the unknown
    // name.
    EXPECT_FALSE(Say("NOBODY_WROTE_THIS"));
    EXPECT_THAT(log.Texts(Log::Level::Error), testing::SizeIs(1));
}

TEST_F(Guided, TheRaceGoesOnHoweverAMessageEnds) {
    struct Case {
        const char* how;
        std::function<void()> end;
        int ends;
    };
    // The last column is what `ends` must be. The last two cases take away the listeners or the
    // object itself without ending the message, so nothing may follow it, yet the race has to go
    // on.
    for (const auto& [how, end, expected] :
         std::vector<Case>{{"done", [&] { guide.CloseMessage(); }, 1},
                           {"another comes", [&] { guide.ShowMessage("QUALIFYING_INTRO", {}, {}); }, 1},
                           {"the practice is over", [] { EventService::Raise(OnQualifResults{}); }, 1},
                           {"the race is over", [] { EventService::Raise(OnRaceResultPanelDisplay{}); }, 1},
                           {"the scenes change", [] { System<EventService>().RemoveAll(); }, 0},
                           {"its scene goes", [&] { DestroyNow(Named("GuideMessage(Clone)")); }, 0}}) {
        ends = 0;
        Say("FIRSTRACE_PROMPT_PUSH");
        EXPECT_TRUE(race.IsPaused());
        end();
        EXPECT_FALSE(race.IsPaused()) << how;
        EXPECT_EQ(ends, expected) << how;
        // A case may leave a message open, as the second does. It goes here, before the next round
        // counts from 0 again.
        guide.CloseMessage();
        world.Advance(kFrame);
    }
}

TEST_F(Guided, OnALyingScreenAMessageLeavesTheStandingsFree) {
    world.screen.Resize({1024, 768});
    Say("FIRSTRACE_PROMPT_TOPVIEW_RANK");
    world.AdvanceFor(1);
    // The bubble has to fit between 300 and the right edge at 1024.
    EXPECT_GT(Place("Bubble").x, 300);
    EXPECT_LE(Place("Bubble").High().x, 1024);
}

TEST_F(Guided, OnALowScreenAMessageAboveOpenControlsIsSeenWhole) {
    world.screen.Resize({896, 414});
    Say("FIRSTRACE_PROMPT_TIRE_CHOICE");
    world.AdvanceFor(1);
    // The upper edge of the bubble may not pass the screen's height of 414.
    EXPECT_LE(Place("Bubble").High().y, 414);
}

TEST_F(Guided, AMessageClosesTheCrewsRadio) {
    struct Radio : Tracked {
        void Hear(const OnRadioClosed&) { isClosed = true; }
        bool isClosed = false;
    } radio;
    System<EventService>().AddListener(radio, &Radio::Hear);
    Say("WEATHER_INTRO_RACE");
    // Asked without a frame in between: the radio must have been closed before ShowMessage
    // returned.
    EXPECT_TRUE(radio.isClosed);
}

TEST_F(Guided, TheBackKeyReadsOnLikeATap) {
    Say("LEADERBOARD_INTRO");
    // The first press completes the text and ends nothing, the second closes the message. The key
    // is let go in between, so that the second round is a press of its own.
    for (const int expected : {0, 1}) {
        world.AdvanceFor(0.6);
        world.input.PressKey(Key::Escape);
        world.Advance(kFrame);
        world.input.ReleaseKey(Key::Escape);
        world.Advance(kFrame);
        EXPECT_EQ(ends, expected);
    }
}

TEST_F(Guided, PopupsLieAboveAllOfItAndHideTheMessage) {
    PopupController& popups = System<PopupController>();
    Say("HQ_PRESENTATION");
    EXPECT_GT(popups.canvas->ShownOrder(), The<Canvas>("Safe").ShownOrder());
    for (const bool isOpen : {true, false}) {
        // Both branches have to be void here, so the result of Open is thrown away.
        isOpen ? static_cast<void>(popups.Open("Panel_Drivers")) : popups.ClosePopup();
        world.Advance(kFrame);
        // With the popup closed the bubble must be back: the message was hidden, not ended.
        EXPECT_EQ(world.FindObject("Bubble") == nullptr, isOpen);
    }
}

TEST_F(Guided, AScreenOverTheHomeHidesWhatWasSaidThere) {
    Show("<Canvas name='Cards' anchors='fill' order='3'><CoversHome/></Canvas>");
    SceneObject& cards = Named("Cards");
    // Off at first, so that the first message belongs to the home. The second is said while Cards
    // is open and belongs to that screen.
    cards.SetActive(false);
    const auto isRead = [&] {
        world.Advance(kFrame);
        return world.FindObject("Bubble") != nullptr;
    };
    Say("HQ_ENTER_FACTORY");
    EXPECT_TRUE(isRead());
    cards.SetActive(true);
    EXPECT_FALSE(isRead());
    Say("HQ_ON_LEVEL_2");
    EXPECT_TRUE(isRead()) << "of that screen";
    cards.SetActive(false);
    // The second message has replaced the first, and it stays although the screen it was said on
    // has closed.
    EXPECT_TRUE(isRead());
}

TEST_F(Guided, AScreenOverTheHomeHidesWhatIsLiftedThere) {
    Show(
        "<Image name='Sign' size='200 100'><Button/></Image>"
        "<Canvas name='Cards' anchors='fill' order='3'><CoversHome/>"
        "    <Image name='Card' size='200 100'><Button/></Image></Canvas>");
    std::string pressed;
    for (const char* name : {"Sign", "Card"})
        The<Button>(name).AddListener(race, [&pressed, name] { pressed += name; });
    guide.Lift(Named("Sign"), {});
    SceneObject& cards = Named("Cards");
    for (const bool isOpen : {true, false}) {
        cards.SetActive(isOpen);
        world.AdvanceFor(FirstLook::kSeconds, kFrame);
        EXPECT_EQ(world.FindObject("Light(Clone)") != nullptr, !isOpen);
        // Sign and Card have the same size and no position of their own, so this tap lands on
        // both. While Cards is open the Card takes it, afterwards the Sign does, which makes
        // CardSign.
        Tap("Sign");
    }
    EXPECT_EQ(pressed, "CardSign");
}

TEST_F(Guided, TheRacesSettingsHideWhatIsLiftedBehindThem) {
    Show("<Image name='Gauge' size='200 100'/><Copy name='RaceOptions' of='Prefabs/UI/Racing/RaceOptions'/>");
    auto& settings = *world.Find<RaceOptionsMenu>();
    // Even a light without hand or darkness has to go while the menu is open.
    guide.Lift(Named("Gauge"), {.hasHand = false, .isAlone = false});
    for (const bool isOpen : {true, false}) {
        isOpen ? settings.OpenMenu() : settings.CloseMenu();
        world.Advance(kFrame);
        EXPECT_EQ(world.FindObject("Light(Clone)") != nullptr, !isOpen);
    }
}

TEST_F(Guided, AHintEndsWithAScreenOverTheHome) {
    Show("<Image name='Sign' size='200 100'/><Canvas name='Cards' anchors='fill' order='3'><CoversHome/></Canvas>");
    SceneObject& cards = Named("Cards");
    cards.SetActive(false);
    guide.ShowHint(Named("Sign"), "Go and say hello!");
    world.Advance(kFrame);
    EXPECT_TRUE(world.FindObject("Bubble"));
    // Nobody takes the hint back here: the opening of the screen has to be enough.
    cards.SetActive(true);
    world.Advance(kFrame);
    EXPECT_FALSE(world.FindObject("Bubble"));
}

TEST_F(Guided, TheHandStaysOnTheScreenWhereverItsControlMoves) {
    Show("<Image name='Seat' size='200 100'><Button/></Image>");
    guide.Lift(Named("Seat"), {});
    // Far to the left, far to the right and back in the middle: the hand's centre must lie between
    // 0 and the screen's width for each.
    for (const float x : {-440.0f, 440.0f, 0.0f}) {
        The<Rectangle>("Seat").position = {x, 0};
        world.Advance(kFrame);
        const Rect hand = Place("Hand");
        EXPECT_GE(hand.Center().x, 0) << x;
        EXPECT_LE(hand.Center().x, world.screen.Size().x) << x;
    }
}

TEST_F(Guided, OnlyALiftedControlCanBePressedAndItStaysInItsPlace) {
    Show(
        "<Image name='A' size='200 100' position='-200 0'><Button/></Image>"
        "<Image name='B' size='200 100' position='200 0'><Button/></Image>");
    std::string pressed;
    for (const char* name : {"A", "B"}) The<Button>(name).AddListener(race, [&pressed, name] { pressed += name; });
    // Tells which buttons took a tap, in the order of the taps: A alone means that B was out of
    // reach, AB that both could be pressed.
    const auto tapBoth = [&] {
        pressed.clear();
        for (const char* name : {"A", "B"}) {
            world.AdvanceFor(FirstLook::kSeconds, kFrame);
            Tap(name);
        }
        return pressed;
    };
    SceneObject& control = Named("A");
    const Rect place = Place("A");

    guide.Lift(control, {.blinks = true});
    world.AdvanceFor(0.5);
    EXPECT_EQ(tapBoth(), "A");
    EXPECT_EQ(Place("A").Center(), place.Center());
    EXPECT_NEAR(Distance(Place("Light(Clone)").Center(), place.Center()), 0, 1);
    guide.PutBack(control);
    EXPECT_FALSE(guide.IsLifting());
    EXPECT_EQ(tapBoth(), "AB");
    guide.Lift(control, {.isAlone = false});
    EXPECT_EQ(tapBoth(), "AB") << "a hint darkens nothing";

    guide.Lift(control, {});
    The<Button>("A").isInteractable = false;
    world.Advance(kFrame);
    // A can't be pressed now, so if the dark stayed, neither button would answer and the player
    // would be stuck.
    EXPECT_EQ(tapBoth(), "B") << "never dark without something to press";
    The<Button>("A").isInteractable = true;
    world.Advance(kFrame);
    EXPECT_EQ(tapBoth(), "A");
    DestroyNow(control);
    world.Advance(kFrame);
    EXPECT_FALSE(guide.IsLifting());
    world.AdvanceFor(1);
    Tap("B");
    // Not cleared since the last tapBoth: its A is still there, and the single tap adds B. So B is
    // within reach again once the lifted control is gone.
    EXPECT_EQ(pressed, "AB");
}

} // namespace
} // namespace torvane
