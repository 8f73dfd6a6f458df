/*
 * Shows small widgets from scraps of layout and checks how they count, turn, move, fit and darken.
 * The tests trigger the screen events themselves and advance the world's time by hand, so a state
 * halfway through an animation can be checked as well as its end. Sizes and places are read from
 * the scene after that time has passed.
 */
#include "core/events/EventService.h"
#include "core/events/ScreenEvents.h"
#include "engine/ui/InterfaceFixture.h"
#include "ui/common/widgets/NumberIncreaseAnimation.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using testing::ElementsAre;

class CountingWidgets : public InterfaceFixture {};

TEST_F(CountingWidgets, NumbersCountToTheirNewValue) {
    Show(R"(<Label name="Cash"><NumberIncreaseAnimation numberToIncrease="Cash" duration="1"/></Label>)");
    auto& animation = The<NumberIncreaseAnimation>("Cash");
    animation.ActualValue = 1000;
    animation.TargetValue = 123456789;
    animation.ExtraString = " CR";
    animation.StartRoutine(animation.StartNumberIncreaseAnim(true, Color{1, 0.5f, 0, 1}));
    // The text is there before any time has passed. FF8000 is the given colour, with 0.5 of 255
    // rounded up to 128, which is 80 in hexadecimal.
    EXPECT_THAT(The<Label>("Cash").text, testing::StartsWith("<color=#FF8000>+"));
    world.AdvanceFor(0.5, 0.1);
    // Half of the duration is over, so the target mustn't be reached yet.
    EXPECT_NE(The<Label>("Cash").text, "<color=#FF8000>+123,456,789</color> CR");
    // Makes 1.2 seconds in all, past the duration of 1 by more than one step.
    world.AdvanceFor(0.7, 0.1);
    EXPECT_EQ(The<Label>("Cash").text, "<color=#FF8000>+123,456,789</color> CR");

    // The same animation runs again: the extra string stays, while the colour and the plus of the
    // first run are gone.
    animation.TargetValue = -5;
    animation.StartRoutine(animation.StartNumberIncreaseAnim(false));
    world.AdvanceFor(1.2, 0.1);
    EXPECT_EQ(The<Label>("Cash").text, "-5 CR");
}

TEST_F(CountingWidgets, SomeThingsTurnWithTheScreen) {
    Show(R"(<Image name="Arrow"><LandscapeHandler landscapeRotation="0 0 90"/></Image>)");
    const auto angle = [&] { return Named("Arrow").LocalPose().rotation.ToEuler().z; };
    System<EventService>().TriggerEvent(OnScreenOrientationChange{true});
    EXPECT_NEAR(angle(), 90, 0.01f);
    // No event has taken the landscape orientation back, yet the top view alone must undo the
    // turn.
    System<EventService>().TriggerEvent(OnTopView{true});
    EXPECT_NEAR(angle(), 0, 0.01f) << "the screen stands upright";
}

TEST_F(CountingWidgets, SomeThingsHaveAnotherPlaceWhenTheScreenLies) {
    Show(R"(<Image name="Radio" position="20 40"><LandscapePlace landscapePosition="300 0"/></Image>)");
    System<EventService>().TriggerEvent(OnScreenOrientationChange{true});
    EXPECT_EQ(The<Rectangle>("Radio").position, Vector2(300, 0));
    // The place from the layout has to come back, though the landscape place has overwritten it
    // meanwhile.
    System<EventService>().TriggerEvent(OnScreenOrientationChange{false});
    EXPECT_EQ(The<Rectangle>("Radio").position, Vector2(20, 40));
}

TEST_F(CountingWidgets, SomeThingsGoToAnotherSeatWhenTheScreenLies) {
    Show(R"(<Rectangle name="Beside" anchors="fillRight" size="500 0"/>
            <Rectangle name="Above" anchors="fillTop" size="0 300">
                <Image name="Best" anchors="fill"><LandscapeSeat landscapeSeat="Beside"/></Image>
            </Rectangle>)");
    // The picture starts in Above, so Beside comes first and the second round leads it home.
    for (const char* seat : {"Beside", "Above"}) {
        const bool isLandscape = std::string_view(seat) == "Beside";
        const Vector2 before = Place("Best").Center();
        System<EventService>().TriggerEvent(OnScreenOrientationChange{isLandscape});
        world.AdvanceFor(0.25);
        // After 0.25 seconds it has left its old seat without reaching the new one; after 0.75 its
        // whole rectangle must match the seat's.
        EXPECT_NE(Place("Best").Center(), before);
        EXPECT_NE(Place("Best").Center(), Place(seat).Center()) << "it is on its way";
        world.AdvanceFor(0.5);
        EXPECT_EQ(Place("Best"), Place(seat));
    }
}

TEST_F(CountingWidgets, AnUprightScreensResultsFitBesideTheRestWhenItLies) {
    Show(R"(<Rectangle name="Result" anchors="fillBottom" size="0 1540"><LandscapeColumn/></Rectangle>)");
    // The screen has its new size before the event, so whatever reacts to the event can already
    // measure 2436 by 1126.
    world.screen.Resize({2436, 1126});
    System<EventService>().TriggerEvent(OnScreenOrientationChange{true});
    world.AdvanceFor(0.1);
    const Rect result = Place("Result");
    // The layout's height of 1540 has to come down to the screen's 1126, with the right edge at
    // the screen's.
    EXPECT_NEAR(result.height, 1126, 1);
    EXPECT_NEAR(result.High().x, 2436, 1);
    // Leaves at least 2436 - 1126 = 1310 of the width for the rest.
    EXPECT_LT(result.width, 1126);
}

TEST_F(CountingWidgets, TitlesStayAboveTheirColumnOnTablets) {
    Show(R"(<Rectangle name="Title" anchors="fillTop" size="0 100">
            <MaxSizedRectTransform leftPadding="48" rightPadding="48"/></Rectangle>)");
    // The narrow screen gives 1126 - 2 * 48 = 1030. The wide one must keep that width and centre
    // it.
    for (const float width : {1126.0f, 2400.0f}) {
        world.screen.Resize({width, 2000});
        world.AdvanceFor(0.1);
        const Rect title = Place("Title");
        // Divided by the canvas scale, because Place gives screen units and the padding is in
        // layout units.
        EXPECT_NEAR(title.width / Canvas::UnitScale(), 1030, 1) << width;
        EXPECT_NEAR(title.Center().x, width / 2, 1) << width;
    }
}

TEST_F(CountingWidgets, ThePictureGoesDarkForAMoment) {
    Show(R"(<Image name="Dark" anchors="fill"><FadeToBlack/></Image>)");
    const auto darkness = [&](double seconds) {
        world.AdvanceFor(seconds);
        return The<CanvasGroup>("Dark").alpha;
    };
    EXPECT_EQ(darkness(0), 0);
    // The waits add up: at 0.5 seconds it is still fading, at 1.1 it is dark and at 1.6 it is
    // clear again.
    System<EventService>().TriggerEvent(OnFadeToBlack{.fadeInTime = 1});
    EXPECT_LT(darkness(0.5), 1);
    EXPECT_EQ(darkness(0.6), 1);
    EXPECT_EQ(darkness(0.5), 0);
}

} // namespace
} // namespace torvane
