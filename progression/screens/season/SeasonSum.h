#pragma once
#include "engine/scene/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace torvane {

// One thing that a season has brought: its picture, and its value. It waits beside the screen until its turn comes.
class SeasonSum : public Component {
public:
    void Hide();
    // From the left, with its sound and a streak of light that crosses the screen in so many seconds.
    Tween SlideIn(float streakSeconds);

    Ref<Rectangle> body;
    Ref<Rectangle> streak;
    Ref<Image> picture;
    // On the picture, where it has room.
    Ref<Label> inside;
    Ref<Label> value;
    MEMBERS(body, streak, picture, inside, value)
};

} // namespace torvane
