#pragma once
#include "engine/ui/Button.h"

#include <optional>

namespace torvane {

// A tap counts only for what the player has seen. What is new gets a first look, in which it takes no taps. One that
// comes too early on a button begins it anew, so that nobody buys by mere tapping what he hasn't read.
class FirstLook {
public:
    static constexpr double kSeconds = 0.5;

    // All of the screen is new, like below a popup that opens or closes.
    void Begin();
    // In each frame: something else may have come under his finger.
    void WatchFinger();
    // Whether a tap there would come too early.
    bool IsOn(Vector2 pixel);
    // Whether the tap that begins there counts.
    bool Accepts(Vector2 pixel);
    // He moves what lies there, and sees what comes.
    void LetGo() { m_finger.reset(); }

private:
    static Button* ButtonAt(Vector2 pixel);

    // Where the last tap that counted began, and what is there now.
    std::optional<Vector2> m_finger;
    Ref<Button> m_button;
    double m_end = 0;
    // Otherwise only what lies under his finger is new.
    bool m_isEverywhere = false;
};

} // namespace torvane
