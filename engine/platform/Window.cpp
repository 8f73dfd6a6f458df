/*
 * Turns an SDL window and its events into the game's input and into a stage, the part of the
 * window that the game is drawn in. On X11 the stage is a child window of its own, which the
 * renderer gets through NativeHandle. Each poll first hands on the waiting events, then takes over
 * whether the screen is held upright, moves the stage and tells the screen its size. So events are
 * converted with the stage that was there when the poll began.
 */
#include "engine/platform/Window.h"

#include <SDL.h>
#include <SDL_syswm.h>
#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace torvane {
namespace {

std::optional<Key> KeyOf(SDL_Keycode code) {
    // Counts on Digit0 to Digit9 following one another in Key, as Pad0 to Pad9 must below.
    if (code >= SDLK_0 && code <= SDLK_9) return static_cast<Key>(static_cast<int>(Key::Digit0) + (code - SDLK_0));
    // SDL puts the keypad's 0 behind its 9, so it isn't in this range and has its own case. The
    // pad's 3 becomes Pad0 + 1 + 2.
    if (code >= SDLK_KP_1 && code <= SDLK_KP_9) {
        return static_cast<Key>(static_cast<int>(Key::Pad0) + 1 + (code - SDLK_KP_1));
    }
    switch (code) {
        case SDLK_ESCAPE:
        case SDLK_AC_BACK: return Key::Escape;
        case SDLK_RETURN:
        case SDLK_KP_ENTER: return Key::Enter;
        case SDLK_BACKSPACE: return Key::Backspace;
        case SDLK_DELETE: return Key::Delete;
        case SDLK_LEFT: return Key::Left;
        case SDLK_RIGHT: return Key::Right;
        case SDLK_UP: return Key::Up;
        case SDLK_DOWN: return Key::Down;
        case SDLK_HOME: return Key::Home;
        case SDLK_END: return Key::End;
        case SDLK_TAB: return Key::Tab;
        case SDLK_F5: return Key::F5;
        case SDLK_F12: return Key::F12;
        case SDLK_KP_0: return Key::Pad0;
        case SDLK_KP_PLUS: return Key::PadPlus;
        case SDLK_KP_MINUS: return Key::PadMinus;
        case SDLK_KP_MULTIPLY: return Key::PadMultiply;
        case SDLK_k: return Key::K;
        case SDLK_SPACE: return Key::Space;
        default: return std::nullopt;
    }
}

// The part of a size that a display has room for, beside its bars and the window's own.
float ShareThatFits(Vector2 size) {
    constexpr float kRoom = 0.95f;
    SDL_Rect display;
    if (SDL_GetDisplayUsableBounds(0, &display) != 0) return 1;
    // One factor for both sides keeps the shape: 1200 x 1000 on a display with room for 1000 x 800
    // gives the smaller of 0.79 and 0.76, thus 912 x 760.
    return std::min(
        {1.0f, kRoom * static_cast<float>(display.w) / size.x, kRoom * static_cast<float>(display.h) / size.y});
}

SDL_SysWMinfo SystemInfo(SDL_Window* window) {
    SDL_SysWMinfo info{};
    // SDL reads the version to know the layout of the struct, so it must be filled in before the
    // call.
    SDL_VERSION(&info.version);
    if (!SDL_GetWindowWMInfo(window, &info)) info.subsystem = SDL_SYSWM_UNKNOWN;
    return info;
}

} // namespace

Window::Window(const char* title, Vector2 size, const char* driver) {
    // The override also beats a driver named in the environment.
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, driver, SDL_HINT_OVERRIDE);
    // Otherwise SDL would report a touch as a mouse press too, and it would count twice.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) throw std::runtime_error(SDL_GetError());
    const Vector2 fitting = size * ShareThatFits(size);
    m_window = SDL_CreateWindow(title, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, static_cast<int>(fitting.x),
                                static_cast<int>(fitting.y), SDL_WINDOW_RESIZABLE);
    if (!m_window) throw std::runtime_error(SDL_GetError());
    const SDL_SysWMinfo info = SystemInfo(m_window);
    // With other drivers m_stage stays 0, which ArrangeStage takes as nothing to move.
    if (info.subsystem != SDL_SYSWM_X11) return;
    const auto& [display, window] = info.info.x11;
    XSetWindowBackground(display, window, 0);
    // The size of 1 x 1 is only a start, as X11 allows no empty window; ArrangeStage gives the
    // real one.
    m_stage = XCreateSimpleWindow(display, window, 0, 0, 1, 1, 0, 0, 0);
    // Until the next picture the last one stays in the middle.
    XSetWindowAttributes attributes{};
    attributes.bit_gravity = CenterGravity;
    XChangeWindowAttributes(display, m_stage, CWBitGravity, &attributes);
    XMapWindow(display, m_stage);
    ArrangeStage();
}

