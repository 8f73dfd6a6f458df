/*
 * Builds small screens from layout text and checks where widgets end up, what is drawn and which
 * taps are heard. Show creates a canvas and advances one frame, so that places can be read at
 * once; after changing a size or an anchor, a test advances the world again before it reads them.
 * What is drawn comes from the list that Draw returns. The screen begins with 1126 by 2000 pixels,
 * where a unit is a pixel and y runs upwards, so the expected numbers follow directly from the
 * layout.
 */
#include "engine/scene/LayoutValue.h"
#include "engine/scene/motion/ClipPlayer.h"
#include "engine/ui/Button.h"
#include "engine/ui/FirstLook.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/InterfaceFixture.h"
#include "engine/ui/Label.h"
#include "engine/ui/LineRendererHUD.h"
#include "engine/ui/Toggle.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class Interface : public InterfaceFixture {};

TEST_F(Interface, RectanglesHoldOnToTheirParents) {
    Show(R"(<Rectangle name="Panel" anchors="fill" margins="100 200 100 400">
                <Rectangle name="Bar" anchors="fillTop" size="-20 80" position="0 -10"/>
                <Rectangle name="Badge" anchors="bottomRight" size="50 60"/>
                <Rectangle name="Dot" size="10 10" position="5 0" scale="2 2 1"/>
            </Rectangle>)");
    // The margins are left, bottom, right and top: 1126 - 100 - 100 = 926 wide and 2000 - 200 -
    // 400 = 1400 high.
    EXPECT_EQ(Place("Panel"), Rect(100, 200, 926, 1400));
    // A negative size along a stretched side is taken off it: 926 - 20 = 906, with 10 on either
    // side. The top edge is 10 below the panel's at 1600, so the bar begins at 1590 - 80 = 1510.
    EXPECT_EQ(Place("Bar"), Rect(110, 1510, 906, 80));
    EXPECT_EQ(Place("Badge"), Rect(976, 200, 50, 60));
    // The panel's middle is (563, 900), the dot's 5 to the right of it. Scaled to 20, it begins 10
    // before that, at 558 and 890.
    EXPECT_EQ(Place("Dot"), Rect(558, 890, 20, 20));

    world.screen.Resize({563, 1400});
    world.Advance(0.02);
    EXPECT_EQ(Place("Badge"), Rect(488, 100, 25, 30)) << "half as wide, so a unit is half a pixel";
    world.screen.Resize({1900, 2000});
    world.Advance(0.02);
    EXPECT_EQ(Place("Panel").width, 1700) << "a wide screen shows more, nothing gets larger";
    world.screen.Resize({2436, 1126});
    world.Advance(0.02);
    EXPECT_EQ(Place("Badge").width, 50) << "nor smaller when the phone lies down";
}

// A stretched side drops the size that the template brings, so "Wide" is 500 and not 500 + 300. A
// size written at the copy itself still counts, as "Inset" shows with 500 - 20 = 480.
TEST_F(Interface, ASizeGivesWayToTheParents) {
    System<Resources>().Put<Template>(
        "Tile", std::make_shared<Template>("Tile.xml", "<Rectangle name='Tile' size='300 100'/>"));
    Show(R"(<Rectangle name="Page" size="500 400">
                <Copy name="Own" of="Tile" anchors="topLeft"/>
                <Copy name="Wide" of="Tile" anchors="fillTop"/>
                <Copy name="Full" of="Tile" anchors="fill"/>
                <Copy name="Inset" of="Tile" size="-20 0" anchors="fill"/>
            </Rectangle>)");
    EXPECT_EQ(Place("Own").Size(), Vector2(300, 100));
    EXPECT_EQ(Place("Wide").Size(), Vector2(500, 100));
    EXPECT_EQ(Place("Full").Size(), Vector2(500, 400));
    EXPECT_EQ(Place("Inset").Size(), Vector2(480, 400));
}

