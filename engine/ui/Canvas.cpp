/*
 * Arranges a canvas over the screen and draws the tree of objects below it. Drawing carries its
 * surroundings (opacity, clip, mask and off colour) in painter.around: each object changes them
 * for what lies below it, and DrawTree puts them back before the next sibling. A canvas with its
 * own order is left out of the outer tree, and Draw first gathers what its ancestors would have
 * handed down. SafeArea and ScreenEdge set margins in the same units as the canvas.
 */
#include "engine/ui/Canvas.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Button.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/UserInterface.h"

namespace torvane {

COMPONENT(Canvas, "Rectangle")
COMPONENT(CanvasGroup, "Rectangle")
COMPONENT(Clip, "Rectangle")
COMPONENT(PictureMask, "Rectangle")
COMPONENT(SafeArea, "Rectangle")
COMPONENT(ScreenEdge, "Rectangle")

float Canvas::UnitScale() {
    const Screen& screen = World::Current().screen;
    const Vector2 pixels = screen.Size();
    const Vector2 reference = screen.IsLandscape() ? Vector2{kReference.y, kReference.x} : kReference;
    // The smaller ratio makes both reference lengths fit. Upright at 1080 x 2400 pixels it is
    // min(0.959, 1.2) = 0.959, which makes the canvas 1126 units wide and about 2502 high.
    return std::min(pixels.x / reference.x, pixels.y / reference.y);
}

void Canvas::OnCreated() { System<UserInterface>().Add(*this); }

Canvas* Canvas::Outer() const { return Object().Parent() ? Object().Parent()->GetAbove<Canvas>() : nullptr; }

bool Canvas::IsAmongOthers(const SceneObject& object) {
    const auto* rectangle = object.Get<Rectangle>();
    const Canvas* canvas = rectangle ? rectangle->Beside().canvas : nullptr;
    // A disabled canvas doesn't count as among the others, so DrawTree passes over it with all
    // that lies below.
    return !canvas || (canvas->IsEnabled() && canvas->order == 0 && canvas->Outer());
}

int Canvas::ShownOrder() const {
    const Canvas* outer = Outer();
    // An order of 2 inside a canvas shown at 5 gives 5, and one of 7 stays 7.
    return outer ? std::max(order, outer->ShownOrder()) : order;
}

void Canvas::Arrange() {
    const float scale = UnitScale();
    auto& rectangle = *Object().Get<Rectangle>();
    rectangle.pivot = Vector2{0, 0};
    Object().SetLocalScale({scale, scale, 1});
    // The object's scale turns units into pixels, so the size in pixels is divided by it to cover
    // the screen exactly.
    rectangle.ArrangeAt({0, 0}, World::Current().screen.Size() / scale);
}

namespace {

void Fade(const Rectangle& rectangle, Painter& painter) {
    const Rectangle::Companions& beside = rectangle.Beside();
    // Groups inside each other multiply: 0.5 within 0.5 leaves 0.25.
    if (beside.group) painter.around.alpha *= beside.group->alpha;
    if (beside.button && !beside.button->isInteractable && !beside.button->staysBright) {
        painter.around.offColor = System<Theme>().GetColor("disabled");
    }
}

// Describes the outline in pixels in one of two ways: a core with a radius around it for round
// shapes, or else a band between two slanted edges.
ClipShape ShapeOnScreen(const Rectangle& rectangle) {
    static thread_local std::vector<Vector2> corners;
    ClipShape clip;
    const Rect& area = rectangle.LocalRect();
    if (rectangle.outline.shape == Shape::Round) {
        const Rect screen = rectangle.ScreenRect();
        const float scale = area.width > 0 ? screen.width / area.width : 1;
        // The radius is at most half the shorter side, so the core never gets a negative size: 100
        // x 40 pixels with a corner of 30 give a radius of 20 and a core of 60 x 0.
        clip.radius = std::min(rectangle.outline.corner * scale, std::min(screen.width, screen.height) / 2);
        clip.core = {screen.x + clip.radius, screen.y + clip.radius, screen.width - 2 * clip.radius,
                     screen.height - 2 * clip.radius};
        return clip;
    }
    // The slanted edge at the left, with its counterpart on the other side of the middle.
    rectangle.outline.Trace(area, 1, corners);
    // Relies on the order in which Trace lists the corners; a change there has to be followed
    // here.
    const Vector2 from = rectangle.ToScreen(corners[corners.size() - 1]);
    const Vector2 to = rectangle.ToScreen(rectangle.outline.shape == Shape::Cut ? corners[4] : corners[0]);
    const Vector2 along = Normalized(to - from);
    clip.across = {-along.y, along.x};
    clip.middle = Dot(clip.across, rectangle.ToScreen(area.Center()));
    // Half the width of the band, measured from its middle to the slanted edge.
    clip.reach = std::abs(Dot(clip.across, from) - clip.middle);
    return clip;
}

void Cut(const Rectangle& rectangle, Painter& painter) {
    const Clip* clip = rectangle.Beside().clip;
    const PictureMask* mask = rectangle.Beside().mask;
    if (clip && clip->IsActive()) {
        // Rectangles narrow each other, while an inner shape replaces the outer one. An inner box
        // leaves the outer shape in force.
        painter.around.clip = Intersection(painter.around.clip, rectangle.ScreenRect());
        if (rectangle.outline.shape != Shape::Box) painter.around.clipShape = ShapeOnScreen(rectangle);
    }
    if (mask && mask->IsActive()) {
        painter.around.mask = mask->picture;
        painter.around.maskArea = rectangle.ScreenRect();
    }
}

void EnterFromTop(const SceneObject* object, Painter& painter) {
    if (!object) return;
    // Goes up before it applies anything, so the outermost object comes first and an inner shape
    // or mask replaces an outer one, as in DrawTree.
    EnterFromTop(object->Parent(), painter);
    if (const auto* rectangle = object->Get<Rectangle>()) {
        Fade(*rectangle, painter);
        Cut(*rectangle, painter);
    }
}

void DrawTree(const SceneObject& object, Painter& painter) {
    const auto* rectangle = object.Get<Rectangle>();
    const Painter::Surroundings before = painter.around;
    if (rectangle) {
        Fade(*rectangle, painter);
        if (painter.around.alpha > 0.001f) {
            painter.SetPose(object.WorldPose());
            for (Graphic* graphic : rectangle->Beside().graphics) {
                if (graphic->IsActive()) graphic->Draw(painter, rectangle->LocalRect());
            }
        }
        // Comes after the object's own graphics, so its clip and mask affect its children but not
        // itself.
        Cut(*rectangle, painter);
    }
    const Rect& clip = painter.around.clip;
    // Nothing below an invisible or fully clipped object is visited.
    if (painter.around.alpha > 0.001f && clip.width > 0 && clip.height > 0) {
        for (const SceneObject* child : object.Children()) {
            if (child->IsActive() && Canvas::IsAmongOthers(*child)) DrawTree(*child, painter);
        }
    }
    painter.around = before;
}

} // namespace

void Canvas::Draw(Painter& painter) const {
    const Painter::Surroundings before = painter.around;
    EnterFromTop(Object().Parent(), painter);
    DrawTree(Object(), painter);
    painter.around = before;
}

Edges SafeArea::Margins() {
    const Screen& screen = World::Current().screen;
    const Rect safe = screen.SafeArea();
    const float scale = Canvas::UnitScale();
    // The right and top margins are what remains beyond the safe area's high corner: at a scale of
    // 2, 60 pixels above it make 30 units.
    return {safe.x / scale, safe.y / scale, (screen.Size().x - safe.High().x) / scale,
            (screen.Size().y - safe.High().y) / scale};
}

void SafeArea::Follow() {
    auto& rectangle = *Object().Get<Rectangle>();
    rectangle.anchors = {{0, 0}, {1, 1}};
    rectangle.margins = Margins();
}

void ScreenEdge::Follow() {
    auto& rectangle = *Object().Get<Rectangle>();
    const Edges safe = SafeArea::Margins();
    const Anchors& anchors = rectangle.anchors;
    // Negative margins push a side outwards by what the safe area took from it. The anchors have
    // to be exactly 0 or 1 for that; other sides get 0, whatever margin they had.
    rectangle.margins = {anchors.min.x == 0 ? -safe.left : 0, anchors.min.y == 0 ? -safe.bottom : 0,
                         anchors.max.x == 1 ? -safe.right : 0, anchors.max.y == 1 ? -safe.top : 0};
}

} // namespace torvane
