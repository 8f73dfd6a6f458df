/*
 * Shows small interfaces from mark-up, plays touches, keys and wheel turns on them, and checks
 * where rectangles end up, what the widgets hold and which changes they report. A test builds its
 * interface with Show, or with ShowList for a long list, then finds the parts by name. Where code
 * has changed something, an Advance stands before the look at its place, because the interface
 * arranges everything at a frame's end.
 */
#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/DropDown.h"
#include "engine/ui/Image.h"
#include "engine/ui/InterfaceFixture.h"
#include "engine/ui/Label.h"
#include "engine/ui/Motion.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextInput.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// The list's content is 1000 high in a window of 400, so it can travel by 600, which the drags
// below count on.
class Widgets : public InterfaceFixture {
protected:
    // Ten rows of 100 in a window of 400.
    ScrollView& ShowList(const std::string& attributes = "") {
        std::string rows;
        for (int i = 0; i < 10; ++i) rows += "<Image name='Row" + std::to_string(i) + "' size='300 100'/>";
        Show("<ScrollView name='List' size='300 400' content='Rows' " + attributes +
             "><Column name='Rows' anchors='fillTop'><Fitter/>" + rows + "</Column></ScrollView>");
        return The<ScrollView>("List");
    }
};

TEST_F(Widgets, ScrollViewsShowAPartOfTheirContent) {
    ScrollView& list = ShowList();
    EXPECT_EQ(list.NormalizedPosition(), Vector2(0, 1)) << "the top";
    list.SetVerticalPosition(0);
    EXPECT_EQ(list.NormalizedPosition().y, 0);
    world.Advance(kFrame);
    EXPECT_EQ(Place("Row9").y, Place("List").y);

    // A copy, so that the loop doesn't depend on what Destroy does to the object's own list. Three
    // rows of 100 remain, less than the window's 400.
    const std::vector<SceneObject*> rows = Named("Rows").Children();
    for (size_t i = 3; i < rows.size(); ++i) Destroy(*rows[i]);
    world.AdvanceFor(1, kFrame);
    EXPECT_FLOAT_EQ(Place("Row0").High().y, Place("List").High().y) << "what fits goes back to its place";

    // Pushes the content out of place by hand. The frame that follows lasts no time, so only a
    // jump can bring it back.
    Named("Rows").Get<Rectangle>()->position.y = 70;
    list.SetVerticalPosition(0);
    world.Advance(0);
    EXPECT_FLOAT_EQ(Place("Row0").High().y, Place("List").High().y) << "and is there at once where one was set";
}

TEST_F(Widgets, ScrollViewsFollowTheFinger) {
    ScrollView& list = ShowList();
    int reports = 0;
    list.scrolled.Add(list, [&](Vector2) { ++reports; });
    const float top = Place("Row0").y;
    // The list stands at its top, so pulling down leaves the range. Only 20 of the 90 are asked
    // for, which leaves open how strongly the view holds back.
    Drag(Place("List").Center(), {0, -90}, true);
    EXPECT_LT(Place("Row0").y, top - 20);
    world.AdvanceFor(1, kFrame);
    EXPECT_NEAR(Place("Row0").y, top, 0.1f) << "springs back from beyond its end";
    EXPECT_GT(reports, 5);

    // Half way leaves 300 on either side. The two drags use up 200 of it, and the flick still has
    // 100 for the 30 that are asked of it.
    list.SetVerticalPosition(0.5f);
    world.Advance(kFrame);
    const float before = Place("Row0").y;
    Drag(Place("List").Center(), {0, 100});
    EXPECT_NEAR(Place("Row0").y, before + 100, 0.5f);
    Drag(Place("List").Center(), {0, 100}, true);
    const float released = Place("Row0").y;
    world.AdvanceFor(0.3, kFrame);
    EXPECT_GT(Place("Row0").y, released + 30) << "a flick goes on";
    Tap("List");
    EXPECT_EQ(list.velocity, Vector2()) << "a touch holds it";
}