TEST_F(Interface, PivotsMoveWithoutTheirRectangle) {
    Show(R"(<Rectangle name="Turned" size="400 200" position="30 40" scale="2 2 1" rotation="0 0 90"/>
            <Rectangle name="Held" anchors="fill" size="-20 80" margins="100 200 30 40"/>)");
    for (const char* name : {"Turned", "Held"}) {
        const Rect before = Place(name);
        The<Rectangle>(name).SetPivot({0.5f, 1});
        world.Advance(kFrame);
        EXPECT_LT(Distance(Place(name).Low(), before.Low()) + Distance(Place(name).High(), before.High()), 0.01f);
        // With the pivot on the upper edge, local heights count down from 0 there.
        EXPECT_EQ(The<Rectangle>(name).LocalRect().High().y, 0);
    }
}

// A track for "position" holds the distance from the anchor. The flag rests at (1026, 1900) in the
// upper right corner; the key at 1 moves it by (-50, -20) to (976, 1880).
TEST_F(Interface, AnimationsMoveWidgetsFromTheirAnchors) {
    Show(R"(<Rectangle name="Flag" anchors="topRight" size="100 100"/>)");
    const AnimationClip clip{.tracks = {{"", "position", {{0, {0, 0}}, {1, {-50, -20}}}}}};
    ClipPlayer(clip, Named("Flag")).Show(1);
    world.Advance(kFrame);
    EXPECT_EQ(Place("Flag"), Rect(976, 1880, 100, 100));
}

TEST_F(Interface, GroupsArrangeWhatTheyHold) {
    Show(R"(<Column name="List" anchors="topLeft" size="400 1000" padding="10" spacing="5">
                <Rectangle name="First" size="100 50"/>
                <Rectangle name="Off" size="100 50" active="false"/>
                <Row name="Second" align="right" stretches="false">
                    <LayoutSize height="100"/>
                    <Rectangle name="A" size="30 40"/>
                    <Rectangle name="B" size="50 60"/>
                </Row>
                <Rectangle name="Rest"><LayoutSize grow="1"/></Rectangle>
                <Rectangle name="Corner" anchors="topRight" size="20 20"><LayoutSize isLeftOut="true"/></Rectangle>
                <Rectangle name="Inner" anchors="fillTop" size="0 20"><LayoutSize isLeftOut="true" keepsPadding="true"/></Rectangle>
            </Column>
            <Grid name="Grid" anchors="bottomLeft" size="340 500" cell="100 50" spacing="10">
                <Fitter/>
                <Rectangle name="C1"/><Rectangle name="C2"/><Rectangle name="C3"/><Rectangle name="C4"/>
            </Grid>)");
    // The padding leaves 380 by 980, and stretching makes the member 380 wide. The list's top is
    // at 2000, so the first one begins at 2000 - 10 - 50 = 1940.
    EXPECT_EQ(Place("First"), Rect(10, 1940, 380, 50));
    // "Off" takes neither room nor a gap: there is just one spacing of 5 between 1940 and the
    // upper edge at 1935.
    EXPECT_EQ(Place("Second"), Rect(10, 1835, 380, 100));
    // The row doesn't stretch its members. The two take up 80 of 380, so the free 300 go to the
    // left of them, and each is centred in the height of 100.
    EXPECT_EQ(Place("A"), Rect(310, 1865, 30, 40));
    EXPECT_EQ(Place("B"), Rect(340, 1855, 50, 60));
    // Gets what the others leave: 980 - 50 - 100 and two gaps of 5, so 820.
    EXPECT_EQ(Place("Rest"), Rect(10, 1010, 380, 820));
    // Left out of the column, it holds on to the corner of the whole list, padding or not. The
    // next one keeps the padding and is therefore 10 lower and 20 narrower than the list.
    EXPECT_EQ(Place("Corner"), Rect(380, 1980, 20, 20));
    EXPECT_EQ(Place("Inner"), Rect(10, 1970, 380, 20));
    // The Fitter replaces the height of 500 by that of two rows, 50 + 10 + 50.
    EXPECT_EQ(Place("Grid"), Rect(0, 0, 340, 110));
    EXPECT_EQ(Place("C3"), Rect(240, 60, 100, 50)) << "as many as fit stand from edge to edge";
    EXPECT_EQ(Place("C4"), Rect(0, 0, 100, 50));
    The<Grid>("Grid").align = {{0.5f, 1}, {0.5f, 1}};
    world.Advance(kFrame);
    // Away from the left edge the gaps no longer stretch: three cells take 320 of 340, so the row
    // begins at 10. The last row has one cell, which begins at (340 - 100) / 2 = 120.
    EXPECT_EQ(Place("C1"), Rect(10, 60, 100, 50));
    EXPECT_EQ(Place("C4"), Rect(120, 0, 100, 50)) << "the last row stands in the middle too";
}

