#pragma once
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"

#include <cstdint>
#include <optional>
#include <vector>

union SDL_Event;
struct SDL_TouchFingerEvent;
struct SDL_Window;

namespace torvane {

// A window on the desktop, which reports what happens in it.
class Window {
public:
    // The renderer draws into an X11 window, which Wayland desktops offer too.
    static constexpr const char* kDriver = "x11";
    // Of one of that size, what it gives a game that stays upright: at most a tablet's shape.
    static Vector2 UprightPart(Vector2 size);

    // Smaller, but of the same shape, where the size doesn't fit the display. Throws when there is no display.
    Window(const char* title, Vector2 size, const char* driver = kDriver);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    // False once the player has closed the window.
    bool Poll(Input& input, Screen& screen);
    // Of the part that the game takes.
    Vector2 Size() const { return Stage(m_isUpright).Size(); }
    // False when the next poll will give the game another part of the window.
    bool Fits(const Screen& screen) const { return Stage(screen.IsHeldUpright()) == Stage(m_isUpright); }
    // Minimised or hidden counts as lost; a click into another window doesn't.
    bool HasFocus() const;
    // What a renderer draws into.
    void* NativeHandle() const;

private:
    // In the window, from its upper left corner.
    Rect Stage(bool isUpright) const;
    void ArrangeStage();
    void Report(const SDL_Event& event, Input& input);
    Vector2 ToPixels(int x, int y) const;
    Vector2 ToPixels(const SDL_TouchFingerEvent& finger) const;
    // Fingers are numbered from 0, like the mouse.
    int NumberOf(int64_t finger);

    SDL_Window* m_window = nullptr;
    // The X11 window inside of it that the renderer draws into; 0 with other drivers.
    unsigned long m_stage = 0;
    Rect m_stagePlace;
    bool m_isUpright = false;
    // The fingers on the screen by their numbers.
    std::vector<std::optional<int64_t>> m_fingers;
};

} // namespace torvane
