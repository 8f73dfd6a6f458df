#include "engine/ui/Rectangle.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Group.h"
#include "engine/ui/LayoutSize.h"

namespace torvane {

COMPONENT(Rectangle)

void Rectangle::Refresh() {
    const std::vector<Component*>& components = Object().Components();
    if (components.size() == m_knownComponents) return;
    m_knownComponents = components.size();
    m_graphics = Object().GetAll<Graphic>();
    m_group = Object().Get<Group>();
    m_fitter = Object().Get<Fitter>();
    m_sizing = Object().Get<LayoutSize>();
}

const std::vector<Graphic*>& Rectangle::Graphics() {
    Refresh();
    return m_graphics;
}

LayoutSize* Rectangle::Sizing() {
    Refresh();
    return m_sizing;
}

Vector2 Rectangle::PreferredSize(float availableWidth) {
    Refresh();
    Vector2 preferred;
    if (m_sizing && m_sizing->width > 0 && m_sizing->height > 0) {
        preferred = {m_sizing->width, m_sizing->height};
    } else {
        if (m_group && m_group->IsActive()) preferred = m_group->PreferredSize(availableWidth);
        for (const Graphic* graphic : m_graphics) {
            const Vector2 own = graphic->PreferredSize(availableWidth);
            preferred = {std::max(preferred.x, own.x), std::max(preferred.y, own.y)};
        }
        if (preferred == Vector2{}) preferred = size;
        if (m_sizing) preferred = m_sizing->Apply(preferred);
    }
    return preferred;
}

void Rectangle::Arrange(Vector2 parentSize, Vector2 parentPivot) {
    Refresh();
    Vector2 actual = (anchors.max - anchors.min) * parentSize + size - margins.Total();
    if (m_fitter) actual = m_fitter->Apply(actual, PreferredSize(actual.x));
    const Vector2 point = PivotPoint();
    const Vector2 anchorPoint = parentSize * (anchors.min + (anchors.max - anchors.min) * point - parentPivot);
    const Vector2 inset{margins.left * (1 - point.x) - margins.right * point.x,
                        margins.bottom * (1 - point.y) - margins.top * point.y};
    ArrangeAt(anchorPoint + position + inset - point * actual, actual);
}

void Rectangle::ArrangeAt(Vector2 corner, Vector2 actualSize) {
    const Vector2 point = PivotPoint();
    const Vector2 offset = point * actualSize;
    m_localRect = {-offset.x, -offset.y, actualSize.x, actualSize.y};
    Object().SetLocalPosition({corner.x + offset.x, corner.y + offset.y, Object().LocalPose().position.z});
    ArrangeChildren();
}

void Rectangle::ArrangeChildren() {
    Refresh();
    if (m_group && m_group->IsActive()) {
        m_group->Arrange(*this);
        return;
    }
    const Vector2 point = PivotPoint();
    for (const SceneObject* child : Object().Children()) {
        if (!child->IsActive()) continue;
        if (auto* rectangle = child->Get<Rectangle>()) rectangle->Arrange(ActualSize(), point);
    }
}

Vector2 Rectangle::ToLocal(Vector2 pixel) const {
    const Vector3 local = Object().WorldPose().ToInner({pixel.x, pixel.y, 0});
    return {local.x, local.y};
}

Vector2 Rectangle::ToScreen(Vector2 local) const {
    const Vector3 pixel = Object().WorldPose().ToOuter({local.x, local.y, 0});
    return {pixel.x, pixel.y};
}

Rect Rectangle::ScreenRect() const {
    Vector2 low{1e9f, 1e9f};
    Vector2 high{-1e9f, -1e9f};
    for (const Vector2 corner : {m_localRect.Low(), m_localRect.High(), Vector2{m_localRect.x, m_localRect.High().y},
                                 Vector2{m_localRect.High().x, m_localRect.y}}) {
        const Vector2 pixel = ToScreen(corner);
        low = {std::min(low.x, pixel.x), std::min(low.y, pixel.y)};
        high = {std::max(high.x, pixel.x), std::max(high.y, pixel.y)};
    }
    return Rect::FromCorners(low, high);
}

} // namespace torvane