TEST_F(Interface, AGridsMembersGrowUntilItsRowsAreFull) {
    Show(R"(<Rectangle name="List" anchors="bottomLeft" size="472 300">
                <Grid name="Grid" anchors="fillTop" cell="100 50" spacing="10" fewestColumns="4">
                    <Fitter/>
                    <Rectangle name="C1"/><Rectangle name="C2"/><Rectangle name="C3"><LayoutSize beginsRow="true"/></Rectangle>
                </Grid>
            </Rectangle>)");
    // Four columns need 430, so they grow by 472 / 430 to about 110. The usual number is also the
    // fewest allowed here, so fewer columns aren't tried.
    EXPECT_NEAR(Place("C1").width, 110, 1) << "there is no room for a fifth column";
    EXPECT_NEAR(Place("C3").x, 0, 0.01f);
    EXPECT_LT(Place("C3").High().y, Place("C2").y);
    // The grid's own height has to count the row that "C3" begins, or its lower edge wouldn't be
    // the grid's.
    EXPECT_FLOAT_EQ(Place("C3").y, Place("Grid").y);
}

TEST_F(Interface, FewMembersOfAGridAreLarger) {
    Show(R"(<Rectangle name="List" anchors="bottomLeft" size="430 300">
                <Grid name="Grid" anchors="fillTop" cell="100 50" columns="4" spacing="10" padding="0 20 0 0" fewestColumns="2">
                    <Fitter/>
                    <Rectangle name="C1"/><Rectangle name="C2"/><Rectangle name="C3"/>
                </Grid>
            </Rectangle>)");
    // Two columns instead of four double the cells: two rows need 2 * 110 = 220, and the list has
    // 300 - 20 = 280 for them. The gap doubles too, so the second one begins at 220.
    EXPECT_EQ(Place("C1"), Rect(0, 200, 200, 100));
    EXPECT_EQ(Place("C2"), Rect(220, 200, 200, 100));
    EXPECT_EQ(Place("C3"), Rect(0, 80, 200, 100));
    EXPECT_EQ(Place("Grid"), Rect(0, 60, 430, 240));
    The<Rectangle>("List").size.y = 185;
    world.Advance(kFrame);
    // The room is now 185 - 20 = 165, and 165 / 110 = 1.5. Three columns would give 4 / 3, which
    // is less.
    EXPECT_EQ(Place("C3"), Rect(0, 20, 150, 75)) << "two columns, as large as the room above the padding allows";
    The<Rectangle>("List").size.y = 60;
    world.Advance(kFrame);
    // A room of 40 would make fewer columns smaller than the usual four, so these stay at their
    // own size and the third stands at 2 * 110.
    EXPECT_EQ(Place("C3"), Rect(220, 10, 100, 50));
}

TEST_F(Interface, RowsShareTheirWidth) {
    const std::string text = "text='A long message from the pit wall to the driver'";
    Show(
        "<Column name='List' anchors='top' size='900 0'><Fitter/><Row name='Row' spacing='20'>"
        "<Image name='Face' size='200 80'/><Label name='Grown' " +
        text +
        "><LayoutSize grow='1'/></Label></Row>"
        "<Row name='Even' spacing='20'><Label name='Long' " +
        text +
        "><LayoutSize share='1'/></Label>"
        "<Label name='Short' text='No'><LayoutSize share='1'/></Label></Row></Column>"
        "<Label name='Alone' anchors='top' size='680 0' " +
        text + "><Fitter/></Label>");
    // The face keeps its 200 and the gap is 20, so 900 leaves 680. "Alone" has the same text in
    // just that width, to compare the height with.
    EXPECT_EQ(Place("Grown").width, 680);
    EXPECT_EQ(Place("Grown").height, std::max(80.0f, Place("Alone").height)) << "measured in the width that it gets";
    // Shares split all of 900 - 20 evenly, however long the texts are; with grow the long one
    // would be wider.
    EXPECT_EQ(Place("Long").width, 440);
    EXPECT_EQ(Place("Short").width, 440);
    EXPECT_FLOAT_EQ(Place("List").height, Place("Row").height + Place("Even").height);
}

