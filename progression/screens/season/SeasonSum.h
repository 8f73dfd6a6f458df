#pragma once
#include "engine/scene/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace torvane {

// One thing that a season has brought: its picture, and its value. It waits beside the screen until its turn comes.
class SeasonSum : public Component {
public:
    void Hide();
    // From the left, with its sound.
    Tween SlideIn();

    Ref<Rectangle> body;
    Ref<Image> picture;
    // On the picture, where it has room.
    Ref<Label> inside;
    Ref<Label> value;
    MEMBERS(body, picture, inside, value)
};

} // namespace torvane
