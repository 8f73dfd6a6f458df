/*
 * Draws a picture or a plain surface in one of three ways. With slices it becomes nine boxes; a
 * whole box without border or softness goes to the painter directly; anything else is traced into
 * m_points, cut to the filled part and drawn as a polygon. The two point lists are members, so
 * that their room lasts from one frame to the next.
 */
#include "engine/ui/Image.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/CutPolygon.h"
#include "engine/ui/Painter.h"

namespace torvane {

COMPONENT(Image, "Rectangle")

namespace {

// Where a picture of that size is shown in an area, and which part of it.
struct PlacedPicture {
    Rect area;
    Rect part{0, 0, 1, 1};
};

PlacedPicture PlacePicture(Image::Fit fit, Vector2 size, const Rect& area) {
    if (fit == Image::Fit::Stretch) return {area};
    // Above 1 for one that is wider than the area.
    const float ratio = size.x / size.y * area.height / area.width;
    // A picture of 400 by 200 in a square of 100 has a ratio of 2. Contain shows it 100 wide and
    // 50 high, in the middle; Cover fills the square with the part from 0.25 to 0.75 of its width.
    if (fit == Image::Fit::Contain) {
        const float width = area.width * std::min(ratio, 1.0f);
        const float height = area.height / std::max(ratio, 1.0f);
        return {{area.Center().x - width / 2, area.Center().y - height / 2, width, height}};
    }
    if (ratio > 1) return {area, {(1 - 1 / ratio) / 2, 0, 1 / ratio, 1}};
    return {area, {0, (1 - ratio) / 2, 1, ratio}};
}

} // namespace

Vector2 Image::PreferredSize(float) const { return hasNativeSize && picture ? picture->Size() : Vector2{}; }

void Image::SetNativeSize() {
    if (picture) Object().Get<Rectangle>()->size = picture->Size();
}

void Image::CutByFill(const Rect& area) {
    const float amount = std::clamp(fillAmount, 0.0f, 1.0f);
    if (amount >= 1) return;
    const float edge =
        fillMethod == FillMethod::Horizontal ? area.x + area.width * amount : area.y + area.height * amount;
    // The distance is positive on the side that stays, left of or below the edge. The points must
    // have been traced before, and the swap puts the result where Draw expects it.
    CutPolygon(m_points, [&](Vector2 p) { return edge - (fillMethod == FillMethod::Horizontal ? p.x : p.y); }, m_cut);
    std::swap(m_points, m_cut);
}

void Image::Draw(Painter& painter, const Rect& area) {
    // What is made for pictures has nothing to show without one.
    const bool waitsForPicture = !picture && fit != Fit::Stretch;
    if (waitsForPicture || fillAmount <= 0 || area.width <= 0 || area.height <= 0) return;
    // From here on shape, border, softness, fit and gradient have no say, and neither has a
    // fillAmount above 0.
    if (picture && slices != Edges{}) {
        DrawSliced(painter, area);
        return;
    }
    // A right colour goes before a bottom colour, and that before shade.
    Painter::Fill fill{.from = color,
                       .to = rightColor ? *rightColor : bottomColor.value_or(Darker(color, shade)),
                       .picture = picture,
                       .isSideways = rightColor.has_value(),
                       .addsLight = addsLight,
                       .isSilhouette = isSilhouette};
    const PlacedPicture placed = picture ? PlacePicture(fit, picture->Size(), area) : PlacedPicture{area};
    const Rect& shown = placed.area;
    fill.part = placed.part;
    const Outline& outline = Object().Get<Rectangle>()->outline;
    if (outline.shape == Shape::Box && fillAmount >= 1 && border <= 0 && softness <= 0) {
        painter.Box(shown, fill);
        return;
    }
    outline.Trace(shown, painter.Pixels(), m_points);
    // Fills what the picture covers, which with Contain can be less than the area.
    CutByFill(shown);
    painter.Polygon(m_points, shown, fill, softness);
    if (border > 0) painter.Outline(m_points, border, borderColor);
}

void Image::DrawSliced(Painter& painter, const Rect& area) const {
    const Vector2 size = picture->Size();
    const float x[4] = {area.x, area.x + slices.left, area.High().x - slices.right, area.High().x};
    const float y[4] = {area.y, area.y + slices.bottom, area.High().y - slices.top, area.High().y};
    const float u[4] = {0, slices.left / size.x, 1 - slices.right / size.x, 1};
    // Pictures count v from the top while y runs upwards, so the lowest row begins at 1. In a
    // picture 240 high, a bottom slice of 24 ends at 1 - 24 / 240 = 0.9.
    const float v[4] = {1, 1 - slices.bottom / size.y, slices.top / size.y, 0};
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            painter.Box({x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]},
                        {.from = color,
                         .to = color,
                         .picture = picture,
                         .part = {u[column], v[row + 1], u[column + 1] - u[column], v[row] - v[row + 1]},
                         .addsLight = addsLight,
                         .isSilhouette = isSilhouette});
        }
    }
}

} // namespace torvane