TEST_F(Interface, TheThemeNamesWhatThingsLookLike) {
    Show(R"(<Label name="Title" style="title" size="400 buttonHeight"/>)");
    EXPECT_EQ(The<Label>("Title").style.font, "Title");
    EXPECT_EQ(Place("Title").height, System<Theme>().GetNumber("buttonHeight"));
    // An unknown name for a style or a number ends the building of the screen, instead of showing
    // something by default.
    EXPECT_THROW(Show(R"(<Label name="Wrong" style="loud"/>)"), LayoutError);
    EXPECT_THROW(Show(R"(<Label name="Wrong" size="400 enormous"/>)"), LayoutError);
}

// A font size of 100 has to fit into a height of exactly 100 without shrinking; at 80 it must
// shrink. Both the equal 1 and the smaller value are needed, as either alone would pass with a
// fixed factor.
TEST_F(Interface, ALineFitsIntoItsOwnHeight) {
    Show(R"(<Label name="Title" style="title" fontSize="100" size="900 100" text="Glory" overflow="Shrink"/>)");
    System<UserInterface>().Draw();
    EXPECT_EQ(The<Label>("Title").Layout().Shrinkage(), 1);
    The<Rectangle>("Title").size.y = 80;
    world.Advance(kFrame);
    System<UserInterface>().Draw();
    EXPECT_LT(The<Label>("Title").Layout().Shrinkage(), 1);
}

TEST_F(Interface, TextMakesRoomForItself) {
    Show(R"(<Column name="List" anchors="top" size="300 0"><Fitter/>
                <Label name="Text" text="A long message from the pit wall to the driver"/>
            </Column>)");
    const float high = Place("List").height;
    Named("Text").Get<Label>()->SetText("Short");
    world.Advance(0.02);
    // The list follows its text from several lines to one. A ratio instead of heights keeps the
    // test independent of the font's measures.
    EXPECT_GT(high, 2.5f * Place("List").height);
}

TEST_F(Interface, LabelsFollowTheLanguageAndShowLetterByLetter) {
    // The reader stands in for the language files and answers by language, so that changing the
    // language gives another text for the same key.
    System<Texts>().SetReader([](const std::string& language) {
        return std::map<std::string, std::string>{{"Test", language == "de"
                                                               ? R"({"Laps": "Noch {0} Runden für <b>{1}</b>"})"
                                                               : R"({"Laps": "{0} laps for {1}"})"}};
    });
    System<Texts>().SetLanguage("en");
    Show(R"(<Label name="Text" size="900 100"/>)");
    auto& label = The<Label>("Text");
    label.SetKey("Laps", 1200, "Ada");
    // "1200 laps for Ada" has 4 + 4 + 3 + 3 letters and 3 blanks.
    EXPECT_EQ(label.CharacterCount(), 17);
    System<Texts>().SetLanguage("de");
    // Of the German text, 17 characters reach up to the blank behind "Runden". Three of them are
    // blanks, so 14 letters of four corners each are drawn. The tags don't count as characters.
    label.visibleCharacters = 17;
    const DrawList& list = System<UserInterface>().Draw();
    // Looks at the text after Draw, by which time the label has followed the new language.
    EXPECT_EQ(label.text, "Noch 1200 Runden für <b>Ada</b>");
    EXPECT_EQ(list.vertices.size(), 4u * 14) << "blanks aren't drawn";
}

