#pragma once
#include "engine/base/Vector2.h"

#include <set>
#include <string>
#include <vector>

namespace torvane {

enum class Key {
    Escape,
    Enter,
    Backspace,
    Delete,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    Tab,
    F5,
    F12,
    Digit0,
    Digit9 = Digit0 + 9,
    Pad0,
    Pad1,
    Pad2,
    Pad3,
    Pad9 = Pad0 + 9,
    PadPlus,
    PadMinus,
    PadMultiply,
    K,
    Space
};

struct Touch {
    enum class Phase { Began, Moved, Stationary, Ended };
    int id = 0;
    Phase phase = Phase::Began;
    // In pixels from the lower left corner.
    Vector2 position;
    // Since the last frame.
    Vector2 movement;
};

// What the player's hands do, frame by frame. The window reports it, and tests and scripts do the same way. The mouse
// is touch 0, the device's back key Escape.
class Input {
public:
    void Press(Vector2 position, int touch = 0) { m_events.push_back({Event::Kind::Press, touch, position}); }
    void Move(Vector2 position, int touch = 0) { m_events.push_back({Event::Kind::Move, touch, position}); }
    void Release(Vector2 position, int touch = 0) { m_events.push_back({Event::Kind::Release, touch, position}); }
    void Scroll(float notches) { m_comingWheel += notches; }
    void PressKey(Key key);
    void ReleaseKey(Key key) { m_heldKeys.erase(key); }
    void Type(const std::string& text) { m_comingText += text; }

    // Turns what was reported since the last frame into this frame's state. A touch lasts at least two frames.
    void BeginFrame();

    const std::vector<Touch>& Touches() const { return m_touches; }
    const Touch* FindTouch(int id) const;
    // Where the pointer last was, touching or not.
    Vector2 PointerPosition() const { return m_pointer; }
    float Wheel() const { return m_wheel; }
    // How far two touches have moved apart, in pixels.
    float Pinch() const;
    bool WentDown(Key key) const { return m_downKeys.contains(key); }
    bool IsHeld(Key key) const { return m_heldKeys.contains(key) || WentDown(key); }
    const std::string& TypedText() const { return m_text; }

private:
    struct Event {
        enum class Kind { Press, Move, Release };
        Kind kind;
        int touch;
        Vector2 position;
    };
    // False when the event has to wait for the next frame.
    bool Apply(const Event& event);

    std::vector<Event> m_events;
    std::vector<Touch> m_touches;
    Vector2 m_pointer;
    float m_wheel = 0;
    float m_comingWheel = 0;
    std::set<Key> m_heldKeys;
    std::set<Key> m_downKeys;
    std::set<Key> m_comingKeys;
    std::string m_text;
    std::string m_comingText;
};

} // namespace torvane
