#pragma once
#include "engine/ui/Graphic.h"

namespace torvane {

// Catches touches in its rectangle without showing anything.
class TouchArea : public Graphic {
public:
    void Draw(Painter&, const Rect&) override {}
};

} // namespace torvane