TEST_F(Interface, AScreenNeedsFewDrawCalls) {
    Show(R"(<Image name="Back" anchors="fill" color="#112233" bottomColor="#000"/>
            <Image name="Panel" size="300 200" shape="Cut" border="3"/>
            <Label name="Title" text="Torvane"/>
            <CanvasGroup name="Hidden" alpha="0"><Image name="No"/></CanvasGroup>
            <Clip name="Window" size="100 100"><Image name="Wide" size="500 50"/></Clip>)");
    const DrawList& list = System<UserInterface>().Draw();
    // Surfaces, border and letters share one command, and what the clip holds needs a second. A
    // group with an alpha of 0 adds none.
    ASSERT_EQ(list.commands.size(), 2u);
    // The window is centred on the screen: 563 - 50 and 1000 - 50.
    EXPECT_EQ(list.commands[1].clip, Rect(513, 950, 100, 100));
    // The commands follow each other in the index list without a gap.
    EXPECT_EQ(list.commands[0].firstIndex + list.commands[0].indexCount, list.commands[1].firstIndex);
    EXPECT_EQ(list.vertices[0].color & 0xFFFFFF, 0u) << "the gradient's lower colour";
}

// Rows of a text, a picture and a text: the texts are one command, and each picture is.
TEST_F(Interface, WhatDoesNotCoverAnotherIsDrawnTogether) {
    std::string rows;
    for (const char* flag : {"Flags/gb", "Flags/de", "Flags/gb"}) {
        rows += R"(<Image name="Row" size="400 50"><Image name="Flag" anchors="left" size="40 30" picture=")" +
                std::string(flag) + R"("/><Label name="Text" anchors="fillRight" size="300 0" text="Name"/></Image>)";
    }
    Show("<Column name='List' size='400 300'>" + rows + "</Column><Image name='Cover' size='400 300'/>");
    const DrawList& list = System<UserInterface>().Draw();
    ASSERT_EQ(list.commands.size(), 4u);
    // The first command has the rows' plain surfaces together with the texts, which may move ahead
    // of the flags because they don't overlap them.
    EXPECT_EQ(list.commands[0].picture, nullptr);
    // Two triangles for each flag. The second one may pass the German flag, since it lies in
    // another row.
    EXPECT_EQ(list.commands[1].indexCount, 2 * 6u) << "both British flags";
    // The cover has no picture either and would fit into the first command, but it lies over the
    // flags and has to come after them.
    EXPECT_EQ(list.commands[3].indexCount, 6u) << "the cover stays in front";
}

TEST_F(Interface, TapsReachTheForemostAndGoUpToWhoTakesThem) {
    Show(R"(<Image name="Panel" anchors="fill">
                <Button name="Play" size="400 200"><Image name="Icon" anchors="fill"/></Button>
                <Image name="Cover" size="100 100" position="150 0"/>
                <CanvasGroup name="Ghost" blocksTouches="false"><Image name="Veil" anchors="fill"/></CanvasGroup>
            </Image>)");
    std::vector<std::string> heard;
    auto& play = *Named("Play").Get<Button>();
    // Listeners are called in the order in which they were added. The first argument is the
    // component that each of them belongs to.
    play.AddListener(play, [&] { heard.emplace_back("first"); });
    play.AddListener(play, [&] { heard.emplace_back("second"); });
    // The veil comes later and would lie in front, but its group lets touches through. The icon is
    // hit and takes no taps itself, so the tap goes up to the button.
    Tap("Icon");
    EXPECT_THAT(std::exchange(heard, {}), ElementsAre("first", "second"));
    // The cover's middle lies over the button, but it is the button's sibling: going up from it
    // leads to the panel, past the button.
    Tap("Cover");
    EXPECT_THAT(heard, IsEmpty());

    // Replaces both earlier listeners, so a click is heard just once.
    play.SetListener(play, [&] { heard.emplace_back("only"); });
    play.Click();
    EXPECT_THAT(std::exchange(heard, {}), ElementsAre("only"));
    play.isInteractable = false;
    Tap("Icon");
    world.input.Press(Place("Icon").Center());
    world.Advance(kFrame);
    // Becomes interactable between press and release. The press decides, so nothing may be heard.
    play.isInteractable = true;
    world.input.Release(Place("Icon").Center());
    world.Advance(kFrame);
    EXPECT_THAT(heard, IsEmpty()) << "it was grey when he touched it";
    EXPECT_EQ(&Named("Icon"), System<UserInterface>().GetPointer().ObjectAt(Place("Icon").Center()));
}

