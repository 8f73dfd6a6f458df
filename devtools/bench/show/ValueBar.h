#pragma once
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"

namespace torvane {

// A number and how much it is of the most that it can be.
class ValueBar : public Component {
public:
    void Show(float shown, float share);

    Ref<Label> text;
    Ref<Slider> bar;
    MEMBERS(text, bar)
};

} // namespace torvane
