/*
 * Draws one letter of the icon font as large as the shorter side of its area allows; a name that
 * the font lacks is logged and draws nothing.
 */
#include "engine/ui/Icon.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/Failure.h"
#include "engine/ui/Painter.h"

namespace torvane {

COMPONENT(Icon, "Rectangle")

void Icon::Draw(Painter& painter, const Rect& area) {
    if (icon.empty()) return;
    Fonts& fonts = System<Fonts>();
    const FontFace& face = fonts.Icons();
    const uint32_t letter = face.Find(icon);
    if (letter == 0) return LogErrorOnce(Object().Path() + ": there is no icon " + icon);
    const float em = std::min(area.width, area.height);
    const GlyphAtlas::Glyph& glyph = fonts.atlas.Get(face, letter, em);
    // The box is in parts of the em, and it is the box that gets centred, so the letter's own
    // bearings don't shift it.
    const Vector2 size = glyph.box.Size() * em;
    const Vector2 low = area.Center() - size / 2;
    painter.Letter({low.x, low.y, size.x, size.y}, glyph.uv, color, bottomColor.value_or(color));
}

} // namespace torvane