// Both buttons lie in the same place, and the second appears above the first when that is pressed.
// The taps go on without looking, at pauses shorter than the first look, as by someone in a hurry.
TEST_F(Interface, ATapCountsOnlyForWhatThePlayerHasSeen) {
    SceneObject& canvas = Show(R"(<Image name="Start" size="200 100"><Button/></Image>
            <Image name="Hurry" size="200 100" active="false"><Button/></Image>)");
    // Taken from the canvas, because Named finds active objects only.
    SceneObject& hurry = *canvas.Child("Hurry");
    std::string presses;
    The<Button>("Start").AddListener(hurry, [&] {
        presses += "start ";
        hurry.SetActive(true);
    });
    hurry.Get<Button>()->AddListener(hurry, [&] { presses += "hurry "; });
    const auto tapOn = [&](double pause) {
        for (int tap = 0; tap < 8; ++tap) {
            Tap("Start");
            world.AdvanceFor(pause, kFrame);
        }
    };
    // Of these 24 taps the first counts. The others meet the new button too early, and each begins
    // the first look anew, so even eight taps 0.4 apart, over 3 seconds in all, don't get through.
    for (const double pause : {0.0, 0.1, 0.4}) tapOn(pause);
    EXPECT_EQ(presses, "start ") << "something else has come under his finger";
    // Once he has waited for the whole look, a second tap on the same button needs no further
    // pause.
    world.AdvanceFor(FirstLook::kSeconds, kFrame);
    Tap("Start");
    Tap("Start");
    EXPECT_EQ(presses, "start hurry hurry ") << "he has seen it";
    // The button is the same as before, so it is Begin alone that makes it new again.
    System<FirstLook>().Begin();
    tapOn(0.4);
    EXPECT_EQ(presses, "start hurry hurry ") << "all of the screen is new";
    world.AdvanceFor(FirstLook::kSeconds, kFrame);
    Tap("Start");
    EXPECT_EQ(presses, "start hurry hurry hurry ");
    // Covers more than half the screen and so is no choice: early taps are still refused, but
    // don't prolong the look. The frame that follows arranges the new size before Begin.
    hurry.Get<Rectangle>()->size = {10000, 10000};
    world.Advance(kFrame);
    System<FirstLook>().Begin();
    tapOn(0.1);
    // The presses so far have 24 characters and each further one adds 6, so at least two of the
    // eight taps must have counted.
    EXPECT_GT(presses.size(), 30u) << "a message that fills the screen waits for no pause";
}

TEST_F(Interface, DragsAreNoClicks) {
    // Stands on the list, above the button, and decides with wants whether it takes over the drag
    // that begins on the row.
    struct Dragged : Component, PointerHandler {
        bool OnBeginDrag(const PointerEvent&) override { return wants; }
        void OnDrag(const PointerEvent& event) override { way += event.movement; }
        bool wants = true;
        Vector2 way;
    };
    Show(
        R"(<Image name="List" anchors="fill"><Button name="Row" size="400 200"><Image name="Face" anchors="fill"/></Button>
            </Image>)");
    int clicks = 0;
    auto& row = *Named("Row").Get<Button>();
    row.AddListener(row, [&] { ++clicks; });
    auto& list = Named("List").Add<Dragged>();
    const auto drag = [&] {
        const Vector2 start = Place("Face").Center();
        world.input.Press(start);
        world.Advance(0.02);
        // The finger ends 60 above the middle of a row that reaches 100 up, so it is still on the
        // button when it lets go. The way alone can't be what prevents the click.
        world.input.Move(start + Vector2{0, 50});
        world.Advance(0.02);
        world.input.Release(start + Vector2{0, 60});
        world.Advance(0.02);
    };
    drag();
    // The last 10 up to the release belong to the drag too, though no Move reported them.
    EXPECT_EQ(list.way, Vector2(0, 60));
    EXPECT_EQ(clicks, 0);
    // Without a taker the same movement remains a click, so the row can still be pressed with an
    // unsteady finger.
    list.wants = false;
    drag();
    EXPECT_EQ(clicks, 1) << "nobody wanted the drag";
}

