/*
 * Pushes made-up SDL events into the queue and checks what a poll makes of them, using SDL's dummy
 * driver, so no display is needed. There the window has no X11 stage, but sizes and positions are
 * worked out as usual.
 */
#include "engine/platform/Window.h"

#include <SDL.h>
#include <gmock/gmock.h>

namespace torvane {
namespace {

// A window that nobody sees, in which a test makes things happen.
class Windows : public testing::Test {
protected:
    void Finger(uint32_t what, int64_t finger, float x, float y) {
        SDL_Event event{};
        event.tfinger = {.type = what, .fingerId = finger, .x = x, .y = y};
        SDL_PushEvent(&event);
    }
    void PlayFrame() {
        // The poll must come first: BeginFrame then makes its events the ones that the test asks
        // about.
        isOpen = window.Poll(input, screen);
        input.BeginFrame();
    }

    Window window{"Test", {300, 600}, "dummy"};
    Input input;
    Screen screen;
    bool isOpen = true;
};

TEST_F(Windows, TheFirstFingerIsThePointer) {
    // Half of 300 is 150; a quarter from the top of 600 is 450 from the bottom.
    Finger(SDL_FINGERDOWN, 71, 0.5f, 0.25f);
    Finger(SDL_FINGERDOWN, 72, 1, 0);
    PlayFrame();
    EXPECT_EQ(screen.Size(), Vector2(300, 600));
    EXPECT_EQ(input.PointerPosition(), Vector2(150, 450));
    ASSERT_TRUE(input.FindTouch(1));
    EXPECT_EQ(input.FindTouch(1)->position, Vector2(300, 600));

    Finger(SDL_FINGERUP, 71, 0.5f, 0.25f);
    PlayFrame();
    // Finger 71 left number 0 free, while 72 still holds 1. The lower left corner is 0, 0 for the
    // game.
    Finger(SDL_FINGERDOWN, 73, 0, 1);
    PlayFrame();
    EXPECT_EQ(input.PointerPosition(), Vector2(0, 0)) << "the next finger takes the free place";
}

TEST_F(Windows, BackIsEscapeAndClosingEnds) {
    SDL_Event back{};
    back.key.type = SDL_KEYDOWN;
    back.key.keysym.sym = SDLK_AC_BACK;
    SDL_PushEvent(&back);
    PlayFrame();
    EXPECT_TRUE(input.WentDown(Key::Escape));
    EXPECT_TRUE(isOpen);
    SDL_Event quit{};
    quit.type = SDL_QUIT;
    SDL_PushEvent(&quit);
    PlayFrame();
    EXPECT_FALSE(isOpen);
}

TEST(WideWindows, HoldWhatStaysUprightInTheirMiddle) {
    Window window("Test", {800, 400}, "dummy");
    Input input;
    Screen screen;
    window.Poll(input, screen);
    screen.HoldUpright();
    // The last poll still found the screen not held upright, so the window keeps its whole width
    // until the next one.
    EXPECT_FALSE(window.Fits(screen));
    window.Poll(input, screen);
    EXPECT_TRUE(window.Fits(screen));
    // Three quarters of the height of 400 are 300.
    EXPECT_EQ(screen.Size(), Vector2(300, 400));
}

} // namespace
} // namespace torvane
