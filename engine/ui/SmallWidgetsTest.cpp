/*
 * Tries small widgets through the interface fixture: how far a press may wander, a badge that
 * follows its text, and a scroll routine that brings a row into view. Time passes only where a
 * test advances the world.
 */
#include "engine/ui/Button.h"
#include "engine/ui/InterfaceFixture.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollHelper.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

class SmallWidgets : public InterfaceFixture {};

TEST_F(SmallWidgets, FixedButtonsIgnoreWhatMovedAway) {
    Show(R"(<FixedButton name="Row" size="400 200"><Image/></FixedButton>)");
    int clicks = 0;
    The<Button>("Row").AddListener(The<Button>("Row"), [&] { ++clicks; });
    // Ten units of movement still count as a click and eleven don't, which pins the limit from
    // both sides.
    Drag(Place("Row").Center(), {0, 10});
    EXPECT_EQ(clicks, 1);
    Drag(Place("Row").Center(), {0, 11});
    EXPECT_EQ(clicks, 1);
}

TEST_F(SmallWidgets, BadgesAreAsWideAsTheirText) {
    Show(R"(<BadgeScript name="Badge" size="300 60">
                <Image name="Back" size="300 60"/><Label name="Text" text="12"/></BadgeScript>)");
    world.Advance(kFrame);
    const float narrow = Place("Back").width;
    // The back is 40 wider than the text in total, and its height stays as it was.
    EXPECT_NEAR(narrow, Place("Text").width + 40, 0.01f);
    The<Label>("Text").SetText("12 cars on the grid");
    world.AdvanceFor(0.1);
    EXPECT_GT(Place("Back").width, 3 * narrow);
    EXPECT_EQ(Place("Back").height, 60);
}

TEST_F(SmallWidgets, ListsScrollToTheirObjective) {
    Show(R"(<ScrollView name="View" anchors="fill" content="Rows">
                <Column name="Rows" anchors="fillTop"><Fitter/>
                    <Rectangle name="Above" size="100 3000"/><Rectangle name="Me" size="100 100"/>
                    <Rectangle name="Below" size="100 3000"/></Column></ScrollView>)");
    auto& view = The<ScrollView>("View");
    const auto scroll = [&] { return view.StartRoutine(ScrollHelper::ScrollTo(view, The<Rectangle>("Me"))); };
    // Stopped before it could finish, so the next start shows that a stopped routine gives up its
    // claim. The third start, made while the second runs, has to end at once.
    view.StopRoutine(scroll());
    const RoutineHandle running = scroll();
    EXPECT_TRUE(scroll().IsDone()) << "one at a time";
    EXPECT_FALSE(running.IsDone()) << "the one that was stopped keeps nobody waiting";
    world.AdvanceFor(10);
    EXPECT_TRUE(running.IsDone());
    EXPECT_NEAR(Place("Me").Center().y, 1000, 201);
    const Vector2 place = view.NormalizedPosition();
    // The row is in view by now, so another call has nothing to do and must leave the content
    // exactly where it is.
    EXPECT_TRUE(scroll().IsDone());
    EXPECT_EQ(view.NormalizedPosition(), place);
}

} // namespace
} // namespace torvane