// A card that goes back to its list when nobody drags it any more.
TEST_F(Interface, WhatIsDroppedIsStillHeldWhereItFalls) {
    struct Card : Component, PointerHandler {
        bool OnBeginDrag(const PointerEvent&) override { return isHeld = true; }
        void OnEndDrag(const PointerEvent&) override { isHeld = false; }
        bool isHeld = false;
    };
    struct Slot : Component, PointerHandler {
        // Notes whether the card is still held at the moment of the drop. If OnEndDrag came before
        // OnDrop, the card would already be back, and the slot would take nothing.
        bool OnDrop(const PointerEvent&) override { return hasTaken = card->isHeld; }
        Ref<Card> card;
        bool hasTaken = false;
    };
    Show("<Image name='Card' size='100 100'/><Image name='Slot' size='100 100' position='300 0'/>");
    auto& card = Named("Card").Add<Card>();
    auto& slot = Named("Slot").Add<Slot>();
    slot.card = card;
    // Begins in the middle of the card and moves by the distance to the slot, so that it ends in
    // the slot's middle.
    Drag(Place("Card").Center(), Place("Slot").Center() - Place("Card").Center());
    EXPECT_TRUE(slot.hasTaken);
    // The end of the drag does reach the card, after the drop.
    EXPECT_FALSE(card.isHeld);
}

TEST_F(Interface, TogglesHaveTwoLooks) {
    Show(
        R"(<Image name="Tab" size="50 40"><Toggle tinted="Tab, Line" onColor="#f00" offColor="#00f" onHeight="60" offHeight="40"/>
                <Image name="Line" size="10 10" catchesTouches="false"/></Image>)");
    // The toggle begins off, so the first tap brings the red look and the height of 60. It tints
    // both objects that it names, its own and the one below.
    Tap("Tab");
    EXPECT_EQ(Place("Tab").height, 60);
    EXPECT_EQ(The<Image>("Tab").color, (Color{1, 0, 0, 1}));
    EXPECT_EQ(The<Image>("Line").color, (Color{1, 0, 0, 1}));
    Tap("Tab");
    EXPECT_EQ(Place("Tab").height, 40);
    // The line has to go back with the tab.
    EXPECT_EQ(The<Image>("Line").color, (Color{0, 0, 1, 1}));
}

TEST_F(Interface, TogglesReportChangesOnly) {
    Show(R"(<Row name="Tabs" size="100 50"><Image name="One" size="50 50"><Toggle isOn="true" group="Tabs" mark="Mark"/>
                <Object name="Mark"/></Image>
                <Image name="Two" size="50 50"><Toggle group="Tabs"/></Image></Row>)");
    std::vector<bool> heard;
    auto& one = *Named("One").Get<Toggle>();
    one.changed.Add(one, [&](bool on) { heard.push_back(on); });
    // It is on already, so neither this nor the tap that follows is a change.
    one.Set(true);
    Tap("One");
    EXPECT_THAT(heard, IsEmpty()) << "one of a group stays on";
    // Turning on the other one of the group turns this one off, which is a single report. The mark
    // goes with it.
    Tap("Two");
    EXPECT_THAT(heard, ElementsAre(false));
    EXPECT_FALSE(one.Object().Child("Mark")->IsActive());
    // Does change the state from off to on, yet the list of reports stays as it was.
    one.SetSilently(true);
    EXPECT_THAT(heard, ElementsAre(false));
}

