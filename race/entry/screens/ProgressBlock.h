#pragma once
#include "engine/ui/Image.h"
#include "ui/common/widgets/NumberIncreaseAnimation.h"

namespace torvane {

// The level or the league: what the race has changed, and how far it is to the next one.
class ProgressBlock : public Component {
public:
    // From where to where the player needs points, and what he has now.
    struct Step {
        int begin = 0;
        int end = 0;
        int value = 0;
    };
    // `sprite` names the picture behind the gain.
    void Show(const std::string& name, int change, const std::string& sprite, const Step& step);

    Ref<Label> title;
    Ref<NumberIncreaseAnimation> gain;
    // Up to the higher of both values, and before it up to the lower one.
    Ref<Image> fill;
    Ref<Image> before;
    Color lossColor;
    // Of what is left after a loss.
    Color keptColor;
    MEMBERS(title, gain, fill, before, lossColor, keptColor)
};

} // namespace torvane
