#pragma once
#include "engine/ui/Painter.h"
#include "engine/ui/Rectangle.h"

namespace torvane {

// The whole screen as one rectangle; everything below it is shown above the 3D picture. It is at least 1126 units wide
// and 2000 high, so that what is laid out for the narrowest phone fits everywhere.
class Canvas : public Component {
public:
    static constexpr Vector2 kReference{1126, 2000};

    // Higher ones lie in front.
    int order = 0;
    MEMBERS(order)

    void Arrange();
    void Draw(DrawList& list);
    // Pixels in a unit.
    static float UnitScale();
};

// Fades a part of a canvas, and takes it out of reach.
class CanvasGroup : public Component {
public:
    float alpha = 1;
    bool isInteractable = true;
    bool blocksTouches = true;
    MEMBERS(alpha, isInteractable, blocksTouches)
};

// Hides what lies outside of its rectangle.
class Clip : public Component {};

// Shows what lies below it only where this object's picture is opaque.
class PictureMask : public Component {
public:
    std::shared_ptr<const Picture> picture;
    MEMBERS(picture)
};

// Keeps its rectangle away from notches and round corners.
class SafeArea : public Component {
public:
    void OnLateFrame() override;
};

} // namespace torvane
