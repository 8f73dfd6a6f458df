#pragma once
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"

#include <memory>

struct SDL_Window;

namespace torvane {

// A window on the desktop, which reports what happens in it.
class Window {
public:
    // Throws when there is no display.
    Window(const char* title, Vector2 size);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    // False once the player has closed the window.
    bool Poll(Input& input, Screen& screen);
    // Minimised or hidden counts as lost; a click into another window doesn't.
    bool HasFocus() const { return m_hasFocus; }
    // What a renderer draws into.
    void* NativeHandle() const;

private:
    Vector2 ToPixels(int x, int y) const;

    SDL_Window* m_window;
    bool m_hasFocus = true;
};

} // namespace torvane
