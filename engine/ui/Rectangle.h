#pragma once
#include "engine/base/Rect.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Anchors.h"
#include "engine/ui/Shape.h"

#include <optional>
#include <vector>

namespace torvane {

class Arranger;
class Button;
class Canvas;
class CanvasGroup;
class Clip;
class Fitter;
class Graphic;
class LayoutSize;
class PictureMask;

// The area that an object takes up on a canvas, in units. Its fields say where it wants to be; the canvas works out the
// rest once a frame. Who moves the object itself moves the rectangle too.
class Rectangle : public Component {
public:
    Anchors anchors;
    // The point that position, rotation and scale refer to; the middle of the anchors when none is given.
    std::optional<Vector2> pivot;
    // Of the pivot, from where the anchors have it.
    Vector2 position;
    // Where the anchors are apart, what comes on top of the space between them.
    Vector2 size;
    // Cut off at the edges.
    Edges margins;
    // What of it its surface covers, its clip shows and touches reach.
    Outline outline;
    MEMBERS(anchors, pivot, position, size, margins, outline.shape, outline.corner)

    // Refers to another point of it from now on, without moving it.
    void SetPivot(Vector2 point);
    Vector2 PivotPoint() const { return pivot.value_or(anchors.Middle()); }
    // What it measures now; from its pivot.
    const Rect& LocalRect() const { return m_localRect; }
    Vector2 ActualSize() const { return m_localRect.Size(); }
    // In pixels on the screen, as it stands after turning and scaling.
    Rect ScreenRect() const;
    // A point of the screen, seen from the pivot in units.
    Vector2 ToLocal(Vector2 pixel) const;
    Vector2 ToScreen(Vector2 local) const;
    bool Contains(Vector2 pixel) const { return outline.Contains(m_localRect, ToLocal(pixel)); }

    // What its content would like to have; its own size where it has no content that knows.
    Vector2 PreferredSize(float availableWidth);
    // How high its content is at exactly that width.
    float HeightAt(float width);
    // Takes its place in that area around its parent's pivot, and arranges everything below.
    void Arrange(const Rect& area);
    // The same with the place decided by the parent: the lower left corner, from the parent's pivot.
    void ArrangeAt(Vector2 corner, Vector2 actualSize);
    // Gives everything directly below the place that its own anchors ask for.
    void ArrangeByAnchors();

    // The components on the same object that decide on places, looks and touches.
    struct Companions {
        std::vector<Graphic*> graphics;
        Arranger* arranger = nullptr;
        Fitter* fitter = nullptr;
        LayoutSize* sizing = nullptr;
        Canvas* canvas = nullptr;
        CanvasGroup* group = nullptr;
        Button* button = nullptr;
        Clip* clip = nullptr;
        PictureMask* mask = nullptr;
    };
    const Companions& Beside() const;

private:
    Vector2 ContentSize(float availableWidth);

    Rect m_localRect;
    // Where the object was put last.
    Vector2 m_place;
    mutable Companions m_beside;
    mutable int m_knownComponents = 0;
};

} // namespace torvane
