#pragma once
#include "engine/base/Random.h"
#include "engine/scene/World.h"

#include <functional>

namespace torvane {

// Plays the running game on the manual clock as a player would, by what the screen shows him. What he waits for in vain
// ends the script with an exception that says what was in his way.
class ScriptedPlayer {
public:
    static constexpr double kFrame = 0.02;
    static constexpr double kPatience = 10;

    // Taps the control of that name as soon as it can be seen, isn't disabled and nothing covers it; in a list he
    // scrolls to it. What has a collider in the scene is a control too. "List/Buy" means the "Buy" below a "List".
    void Press(std::string_view control, double seconds = kPatience);
    // Waits until he could press it.
    void Await(std::string_view control, double seconds = kPatience);
    // False, and nothing, when he can't press it now.
    bool TryPress(std::string_view control);
    bool CanPress(std::string_view control) const { return Obstacle(control).empty(); }
    // What keeps him from pressing it now; empty when he can.
    std::string Obstacle(std::string_view control) const;
    // `what` goes into the failure: "the race".
    void WaitUntil(const std::function<bool()>& condition, std::string_view what, double seconds = kPatience);

    void Tap(Vector2 pixel);
    // In five frames; the finger then rests unless it flicks.
    void Drag(Vector2 from, Vector2 way, bool isFlick = false);
    void PressBack();
    // Taps, drags and back keys wherever chance has them, half of the taps on controls, but none that ends the game.
    // The same seed in the same game does the same.
    void PlayAtRandom(int32_t seed, double seconds);

private:
    void TapUnlessItQuits(Vector2 pixel);
    void ActAtRandom(Random& random);
};

} // namespace torvane