// The part of the screen that everything on it takes up.
Rect Drawn(const DrawList& list) {
    // Starts from a real corner, so that the origin isn't counted in. With nothing drawn, at()
    // throws and the test fails here.
    Vector2 low = list.vertices.at(0).position;
    Vector2 high = low;
    for (const DrawVertex& vertex : list.vertices) {
        low = Min(low, vertex.position);
        high = Max(high, vertex.position);
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

TEST_F(Interface, PicturesAreFilledCutAndStretched) {
    Show(R"(<PictureMask name="Mask" anchors="bottomLeft" size="400 200" picture="Flags/de">
                <Image name="Bar" anchors="fill" picture="Flags/gb" shape="Box" fillAmount="0.25"/></PictureMask>)");
    UserInterface& interface = System<UserInterface>();
    auto& bar = The<Image>("Bar");
    // A quarter of 400 by 200, from the left or from below. Though its shape is a box, a partly
    // filled bar takes the way through the traced and cut outline.
    const std::pair<Image::FillMethod, Rect> cases[] = {{Image::FillMethod::Horizontal, {0, 0, 100, 200}},
                                                        {Image::FillMethod::Vertical, {0, 0, 400, 50}}};
    for (const auto& [method, area] : cases) {
        bar.fillMethod = method;
        const Rect drawn = Drawn(interface.Draw());
        EXPECT_NEAR(drawn.x, area.x, 2) << static_cast<int>(method);
        EXPECT_NEAR(drawn.y, area.y, 2) << static_cast<int>(method);
        EXPECT_NEAR(drawn.width, area.width, 2) << static_cast<int>(method);
        EXPECT_NEAR(drawn.height, area.height, 2) << static_cast<int>(method);
    }
    // What lies below the mask carries the mask's picture in its command, instead of the bar's
    // own.
    EXPECT_EQ(interface.Draw().commands.at(0).mask, The<PictureMask>("Mask").picture);

    // Slices are drawn in full, so the fill is set back to the whole first.
    bar.fillAmount = 1;
    bar.slices = {32, 24, 32, 24};
    const DrawList& list = interface.Draw();
    // Looks for the inner corner of the lower left piece. It is 32 and 24 from the edges on the
    // screen, and at 0.1 and 1 - 0.1 in the picture, whose v counts from the top.
    const auto corner = std::ranges::find(list.vertices, Vector2(32, 24), &DrawVertex::position);
    ASSERT_NE(corner, list.vertices.end()) << "the edges keep their size";
    EXPECT_EQ(corner->uv, Vector2(0.1f, 0.9f));

    // Stretched anchors would override the size, so they go back to the default before the
    // rectangle takes that of the picture.
    The<Rectangle>("Bar").anchors = Anchors();
    bar.SetNativeSize();
    world.Advance(0.02);
    EXPECT_EQ(Place("Bar").Size(), bar.picture->Size());

    // With slices the fit isn't looked at, so they have to go first.
    bar.slices = {};
    bar.fit = Image::Fit::Contain;
    EXPECT_FALSE(interface.Draw().vertices.empty());
    // With Stretch it would now be a plain surface; with Contain it draws nothing at all.
    bar.picture = nullptr;
    EXPECT_TRUE(interface.Draw().vertices.empty()) << "its place waits for a picture";
}

TEST_F(Interface, LinesGoThroughTheirPoints) {
    Show(R"(<LineRendererHUD name="Line" anchors="bottomLeft" size="400 200" thickness="10"/>)");
    auto& line = The<LineRendererHUD>("Line");
    // The grid of 4 by 2 is stretched over 400 by 200, so the points (0, 1) and (4, 1) become a
    // level line at half the height, from one edge to the other.
    line.gridSize = {4, 2};
    line.points = {{0, 1}, {4, 1}};
    const Rect drawn = Drawn(System<UserInterface>().Draw());
    EXPECT_NEAR(drawn.Center().y, 100, 1);
    // Leaves about one thickness for the ends, and the next one a few pixels for the soft edges.
    EXPECT_NEAR(drawn.width, 400, 12);
    EXPECT_NEAR(drawn.height, 10, 4);
}

} // namespace
} // namespace torvane