// Both views lie under the finger, and the larger part of its way decides which one moves: with 80
// across and 10 up it is the strip, with 80 up and 10 across the page.
TEST_F(Widgets, ADragAcrossGoesToTheScrollViewAround) {
    Show(R"(<ScrollView name="Outer" size="300 400" content="Page">
                <Rectangle name="Page" anchors="fillTop" size="0 1000">
                    <ScrollView name="Inner" size="300 900" content="Strip" isHorizontal="true" isVertical="false">
                        <Rectangle name="Strip" anchors="fillLeft" size="800 0"/>
                    </ScrollView>
                </Rectangle>
            </ScrollView>)");
    const Rect page = Place("Page");
    const Rect strip = Place("Strip");
    Drag(Place("Outer").Center(), {-80, 10});
    EXPECT_FLOAT_EQ(Place("Strip").x, strip.x - 80);
    EXPECT_EQ(Place("Page").y, page.y);
    Drag(Place("Outer").Center(), {10, 80});
    EXPECT_FLOAT_EQ(Place("Page").y, page.y + 80);
    EXPECT_FLOAT_EQ(Place("Strip").x, strip.x - 80);
}

TEST_F(Widgets, SlidersAreDraggedAndReportChanges) {
    Show(R"(<Slider name="Volume" size="400 60" maximum="10" hasWholeNumbers="true" fill="Fill" handle="Handle">
                <Image name="Way" anchors="fill"><Image name="Fill" anchors="0 0 1 1"/>
                    <Image name="Handle" anchors="left" size="20 60"/></Image>
            </Slider>)");
    auto& slider = The<Slider>("Volume");
    std::vector<float> heard;
    slider.changed.Add(slider, [&](float value) { heard.push_back(value); });
    const Rect way = Place("Way");
    // 121 of 400 on a range of 10 is 3.025, and whole numbers make it 3.
    Tap({way.x + 121, way.Center().y});
    // Rounds to the 3 that is there already, so there is no change to report. SetSilently does
    // change the value but keeps quiet, which leaves the tap's report alone.
    slider.Set(3.2f);
    slider.SetSilently(4);
    EXPECT_THAT(std::exchange(heard, {}), ElementsAre(3));
    world.Advance(kFrame);
    // The silent value is shown all the same: 4 of 10 fill 160 of the 400.
    EXPECT_FLOAT_EQ(Place("Fill").width, 160);
    Drag(Place("Handle").Center(), {500, 0});
    EXPECT_EQ(heard.back(), 10);
    slider.isInteractable = false;
    Tap({way.x + 1, way.Center().y});
    EXPECT_EQ(slider.value, 10);
    // The old 10 no longer fits and becomes 5, which is reported although the player can't use the
    // slider.
    slider.SetRange(0, 5);
    EXPECT_EQ(heard.back(), 5);
}

TEST_F(Widgets, DropDownsOfferTheirOptions) {
    System<Resources>().Put<Template>(
        "Row", std::make_shared<Template>("Row.xml",
                                          "<Button name='Row' size='200 50'><Image name='Face' size='200 50'/>"
                                          "<Label name='Text'/></Button>"));
    Show(R"(<Image name="Sort" size="200 50" position="0 300">
                <DropDown options="Rarity, Level, Power" caption="Chosen" list="List" rows="Rows" row="Row" value="1"/>
                <Label name="Chosen"/>
                <Canvas name="List" order="5"><Column name="Rows" anchors="bottom" size="200 200" pivot="0.5 1"/></Canvas>
            </Image>
            <Image name="Cover" anchors="fill" catchesTouches="false"/>)");
    auto& sort = The<DropDown>("Sort");
    std::vector<int> heard;
    sort.changed.Add(sort, [&](int value) { heard.push_back(value); });
    EXPECT_EQ(The<Label>("Chosen").text, "Level");
    EXPECT_EQ(world.FindObject("List"), nullptr);
    Tap("Sort");
    // With rows of 50, 125 below the upper edge is the middle of the third, which spans 100 to
    // 150: option 2, Power.
    Tap(Place("Rows").High() - Vector2{100, 125});
    EXPECT_THAT(heard, ElementsAre(2));
    EXPECT_EQ(The<Label>("Chosen").text, "Power");
    EXPECT_EQ(world.FindObject("List"), nullptr);
    // Option 2 is gone, so the value falls back to 0 without a report: the count stays at 1.
    sort.SetOptions({"Name"});
    EXPECT_EQ(sort.value, 0);
    EXPECT_EQ(heard.size(), 1u);
}

