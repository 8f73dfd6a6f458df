#include "engine/ui/Icon.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Painter.h"

namespace torvane {

COMPONENT(Icon, "Rectangle")

void Icon::Draw(Painter& painter, const Rect& area) {
    if (icon.empty()) return;
    Fonts& fonts = World::Current().System<Fonts>();
    const FontFace& face = fonts.Icons();
    const GlyphAtlas::Glyph& glyph = fonts.atlas.Get(face, face.Find(icon));
    const Vector2 size = glyph.box.Size() * std::min(area.width, area.height);
    const Vector2 low = area.Center() - size / 2;
    painter.Letter({low.x, low.y, size.x, size.y}, glyph.uv, color, bottomColor.value_or(color));
}

} // namespace torvane