Window::~Window() {
    SDL_DestroyWindow(m_window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

// An X11 id in the shape of a pointer, not an address to read from; null with other drivers.
void* Window::NativeHandle() const { return reinterpret_cast<void*>(m_stage); }

// A window of 800 x 400 gives 300 x 400, while one of 300 x 600 is narrow enough to be taken
// whole.
Vector2 Window::UprightPart(Vector2 size) {
    constexpr float kWidest = 0.75f;
    return {std::min(size.x, std::round(size.y * kWidest)), size.y};
}

Rect Window::Stage(bool isUpright) const {
    int width = 0;
    int height = 0;
    SDL_GetWindowSize(m_window, &width, &height);
    const Vector2 whole{static_cast<float>(width), static_cast<float>(height)};
    const Vector2 part = isUpright ? UprightPart(whole) : whole;
    // Rounded down so that the stage begins at a whole pixel: 300 of 801 begin at 250, not at
    // 250.5.
    return {std::floor((whole.x - part.x) / 2), 0, part.x, part.y};
}

void Window::ArrangeStage() {
    const Rect place = Stage(m_isUpright);
    // Runs at each poll, so X11 is only troubled when the place has changed.
    if (m_stage == 0 || place == m_stagePlace) return;
    m_stagePlace = place;
    const auto& [display, window] = SystemInfo(m_window).info.x11;
    XMoveResizeWindow(display, m_stage, static_cast<int>(place.x), 0, static_cast<unsigned>(place.width),
                      static_cast<unsigned>(place.height));
    // Wipes what the stage leaves behind in the strips beside it. The flush sends the requests now
    // instead of leaving them in Xlib's buffer.
    XClearWindow(display, window);
    XFlush(display);
}

bool Window::HasFocus() const {
    return (SDL_GetWindowFlags(m_window) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN)) == 0;
}

// Windows count from the top, the game from the bottom.
Vector2 Window::ToPixels(int x, int y) const {
    // With a stage 300 wide in a window of 800 x 400, a click at 250, 0 becomes 0, 400. Clicks
    // beside the stage give an x below 0 or above its width.
    const Rect stage = Stage(m_isUpright);
    return {static_cast<float>(x) - stage.x, stage.height - static_cast<float>(y)};
}

Vector2 Window::ToPixels(const SDL_TouchFingerEvent& finger) const {
    const Rect stage = Stage(m_isUpright);
    // SDL gives fingers as shares of the whole window, whose width is the stage and the strips on
    // both sides: 300 + 2 * 250 = 800. There 0.5 becomes 400 - 250 = 150.
    return {finger.x * (stage.width + 2 * stage.x) - stage.x, (1 - finger.y) * stage.height};
}

// A known finger keeps its number, a new one takes the lowest free number, and the list grows only
// when none is free. Numbers thus stay small although SDL's ids may be any.
int Window::NumberOf(int64_t finger) {
    auto found = std::ranges::find(m_fingers, finger);
    if (found == m_fingers.end()) found = std::ranges::find(m_fingers, std::optional<int64_t>());
    if (found == m_fingers.end()) found = m_fingers.emplace(m_fingers.end());
    *found = finger;
    return static_cast<int>(found - m_fingers.begin());
}

bool Window::Poll(Input& input, Screen& screen) {
    bool isOpen = true;
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        // Once false it stays so for this poll, while the events behind the quit are still
        // reported.
        isOpen = isOpen && event.type != SDL_QUIT;
        Report(event, input);
    }
    // Must come before the two calls below, which both work out the stage from it.
    m_isUpright = screen.IsHeldUpright();
    ArrangeStage();
    screen.Resize(Size());
    return isOpen;
}

void Window::Report(const SDL_Event& event, Input& input) {
    // The event is a union, so this means something only in the two cases for mouse buttons.
    const bool isLeftButton = event.button.button == SDL_BUTTON_LEFT;
    switch (event.type) {
        case SDL_MOUSEMOTION: input.Move(ToPixels(event.motion.x, event.motion.y)); break;
        case SDL_MOUSEBUTTONDOWN:
            if (isLeftButton) input.Press(ToPixels(event.button.x, event.button.y));
            break;
        case SDL_MOUSEBUTTONUP:
            if (isLeftButton) input.Release(ToPixels(event.button.x, event.button.y));
            break;
        case SDL_FINGERDOWN: input.Press(ToPixels(event.tfinger), NumberOf(event.tfinger.fingerId)); break;
        case SDL_FINGERMOTION: input.Move(ToPixels(event.tfinger), NumberOf(event.tfinger.fingerId)); break;
        case SDL_FINGERUP: {
            const int finger = NumberOf(event.tfinger.fingerId);
            input.Release(ToPixels(event.tfinger), finger);
            // Freed only after the release is reported, so that the next finger can take the
            // number.
            m_fingers[static_cast<size_t>(finger)].reset();
            break;
        }
        case SDL_MOUSEWHEEL: input.Scroll(event.wheel.preciseY); break;
        case SDL_KEYDOWN:
            // The repeats that a held key sends are left out, so a press is reported once.
            if (const auto key = KeyOf(event.key.keysym.sym); key && !event.key.repeat) input.PressKey(*key);
            break;
        case SDL_KEYUP:
            if (const auto key = KeyOf(event.key.keysym.sym)) input.ReleaseKey(*key);
            break;
        case SDL_TEXTINPUT: input.Type(event.text.text); break;
        default: break;
    }
}

} // namespace torvane
