#pragma once
#include "engine/ui/Painter.h"
#include "engine/ui/Rectangle.h"

namespace torvane {

// The whole screen as one rectangle; everything below it is shown above the 3D picture. Upright it is at least 1126
// units wide and 2000 high, so that what is laid out for the narrowest phone fits everywhere; lying down it's the other
// way round.
class Canvas : public Component {
public:
    static constexpr Vector2 kReference{1126, 2000};

    // Higher ones lie in front. A canvas below another one is shown among what surrounds it while its order is 0, and
    // with any other order in its own place, though never behind the outer one.
    int order = 0;
    MEMBERS(order)

    void OnCreated() override;
    // The canvas around it; none for one that takes the whole screen.
    Canvas* Outer() const;
    // Whether the object is shown among what surrounds it: it has no canvas, or one without an order of its own.
    static bool IsAmongOthers(const SceneObject& object);
    int ShownOrder() const;
    void Arrange();
    void Draw(Painter& painter) const;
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

    void Show(bool isShown) {
        alpha = isShown ? 1 : 0;
        isInteractable = blocksTouches = isShown;
    }
};

// Hides what lies outside of its rectangle's shape. Of two shapes inside each other the inner one counts.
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
    void OnEnabled() override { Follow(); }
    void OnLateFrame() override { Follow(); }
    // In units.
    static Edges Margins();

private:
    void Follow();
};

// Lets a part of a SafeArea, such as a shade behind buttons, reach on to the screen's edges where its anchors touch
// those of the area.
class ScreenEdge : public Component {
public:
    void OnEnabled() override { Follow(); }
    void OnLateFrame() override { Follow(); }

private:
    void Follow();
};

} // namespace torvane
