#pragma once
#include "engine/base/Rect.h"
#include "engine/scene/Component.h"
#include "engine/ui/Anchors.h"

#include <optional>
#include <vector>

namespace torvane {

class Graphic;
class Group;
class Fitter;
class LayoutSize;

// The area that an object takes up on a canvas, in units. Its fields say where it wants to be; the canvas works out the
// rest once a frame.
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
    MEMBERS(anchors, pivot, position, size, margins)

    // What it measures now; from its pivot.
    const Rect& LocalRect() const { return m_localRect; }
    Vector2 ActualSize() const { return m_localRect.Size(); }
    // In pixels on the screen, as it stands after turning and scaling.
    Rect ScreenRect() const;
    // A point of the screen, seen from the pivot in units.
    Vector2 ToLocal(Vector2 pixel) const;
    Vector2 ToScreen(Vector2 local) const;
    bool Contains(Vector2 pixel) const { return m_localRect.Contains(ToLocal(pixel)); }

    // What its content would like to have; its own size where it has no content that knows.
    Vector2 PreferredSize(float availableWidth);
    // Takes its place in a parent of that size and arranges everything below.
    void Arrange(Vector2 parentSize, Vector2 parentPivot);
    // The same with the place decided by the parent: the lower left corner, from the parent's pivot.
    void ArrangeAt(Vector2 corner, Vector2 actualSize);

    const std::vector<Graphic*>& Graphics();
    LayoutSize* Sizing();

private:
    // The components beside it, looked up again when one came or went.
    void Refresh();
    void ArrangeChildren();
    Vector2 PivotPoint() const { return pivot.value_or(anchors.Middle()); }

    Rect m_localRect;
    size_t m_knownComponents = 0;
    std::vector<Graphic*> m_graphics;
    Group* m_group = nullptr;
    Fitter* m_fitter = nullptr;
    LayoutSize* m_sizing = nullptr;
};

} // namespace torvane
