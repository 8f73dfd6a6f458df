/*
 * Tests the components that turn, move or reseat an object with the orientation, and the column of
 * results. Some tests raise the orientation event while the screen keeps its size, others resize
 * the screen and let time pass, according to what the component under test goes by. Rotations and
 * places are then compared with the expected ones.
 */
#include "core/events/EventService.h"
#include "core/events/ScreenEvents.h"
#include "engine/ui/InterfaceFixture.h"

namespace torvane {
namespace {

class Orientation : public InterfaceFixture {};

TEST_F(Orientation, SomeThingsTurnWithTheScreen) {
    Show(R"(<Image name="Arrow"><LandscapeHandler landscapeRotation="0 0 90"/></Image>)");
    const auto angle = [&] { return Named("Arrow").LocalPose().rotation.ToEuler().z; };
    EventService::Raise(OnScreenOrientationChange{true});
    EXPECT_NEAR(angle(), 90, 0.01f);
    // The true in the event has no influence: the handler asks the screen, which the event before
    // hasn't turned.
    EventService::Raise(OnTopView{true});
    EXPECT_NEAR(angle(), 0, 0.01f) << "the screen stands upright";
}

TEST_F(Orientation, SomeThingsHaveAnotherPlaceWhenTheScreenLies) {
    Show(R"(<Image name="Radio" position="20 40"><LandscapePlace landscapePosition="300 0"/></Image>
            <Image name="Driver" position="20 12"><LandscapePlace landscapePosition="300 0" highestScreen="1400"/></Image>)");
    struct Case {
        Vector2 screen;
        Vector2 radio;
        Vector2 driver;
    };
    // At 1024 by 768 the screen lies, but is higher than Driver's limit of 1400 units, so only
    // Radio moves. The last case also proves the way back.
    for (const auto& [screen, radio, driver] :
         {Case{{896, 414}, {300, 0}, {300, 0}}, {{1024, 768}, {300, 0}, {20, 12}}, {{768, 1024}, {20, 40}, {20, 12}}}) {
        world.screen.Resize(screen);
        // The place is looked at in OnFrame, so one frame has to pass.
        world.Advance(0.02);
        EXPECT_EQ(The<Rectangle>("Radio").position, radio) << screen.x;
        EXPECT_EQ(The<Rectangle>("Driver").position, driver) << screen.x;
    }
}

TEST_F(Orientation, SomeThingsGoToAnotherSeatWhenTheScreenLies) {
    Show(R"(<Rectangle name="Beside" anchors="fillRight" size="500 0"/>
            <Rectangle name="Above" anchors="fillTop" size="0 300">
                <Image name="Best" anchors="fill"><LandscapeSeat landscapeSeat="Beside"/></Image>
            </Rectangle>)");
    for (const char* seat : {"Beside", "Above"}) {
        const bool isLandscape = std::string_view(seat) == "Beside";
        const Vector2 before = Place("Best").Center();
        EventService::Raise(OnScreenOrientationChange{isLandscape});
        // Half of the move's 0.5 seconds; the 0.5 that follow end it with time to spare.
        world.AdvanceFor(0.25);
        EXPECT_NE(Place("Best").Center(), before);
        EXPECT_NE(Place("Best").Center(), Place(seat).Center()) << "it is on its way";
        world.AdvanceFor(0.5);
        EXPECT_EQ(Place("Best"), Place(seat));
    }
}

TEST_F(Orientation, AnUprightScreensResultsFitBesideTheRestWhenItLies) {
    Show(R"(<Rectangle name="Title" anchors="fillTop" size="0 200"/>
            <Rectangle name="Result" anchors="fillBottom" size="0 1540"><LandscapeColumn beside="Title"/></Rectangle>)");
    for (const Vector2 screen : {Vector2{2436, 1126}, {1500, 1126}}) {
        world.screen.Resize(screen);
        world.AdvanceFor(0.1);
        const Rect result = Place("Result");
        // Made 1540 high for an upright screen, the result has to shrink to the 1126 there are.
        EXPECT_NEAR(result.height, 1126, 1);
        EXPECT_NEAR(result.High().x, screen.x, 1);
        EXPECT_LT(result.width, 1126);
        EXPECT_NEAR(Place("Title").High().x, result.x, 1);
    }
    world.screen.Resize({1126, 2436});
    world.AdvanceFor(0.1);
    EXPECT_EQ(Place("Title").width, 1126);
}

} // namespace
} // namespace torvane