TEST_F(Widgets, TextInputsTakeTheKeys) {
    Show(
        R"(<TextInput name="Team" size="400 60" characterLimit="6"/><TextInput name="Other" size="400 60" position="0 100"/>)");
    auto& team = The<TextInput>("Team");
    std::vector<std::string> ended;
    team.ended.Add(team, [&](const std::string& text) { ended.push_back(text); });
    const auto type = [&](const std::string& text) {
        world.input.Type(text);
        world.Advance(kFrame);
    };
    // Down and up get a frame each, so that the input sees them one after the other.
    const auto strike = [&](Key key) {
        world.input.PressKey(key);
        world.Advance(kFrame);
        world.input.ReleaseKey(key);
        world.Advance(kFrame);
    };
    type("nothing");
    Tap("Team");
    // The limit counts characters, not bytes: "Zürich" has 6 of the one but 7 of the other in
    // UTF-8.
    type("Zürich Racing");
    EXPECT_EQ(team.text, "Zürich");
    // Puts the cursor behind the Z, where Delete has to take both bytes of the ü.
    strike(Key::Home);
    strike(Key::Right);
    strike(Key::Delete);
    EXPECT_EQ(team.text, "Zrich");
    type("ö");
    strike(Key::End);
    strike(Key::Backspace);
    EXPECT_EQ(team.text, "Zöric");
    EXPECT_THAT(ended, IsEmpty());
    Tap("Other");
    type("x");
    EXPECT_THAT(ended, ElementsAre("Zöric"));
    EXPECT_EQ(The<TextInput>("Other").text, "x");
    strike(Key::Enter);
    type("y");
    EXPECT_EQ(The<TextInput>("Other").text, "x");
}

// A canvas on a canvas is lifted above its surroundings, but stays within the windows that it lies in.
TEST_F(Widgets, InnerCanvasesHaveAPlaceOfTheirOwn) {
    // The canvas is 400 wide in a window of 200, and Cover, written last, lies over both until the
    // canvas gets a higher order.
    Show(R"(<Clip name="Window" size="200 200">
                <CanvasGroup name="Faded" alpha="0.5" anchors="fill">
                    <Canvas name="Lifted" size="400 50"><Image name="Top" anchors="fill"><Button/></Image></Canvas>
                </CanvasGroup>
            </Clip>
            <Image name="Cover" size="400 400"/>)");
    // Uses the object without asking whether there is one, so only pixels over something may be
    // given; Cover lies under each of those used here.
    const auto foremost = [&](Vector2 pixel) { return System<UserInterface>().GetPointer().ObjectAt(pixel)->Name(); };
    const Vector2 middle = Place("Window").Center();
    EXPECT_EQ(foremost(middle), "Cover");
    The<Canvas>("Lifted").order = 1;
    EXPECT_EQ(foremost(middle), "Top");
    // 150 from the middle is inside the canvas, which reaches 200, but outside the window, which
    // ends at 100.
    EXPECT_EQ(foremost(middle + Vector2{150, 0}), "Cover");
    const DrawList& list = System<UserInterface>().Draw();
    ASSERT_EQ(list.commands.size(), 2u);
    EXPECT_EQ(list.commands[1].clip, Place("Window"));
    // The group's alpha reaches the canvas in spite of its own order: half of 255 is 127.5,
    // rounded to 128 in the top byte.
    EXPECT_EQ(list.vertices.back().color >> 24, 128u);
}

TEST_F(Widgets, WhatCannotBePressedIsGreyAndOpaque) {
    Show(R"(<Image name="Buy" size="200 200" color="accent"><Button isInteractable="false"/></Image>)");
    const uint32_t color = System<UserInterface>().Draw().vertices[0].color;
    const auto part = [&](int place) { return static_cast<int>(color >> (8 * place) & 0xFF); };
    EXPECT_EQ(part(3), 255);
    // Grey means that red, green and blue lie close together, whatever the accent is.
    EXPECT_LT(std::max({part(0), part(1), part(2)}) - std::min({part(0), part(1), part(2)}), 20);
}

