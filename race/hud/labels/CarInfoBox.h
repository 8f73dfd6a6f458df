#pragma once
#include "engine/ui/Label.h"

namespace torvane {

// A small sign at a car: its place, its gap, its tyre or its speed.
class CarInfoBox : public Component {
public:
    Ref<Label> text;
    // Takes the colour of whom or what it stands for.
    Ref<Graphic> tinted;
    MEMBERS(text, tinted)
};

} // namespace torvane
