/*
 * Plays taps, drags and two-finger moves on a small scene and checks which signals come of them.
 * The fixture writes taps, begins and ends into a list of words and adds up movement, spread and
 * twist, so a test acts through the simulated input and then compares what has gathered. Input is
 * in pixels while touches report canvas units, twice as many here, hence the doubled numbers in
 * the expectations.
 */
#include "engine/scene/view/Camera.h"
#include "engine/ui/Button.h"
#include "engine/ui/InterfaceFixture.h"
#include "engine/ui/SceneTouches.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// A house in the middle of the picture, and a button below it; a unit is half a pixel.
class TouchedScene : public InterfaceFixture {
protected:
    TouchedScene() {
        world.screen.Resize({563, 1000});
        Show(R"(<Image name="Button" anchors="fillBottom" size="0 400"><Button/></Image>)");
        Copy(Template("House.xml", R"(<Object name="World">
            <Camera name="Camera"/>
            <BoxCollider name="House" position="0 0 10" size="2 2 2"/></Object>)"));
        world.Advance(kFrame);
        const auto tell = [this](const char* what) {
            return [this, what](const SceneTouch& touch) {
                // Without a hit the word stands alone, so "tap" means the sky and "tap House" the
                // collider.
                news.push_back(what + (touch.hit ? " " + touch.hit->Object().Name() : std::string()));
                last = touch;
            };
        };
        touches.tapped.Add(owner, tell("tap"));
        touches.dragBegan.Add(owner, tell("begin"));
        touches.dragged.Add(owner, [this](const SceneTouch& touch) { way += touch.movement; });
        touches.dragEnded.Add(owner, tell("end"));
        touches.gripped.Add(owner, [this](const SceneGrip& grip) {
            // Drags and grips share this sum, so a test that does both has to clear it in between.
            way += grip.movement;
            spread += grip.spread;
            twist += grip.twist;
        });
    }
    std::vector<std::string> TakeNews() { return std::exchange(news, {}); }

    SceneTouches& touches = System<SceneTouches>();
    Tracked owner;
    std::vector<std::string> news;
    SceneTouch last;
    Vector2 way;
    float spread = 0;
    float twist = 0;
};

TEST_F(TouchedScene, TellsOfTapsAndDragsAndWhatTheyHit) {
    Tap({281, 500});
    EXPECT_THAT(TakeNews(), ElementsAre("tap House"));
    // The house is 2 deep around z 10, so its front face lies at 9.
    EXPECT_NEAR(last.point.z, 9, 1e-4f);
    EXPECT_EQ(last.position, (Vector2{562, 1000}));
    Tap({20, 980});
    EXPECT_THAT(TakeNews(), ElementsAre("tap")) << "the sky";

    Drag({281, 500}, {50, 20});
    EXPECT_THAT(TakeNews(), ElementsAre("begin House", "end House"));
    EXPECT_EQ(way, (Vector2{100, 40}));
    EXPECT_EQ(last.start, (Vector2{562, 1000}));
}

TEST_F(TouchedScene, LeavesTheWidgetsTheirs) {
    Tap("Button");
    // It ends at y 500, on the house, yet the button where it began keeps it.
    Drag({281, 100}, {0, 400});
    EXPECT_THAT(TakeNews(), IsEmpty()) << "it began on the button";
    world.input.Press({281, 500});
    world.Advance(kFrame);
    // 2000 units are the 1000 pixels of the screen's height, so the button now lies over the held
    // finger.
    The<Rectangle>("Button").size = {0, 2000};
    world.Advance(kFrame);
    world.input.Release({281, 500});
    world.Advance(kFrame);
    EXPECT_THAT(TakeNews(), IsEmpty()) << "something has come in front";
    The<Rectangle>("Button").size = {0, 400};
    world.Advance(kFrame);
    const SceneCamerasOff covered;
    Tap({281, 500});
    EXPECT_THAT(TakeNews(), IsEmpty()) << "nobody sees the house";
}

TEST_F(TouchedScene, TwoFingersPinchAndTwist) {
    const auto press = [&](int finger, Vector2 at) {
        world.input.Press(at, finger);
        world.Advance(kFrame);
    };
    press(0, {200, 500});
    world.input.Move({220, 500});
    world.Advance(kFrame);
    press(1, {320, 500});
    EXPECT_THAT(TakeNews(), ElementsAre("begin House", "end House"));
    way = {};
    // From beside each other to one above the other, and twice as far apart.
    world.input.Move({270, 400}, 0);
    world.input.Move({270, 600}, 1);
    world.Advance(kFrame);
    // The fingers go from 100 pixels apart to 200, which is 200 units more, and the line from the
    // first to the second turns from right to up, 90 degrees. Their middle stays at (270, 500), so
    // there is no movement.
    EXPECT_FLOAT_EQ(spread, 200);
    EXPECT_FLOAT_EQ(twist, 90);
    EXPECT_EQ(way, Vector2{});
    world.input.Release({270, 600}, 1);
    world.Advance(kFrame);
    EXPECT_THAT(TakeNews(), IsEmpty()) << "no tap";
    world.input.Move({300, 400}, 0);
    world.Advance(kFrame);
    world.input.Release({300, 400}, 0);
    world.Advance(kFrame);
    EXPECT_EQ(TakeNews().size(), 2) << "the other one drags on";
    EXPECT_EQ(way, (Vector2{60, 0}));
}

} // namespace
} // namespace torvane
