#pragma once
#include "engine/base/Color.h"
#include "engine/scene/Component.h"
#include "engine/ui/Rectangle.h"

namespace torvane {

class Painter;

// Something that a canvas shows in its object's rectangle.
class Graphic : public Component {
public:
    // 0 where the content has no size of its own.
    virtual Vector2 PreferredSize(float /*availableWidth*/) const { return {}; }
    virtual void Draw(Painter& painter, const Rect& area) = 0;

    Color color;
    // Whether it stops touches from reaching what lies behind.
    bool catchesTouches = true;
};

} // namespace torvane
