/*
 * Measures what a rectangle's content wants and puts rectangles in their places, from parents down
 * to children. Arrange works out size and place from the anchors, ArrangeAt stores them and moves
 * the object, then an active Arranger or ArrangeByAnchors does the same for the children. A parent
 * has to be placed first, because its m_localRect is the area its children are arranged in. The
 * screen conversions go through the object's world pose, so they follow its rotation and scale.
 */
#include "engine/ui/Rectangle.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Group.h"
#include "engine/ui/LayoutSize.h"

namespace torvane {

COMPONENT(Rectangle)

const Rectangle::Companions& Rectangle::Beside() const {
    const SceneObject& object = Object();
    // Looks the components up again only when the object's revision has changed, since this is
    // asked for several times per object in layout and touch search.
    if (m_knownComponents != object.ComponentRevision()) {
        m_knownComponents = object.ComponentRevision();
        m_beside = {object.GetAll<Graphic>(), object.Get<Arranger>(), object.Get<Fitter>(),
                    object.Get<LayoutSize>(), object.Get<Canvas>(),   object.Get<CanvasGroup>(),
                    object.Get<Button>(),     object.Get<Clip>(),     object.Get<PictureMask>()};
    }
    return m_beside;
}

Vector2 Rectangle::PreferredSize(float availableWidth) {
    const Companions& beside = Beside();
    const LayoutSize* sizing = beside.sizing;
    if (sizing && sizing->width > 0) {
        if (sizing->height > 0) return {sizing->width, sizing->height};
        // The content is measured at the fixed width: with a width of 200 and 500 available, it is
        // asked what it needs at 200.
        availableWidth = sizing->width;
    }
    const Vector2 preferred = ContentSize(availableWidth);
    return sizing ? sizing->Apply(preferred) : preferred;
}

float Rectangle::HeightAt(float width) {
    const LayoutSize* sizing = Beside().sizing;
    // A fixed height spares measuring the content, but the minimum still holds: 30 with a minimum
    // of 40 gives 40.
    if (sizing && sizing->height > 0) return std::max(sizing->height, sizing->minHeight);
    return std::max(ContentSize(width).y, sizing ? sizing->minHeight : 0);
}

Vector2 Rectangle::ContentSize(float availableWidth) {
    const Companions& beside = Beside();
    Vector2 preferred;
    if (beside.arranger && beside.arranger->IsActive()) preferred = beside.arranger->PreferredSize(availableWidth);
    for (const Graphic* graphic : beside.graphics) {
        preferred = Max(preferred, graphic->PreferredSize(availableWidth));
    }
    // Only when both sides are 0 does the own size step in; a content of 0 by 20 stays as it is.
    return preferred == Vector2{} ? size : preferred;
}

void Rectangle::SetPivot(Vector2 point) {
    const SceneObject* parent = Object().Parent();
    const auto* around = parent ? parent->Get<Rectangle>() : nullptr;
    // The part of its size that follows the parent's, along which the anchors' own point moves too.
    const Vector2 held = (around ? (anchors.max - anchors.min) * around->ActualSize() : Vector2{}) - margins.Total();
    // Has to be read before pivot is overwritten below.
    const Vector2 change = point - PivotPoint();
    const Pose& pose = Object().LocalPose();
    const Vector2 way = change * ActualSize();
    const Vector3 turned = pose.rotation * (pose.scale * Vector3{way.x, way.y, 0});
    pivot = point;
    // Arrange will shift the anchors' point by change * held, so that part is taken off. Unturned
    // and 100 wide, going from pivot 0.5 to 0 gives -50 with the anchors together; stretched with
    // held at 100 it gives -50 + 50 = 0.
    position += Vector2{turned.x, turned.y} - change * held;
}

void Rectangle::Arrange(const Rect& area) {
    // Anchors from 0 to 1 in an area 300 wide, with size 0 and margins of 10 and 20, give 270.
    Vector2 actual = (anchors.max - anchors.min) * area.Size() + size - margins.Total();
    if (const Fitter* fitter = Beside().fitter) actual = fitter->Apply(actual, PreferredSize(actual.x));
    const Vector2 point = PivotPoint();
    const Vector2 anchorPoint = area.Low() + area.Size() * (anchors.min + (anchors.max - anchors.min) * point);
    // Margins move the pivot by its share of each side: 10 on the left and 20 on the right shift a
    // middle pivot by 5 - 10 = -5.
    const Vector2 inset{margins.left * (1 - point.x) - margins.right * point.x,
                        margins.bottom * (1 - point.y) - margins.top * point.y};
    const Vector2 rest = anchorPoint + inset;
    const Vector3 now = Object().LocalPose().position;
    // The object no longer stands where it was last put, so somebody moved it. Its new place is
    // taken over into position, or the next line would put it back.
    if (Vector2{now.x, now.y} != m_place) position = Vector2{now.x, now.y} - rest;
    ArrangeAt(rest + position - point * actual, actual);
}

void Rectangle::ArrangeAt(Vector2 corner, Vector2 actualSize) {
    const Vector2 offset = PivotPoint() * actualSize;
    m_localRect = {-offset.x, -offset.y, actualSize.x, actualSize.y};
    // Remembered for the comparison in Arrange, so a place given by the layout doesn't count as a
    // move from outside.
    m_place = corner + offset;
    Object().SetLocalPosition({m_place.x, m_place.y, Object().LocalPose().position.z});
    if (Arranger* arranger = Beside().arranger; arranger && arranger->IsActive()) {
        arranger->Arrange(*this);
    } else {
        ArrangeByAnchors();
    }
}

void Rectangle::ArrangeByAnchors() {
    for (const SceneObject* child : Object().Children()) {
        if (!child->IsActive()) continue;
        // A child without a rectangle ends the way down; nothing below it is arranged from here.
        if (auto* rectangle = child->Get<Rectangle>()) rectangle->Arrange(m_localRect);
    }
}

Vector2 Rectangle::ToLocal(Vector2 pixel) const {
    const Vector3 local = Object().WorldPose().ToInner(Vector3{pixel.x, pixel.y, 0});
    return {local.x, local.y};
}

Vector2 Rectangle::ToScreen(Vector2 local) const {
    const Vector3 pixel = Object().WorldPose().ToOuter({local.x, local.y, 0});
    return {pixel.x, pixel.y};
}

Rect Rectangle::ScreenRect() const {
    Vector2 low{1e9f, 1e9f};
    Vector2 high{-1e9f, -1e9f};
    // All four corners are needed, as a turned rectangle can have any of them outermost: 100 by
    // 100 turned by 45 degrees covers about 141 by 141.
    for (const Vector2 corner : {m_localRect.Low(), m_localRect.High(), Vector2{m_localRect.x, m_localRect.High().y},
                                 Vector2{m_localRect.High().x, m_localRect.y}}) {
        const Vector2 pixel = ToScreen(corner);
        low = Min(low, pixel);
        high = Max(high, pixel);
    }
    return Rect::FromCorners(low, high);
}

} // namespace torvane
