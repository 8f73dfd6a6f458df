/*
 * Checks how reports spread over frames: each test reports events, begins a frame and looks at the
 * state.
 */
#include "engine/platform/Input.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

TEST(Input, AQuickTapLastsTwoFrames) {
    Input input;
    input.Press({10, 20});
    input.Move({12, 20});
    input.Release({14, 20});
    input.BeginFrame();
    EXPECT_EQ(input.FindTouch(0)->phase, Touch::Phase::Began);
    input.BeginFrame();
    EXPECT_EQ(input.FindTouch(0)->phase, Touch::Phase::Ended);
    // Both moves fall into the second frame and add up: 2 for the move and 2 for the release.
    EXPECT_EQ(input.FindTouch(0)->movement, Vector2(4, 0));
    input.BeginFrame();
    EXPECT_EQ(input.FindTouch(0), nullptr);
}

TEST(Input, AMouseThatMovesOnHasLetGo) {
    Input input;
    input.Press({10, 20});
    input.BeginFrame();
    input.Release({10, 20});
    // Comes after the release, so it moves the pointer but no longer the touch.
    input.Move({300, 20});
    input.BeginFrame();
    EXPECT_EQ(input.FindTouch(0)->phase, Touch::Phase::Ended);
    EXPECT_EQ(input.FindTouch(0)->position, Vector2(10, 20));
    EXPECT_EQ(input.PointerPosition(), Vector2(300, 20));
    input.BeginFrame();
    EXPECT_EQ(input.FindTouch(0), nullptr);
}

TEST(Input, TwoTouchesPinch) {
    Input input;
    input.Press({0, 0}, 1);
    input.Press({100, 0}, 2);
    input.BeginFrame();
    input.Move({-10, 0}, 1);
    input.Move({130, 0}, 2);
    input.BeginFrame();
    // The distance grows from 100 to 140.
    EXPECT_FLOAT_EQ(input.Pinch(), 40);
}

TEST(Input, KeysGoDownOnceWhileTheyAreHeld) {
    Input input;
    input.PressKey(Key::Escape);
    input.PressKey(Key::Escape);
    input.BeginFrame();
    EXPECT_TRUE(input.WentDown(Key::Escape));
    // A keyboard repeats a held key like this; without a release in between it isn't a new press.
    input.PressKey(Key::Escape);
    input.BeginFrame();
    EXPECT_FALSE(input.WentDown(Key::Escape));
    EXPECT_TRUE(input.IsHeld(Key::Escape));
    input.ReleaseKey(Key::Escape);
    input.BeginFrame();
    EXPECT_FALSE(input.IsHeld(Key::Escape));
}

} // namespace
} // namespace torvane
