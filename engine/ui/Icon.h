#pragma once
#include "engine/ui/Graphic.h"

#include <optional>
#include <string>

namespace torvane {

// A picture out of the icon font, by the name that it has there, such as "trophy".
class Icon : public Graphic {
public:
    std::string icon;
    // At its lower edge, for a gradient.
    std::optional<Color> bottomColor;
    MEMBERS(icon, color, bottomColor, catchesTouches)

    Icon() { catchesTouches = false; }
    void Draw(Painter& painter, const Rect& area) override;
};

} // namespace torvane
