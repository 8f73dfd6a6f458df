#include "engine/ui/Canvas.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Graphic.h"

namespace torvane {

COMPONENT(Canvas, "Rectangle")
COMPONENT(CanvasGroup)
COMPONENT(Clip, "Rectangle")
COMPONENT(PictureMask, "Rectangle")
COMPONENT(SafeArea, "Rectangle")

float Canvas::UnitScale() {
    const Vector2 pixels = World::Current().screen.Size();
    return std::min(pixels.x / kReference.x, pixels.y / kReference.y);
}

void Canvas::Arrange() {
    const float scale = UnitScale();
    auto& rectangle = *Object().Get<Rectangle>();
    rectangle.pivot = Vector2{0, 0};
    Object().SetLocalScale({scale, scale, 1});
    rectangle.ArrangeAt({0, 0}, World::Current().screen.Size() / scale);
}

namespace {

void DrawBelow(const SceneObject& object, Painter& painter) {
    if (!object.IsActive()) return;
    const float alpha = painter.alpha;
    const Rect clip = painter.clip;
    const auto mask = painter.mask;
    const Rect maskArea = painter.maskArea;

    if (auto* rectangle = object.Get<Rectangle>()) {
        if (const auto* group = object.Get<CanvasGroup>()) painter.alpha *= group->alpha;
        if (painter.alpha <= 0.001f) {
            painter.alpha = alpha;
            return;
        }
        for (Graphic* graphic : rectangle->Graphics()) {
            if (!graphic->IsActive()) continue;
            painter.SetPose(object.WorldPose());
            graphic->Draw(painter, rectangle->LocalRect());
        }
        const auto* clipping = object.Get<Clip>();
        if (clipping && clipping->IsActive()) painter.clip = Intersection(clip, rectangle->ScreenRect());
        if (const auto* masking = object.Get<PictureMask>(); masking && masking->IsActive()) {
            painter.mask = masking->picture;
            painter.maskArea = rectangle->ScreenRect();
        }
    }
    if (painter.clip.width > 0 && painter.clip.height > 0) {
        for (const SceneObject* child : object.Children()) DrawBelow(*child, painter);
    }
    painter.alpha = alpha;
    painter.clip = clip;
    painter.mask = mask;
    painter.maskArea = maskArea;
}

} // namespace

void Canvas::Draw(DrawList& list) {
    Painter painter(list, World::Current().System<Fonts>().atlas.WhiteUv());
    const Vector2 pixels = World::Current().screen.Size();
    painter.clip = {0, 0, pixels.x, pixels.y};
    DrawBelow(Object(), painter);
}

void SafeArea::OnLateFrame() {
    const Screen& screen = World::Current().screen;
    const Rect safe = screen.SafeArea();
    const float scale = Canvas::UnitScale();
    auto& rectangle = *Object().Get<Rectangle>();
    rectangle.anchors = {{0, 0}, {1, 1}};
    rectangle.margins = {safe.x / scale, safe.y / scale, (screen.Size().x - safe.High().x) / scale,
                         (screen.Size().y - safe.High().y) / scale};
}

} // namespace torvane
