#pragma once
#include "engine/ui/Icon.h"
#include "engine/ui/Label.h"

namespace torvane {

// A small sign at a car: its place, its gap, its tyre or its speed.
class CarInfoBox : public Component {
public:
    Ref<Label> text;
    // Takes the colour of whom or what it stands for.
    Ref<Graphic> tinted;
    // On the side of its car, where it stands beside that.
    Ref<Icon> pointer;
    MEMBERS(text, tinted, pointer)
};

} // namespace torvane