TEST_F(Widgets, ThingsComeInWhenTheyAppear) {
    Show(R"(<Image name="Panel" size="200 200"><Entrance delay="0.1"/></Image>)");
    // The mark-up has no CanvasGroup, yet the panel must have one by now.
    EXPECT_EQ(The<CanvasGroup>("Panel").alpha, 0);
    EXPECT_LT(Place("Panel").width, 200);
    world.AdvanceFor(1, kFrame);
    EXPECT_EQ(The<CanvasGroup>("Panel").alpha, 1);
    EXPECT_FLOAT_EQ(Place("Panel").width, 200);
}

TEST_F(Widgets, WhoMovesTheObjectMovesTheRectangle) {
    Show(R"(<Rectangle name="Left" anchors="bottomLeft" size="500 500"><Image name="Star" size="50 50"/></Rectangle>
            <Rectangle name="Right" anchors="topRight" size="300 300"/>)");
    const Rect before = Place("Star");
    // The new parent has another corner and size, and the star has to keep its place on the screen
    // all the same.
    Named("Star").SetParent(&Named("Right"));
    world.Advance(kFrame);
    EXPECT_EQ(Place("Star"), before);
    Named("Star").SetWorldPosition({100, 200, 0});
    world.Advance(kFrame);
    EXPECT_EQ(Place("Star").Center(), Vector2(100, 200));
}

TEST_F(Widgets, ScrollViewsFollowTheWheel) {
    ScrollView& list = ShowList();
    world.input.Move(Place("List").Center());
    world.input.Scroll(-1);
    world.AdvanceFor(0.2, kFrame);
    EXPECT_LT(list.NormalizedPosition().y, 1);
}

TEST_F(Widgets, MoveToNewValues) {
    ScrollView& list = ShowList();
    auto& group = list.Object().Add<CanvasGroup>();
    auto& rectangle = The<Rectangle>("List");
    auto& image = The<Image>("Row0");
    // The last argument is the time: at 0.1 of 0.2 the group is still above its target, and after
    // 0.4 each value has to be exactly on it, not just near.
    FadeTo(group, 0.5f, 0.2f);
    MoveTo(rectangle, {10, 20}, 0.2f);
    SizeTo(rectangle, {200, 300}, 0.2f);
    ScrollTo(list, {0, 0}, 0.2f);
    ColorTo(image, {1, 0, 0, 1}, 0.2f);
    FillTo(image, 0.5f, 0.2f);
    world.Advance(0.1);
    EXPECT_GT(group.alpha, 0.5f);
    world.AdvanceFor(0.3, 0.1);
    EXPECT_EQ(group.alpha, 0.5f);
    EXPECT_EQ(rectangle.position, Vector2(10, 20));
    EXPECT_EQ(Place("List").Size(), Vector2(200, 300));
    EXPECT_EQ(list.NormalizedPosition().y, 0);
    EXPECT_EQ(image.color, (Color{1, 0, 0, 1}));
    EXPECT_EQ(image.fillAmount, 0.5f);
}

TEST_F(Widgets, SafeAreasKeepAwayFromNotches) {
    world.screen.SetSafeMargins({0, 100});
    Show(R"(<SafeArea name="Safe"><Image name="All" anchors="fill"/>
                <Image name="Shade" anchors="fillTop" size="0 50"><ScreenEdge/></Image></SafeArea>)");
    world.Advance(kFrame);
    // The screen is 1126 by 2000, and margins of 100 below and above leave 1800.
    EXPECT_EQ(Place("All"), Rect(0, 100, 1126, 1800));
    // Without ScreenEdge the shade would end at 1900, being 50 high; it grows by the margin of
    // 100.
    EXPECT_EQ(Place("Shade"), Rect(0, 1850, 1126, 150)) << "reaches the edge";
}

} // namespace
} // namespace torvane
