#include "engine/platform/Window.h"

#include <SDL.h>
#include <SDL_syswm.h>
#include <optional>
#include <stdexcept>

namespace torvane {
namespace {

std::optional<Key> KeyOf(SDL_Keycode code) {
    if (code >= SDLK_0 && code <= SDLK_9) return static_cast<Key>(static_cast<int>(Key::Digit0) + (code - SDLK_0));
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
        default: return std::nullopt;
    }
}

} // namespace

Window::Window(const char* title, Vector2 size) {
    // The renderer draws into an X11 window, which Wayland desktops offer too.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "x11");
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) throw std::runtime_error(SDL_GetError());
    m_window = SDL_CreateWindow(title, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, static_cast<int>(size.x),
                                static_cast<int>(size.y), SDL_WINDOW_RESIZABLE);
    if (!m_window) throw std::runtime_error(SDL_GetError());
}

Window::~Window() {
    SDL_DestroyWindow(m_window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void* Window::NativeHandle() const {
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    if (!SDL_GetWindowWMInfo(m_window, &info)) throw std::runtime_error(SDL_GetError());
    return reinterpret_cast<void*>(info.info.x11.window);
}

// Windows count from the top, the game from the bottom.
Vector2 Window::ToPixels(int x, int y) const {
    int height = 0;
    SDL_GetWindowSize(m_window, nullptr, &height);
    return {static_cast<float>(x), static_cast<float>(height - y)};
}

bool Window::Poll(Input& input, Screen& screen) {
    int width = 0;
    int height = 0;
    SDL_GetWindowSize(m_window, &width, &height);
    const auto fingerPosition = [&](const SDL_TouchFingerEvent& finger) {
        return Vector2{finger.x * static_cast<float>(width), (1 - finger.y) * static_cast<float>(height)};
    };
    bool isOpen = true;
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        switch (event.type) {
            case SDL_QUIT: isOpen = false; break;
            case SDL_MOUSEMOTION: input.Move(ToPixels(event.motion.x, event.motion.y)); break;
            case SDL_MOUSEBUTTONDOWN:
                if (event.button.button == SDL_BUTTON_LEFT) input.Press(ToPixels(event.button.x, event.button.y));
                break;
            case SDL_MOUSEBUTTONUP:
                if (event.button.button == SDL_BUTTON_LEFT) input.Release(ToPixels(event.button.x, event.button.y));
                break;
            case SDL_FINGERDOWN: input.Press(fingerPosition(event.tfinger), int(event.tfinger.fingerId)); break;
            case SDL_FINGERMOTION: input.Move(fingerPosition(event.tfinger), int(event.tfinger.fingerId)); break;
            case SDL_FINGERUP: input.Release(fingerPosition(event.tfinger), int(event.tfinger.fingerId)); break;
            case SDL_MOUSEWHEEL: input.Scroll(event.wheel.preciseY); break;
            case SDL_KEYDOWN:
                if (const auto key = KeyOf(event.key.keysym.sym); key && !event.key.repeat) input.PressKey(*key);
                break;
            case SDL_KEYUP:
                if (const auto key = KeyOf(event.key.keysym.sym)) input.ReleaseKey(*key);
                break;
            case SDL_TEXTINPUT: input.Type(event.text.text); break;
            case SDL_WINDOWEVENT:
                if (event.window.event == SDL_WINDOWEVENT_MINIMIZED || event.window.event == SDL_WINDOWEVENT_HIDDEN) {
                    m_hasFocus = false;
                } else if (event.window.event == SDL_WINDOWEVENT_RESTORED ||
                           event.window.event == SDL_WINDOWEVENT_SHOWN) {
                    m_hasFocus = true;
                }
                break;
            default: break;
        }
    }
    SDL_GetWindowSize(m_window, &width, &height);
    screen.Resize({static_cast<float>(width), static_cast<float>(height)});
    return isOpen;
}

} // namespace torvane
