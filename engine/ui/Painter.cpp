/*
 * Turns boxes, polygons, outlines, lines and letters into triangles in one vertex list, grouped by
 * draw command. Begin empties the lists, SetPose sets the axes and scale for what follows, and
 * each shape then fills a Mesh, whose destructor hands its triangles to the batches. The
 * surroundings are read both while vertices are added and when the Mesh ends, so they must not
 * change in between. Soft edges are made of geometry: colours run out to kClear across a narrow
 * strip, whose width is divided by m_scale to stay the same in pixels.
 */
#include "engine/ui/Painter.h"

#include "engine/ui/CutPolygon.h"

#include <cmath>

namespace torvane {
namespace {

// The outline moved to its inside by that much; points of a shape without dents that runs anticlockwise.
void Inset(std::span<const Vector2> points, float distance, std::vector<Vector2>& result) {
    // Gives one point for each point of the outline, in the same order, since callers join the
    // results by index. A negative distance moves the outline outwards.
    result.clear();
    const size_t count = points.size();
    for (size_t i = 0; i < count; ++i) {
        const Vector2 before = Normalized(points[i] - points[(i + count - 1) % count]);
        const Vector2 after = Normalized(points[(i + 1) % count] - points[i]);
        const Vector2 inwardBefore{-before.y, before.x};
        const Vector2 inwardAfter{-after.y, after.x};
        // The sum of both normals points along the corner's bisector, and half its squared length
        // is what the distance must be divided by to move both edges equally far. At a right angle
        // the sum is {-1, 1}, say, and the divisor 1, so the corner moves by the distance along
        // both axes.
        const Vector2 middle = inwardBefore + inwardAfter;
        // Sharp corners would shoot far inwards.
        const float stretch = std::max(0.35f, Dot(middle, middle) / 2);
        result.push_back(points[i] + middle * (distance / stretch));
    }
}

// What is left of such a shape when its edges move inwards by that much.
void Erode(std::span<const Vector2> points, float distance, std::vector<Vector2>& result) {
    static thread_local std::vector<Vector2> rest;
    result.assign(points.begin(), points.end());
    for (size_t i = 0; i < points.size() && !result.empty(); ++i) {
        // The cuts follow the edges of the untouched outline, not of what is left so far. Unlike
        // with Inset, corners can vanish or the result be empty, so its points don't match the
        // outline's by index.
        const Vector2 along = Normalized(points[(i + 1) % points.size()] - points[i]);
        CutPolygon(result, [&](Vector2 p) { return Cross(along, p - points[i]) - distance; }, rest);
        std::swap(result, rest);
    }
}

// Rays from the corners of a shape without dents, that many around a full turn and more: where its parallels run.
void SpreadRays(std::span<const Vector2> points, std::vector<std::pair<Vector2, Vector2>>& rays) {
    constexpr float kAngle = 0.3f;
    rays.clear();
    const size_t count = points.size();
    for (size_t i = 0; i < count; ++i) {
        const Vector2 before = Normalized(points[i] - points[(i + count - 1) % count]);
        const Vector2 after = Normalized(points[(i + 1) % count] - points[i]);
        const float turn = std::atan2(Cross(before, after), Dot(before, after));
        // A right angle is 1.57, which gives 5 steps and so 6 rays, the first and last square to
        // the two edges. A turn of up to 0.3 gets one ray in its middle; a corner that doesn't
        // turn gives -1 and no ray.
        const int steps = static_cast<int>(std::ceil(std::max(turn, 0.0f) / kAngle)) - 1;
        for (int step = 0; step <= steps; ++step) {
            const float angle = steps > 0 ? turn * static_cast<float>(step) / static_cast<float>(steps) : turn / 2;
            const float cosine = std::cos(angle);
            const float sine = std::sin(angle);
            // The way along the edge, turned on by the angle and then to the outside.
            rays.emplace_back(points[i],
                              Vector2{before.x * sine + before.y * cosine, before.y * sine - before.x * cosine});
        }
    }
}

const std::shared_ptr<const Picture> kNoPicture;

// The packed colours of a gradient.
class Shade {
public:
    Shade(const Painter::Fill& fill, const Rect& area, const Painter::Surroundings& around)
        : m_fill(fill), m_area(area), m_around(around) {
        // An area without width or height counts as plain too, which keeps ColorAt from dividing
        // by zero. The fill, area and surroundings are held by reference and must outlive the
        // shade.
        m_isPlain = fill.from == fill.to || area.height <= 0 || area.width <= 0;
        m_plain = Pack(fill.from);
    }
    uint32_t At(Vector2 point) const { return m_isPlain ? m_plain : Pack(ColorAt(point)); }
    // With that share of its opacity.
    uint32_t At(Vector2 point, float share) const {
        const Color color = ColorAt(point);
        return Pack(color.WithAlpha(color.a * share));
    }

private:
    Color ColorAt(Vector2 point) const {
        if (m_isPlain) return m_fill.from;
        // Runs from left to right, or from top to bottom, as y points up: a quarter of the height
        // above the lower edge the way is 0.75. Points outside the area take the nearest end's
        // colour.
        const float way =
            m_fill.isSideways ? (point.x - m_area.x) / m_area.width : 1 - (point.y - m_area.y) / m_area.height;
        return Lerp(m_fill.from, m_fill.to, std::clamp(way, 0.0f, 1.0f));
    }
    uint32_t Pack(Color color) const { return m_around.Pack(color, m_fill.addsLight); }

    const Painter::Fill& m_fill;
    const Rect& m_area;
    const Painter::Surroundings& m_around;
    bool m_isPlain;
    uint32_t m_plain;
};

// Beyond an edge.
constexpr uint32_t kClear = 0;

} // namespace

uint32_t Painter::Surroundings::Pack(Color color, bool addsLight) const {
    if (offColor) {
        // Enough of its brightness that texts can be read and pictures be known.
        constexpr float kLeft = 0.4f;
        const float grey = 0.3f * color.r + 0.6f * color.g + 0.1f * color.b;
        // Both ends carry the colour's own opacity, so only the tint changes. White under a black
        // offColor becomes a grey of 0.4.
        color = Lerp(offColor->WithAlpha(color.a), {grey, grey, grey, color.a}, kLeft);
    }
    const float opacity = color.a * alpha;
    // The colour is multiplied by its opacity beforehand. Red at half opacity becomes {0.5, 0, 0,
    // 0.5}, or {0.5, 0, 0, 0} when it adds light: with no opacity of its own it covers nothing
    // behind it.
    return PackColor({color.r * opacity, color.g * opacity, color.b * opacity, addsLight ? 0 : opacity});
}

void Painter::Begin(Vector2 whiteUv, Vector2 screenSize) {
    m_list.Clear();
    m_batches.Clear();
    m_whiteUv = whiteUv;
    // Replaces the surroundings as a whole, so no mask, tint or opacity of the frame before stays
    // behind. The pose is not reset.
    around = {.clip = {0, 0, screenSize.x, screenSize.y}};
}

void Painter::SetPose(const Pose& pose) {
    const Vector3 x = pose.rotation * Vector3{pose.scale.x, 0, 0};
    const Vector3 y = pose.rotation * Vector3{0, pose.scale.y, 0};
    m_origin = {pose.position.x, pose.position.y};
    m_axisX = {x.x, x.y};
    m_axisY = {y.x, y.y};
    // The root of the factor by which areas grow: scales of 2 and 8 give 4. It is 0 for a pose
    // seen edge-on or scaled to nothing, and shapes that divide by it return early then.
    m_scale = std::sqrt(std::abs(Cross(m_axisX, m_axisY)));
}

Painter::Mesh::Mesh(Painter& painter, const std::shared_ptr<const Picture>& picture, bool isSilhouette, size_t vertices,
                    size_t indices)
    : m_painter(painter),
      m_picture(picture),
      m_isSilhouette(isSilhouette),
      m_count(static_cast<uint32_t>(painter.m_list.vertices.size())) {
    std::vector<DrawVertex>& all = painter.m_list.vertices;
    // The callers must announce exactly as many vertices and indices as they add: writing goes
    // through bare pointers without a check, and unused places would stay in the lists. Growing
    // the vertices may move them, so a second Mesh must not begin while one is being filled.
    all.resize(all.size() + vertices);
    painter.m_indices.resize(indices);
    m_vertex = all.data() + m_count;
    m_index = painter.m_indices.data();
}

Painter::Mesh::~Mesh() {
    const Surroundings& outside = m_painter.around;
    const DrawCommand kind{m_picture, m_isSilhouette, outside.mask, outside.clip, outside.clipShape};
    m_painter.m_batches.Add(kind, Rect::FromCorners(m_low, m_high), m_painter.m_indices);
}

uint32_t Painter::Mesh::Add(Vector2 point, Vector2 uv, uint32_t color) {
    const Vector2 pixel = m_painter.ToPixel(point);
    *m_vertex = {pixel, uv, {}, color};
    if (m_painter.around.mask) {
        const Rect& area = m_painter.around.maskArea;
        // Measured in pixels after the pose, not in the shape's own units. The second coordinate
        // is turned over, as it runs downwards while y runs upwards.
        m_vertex->maskUv = {(pixel.x - area.x) / area.width, 1 - (pixel.y - area.y) / area.height};
    }
    m_low = Min(m_low, pixel);
    m_high = Max(m_high, pixel);
    ++m_vertex;
    return m_count++;
}

void Painter::Mesh::AddTriangle(uint32_t a, uint32_t b, uint32_t c) {
    *m_index++ = a;
    *m_index++ = b;
    *m_index++ = c;
}

void Painter::Mesh::AddQuad(uint32_t a, uint32_t b, uint32_t c, uint32_t d) {
    AddTriangle(a, b, c);
    AddTriangle(a, c, d);
}

void Painter::Mesh::AddLetter(Vector2 low, Vector2 high, const Rect& uv, uint32_t top, uint32_t bottom) {
    // The uv rectangle begins at the letter's top, so the lower corners take uv.y + uv.height. The
    // corners run anticlockwise from the lower left, as AddQuad joins them in turn.
    const uint32_t first = Add(low, {uv.x, uv.y + uv.height}, bottom);
    Add({high.x, low.y}, {uv.x + uv.width, uv.y + uv.height}, bottom);
    Add(high, {uv.x + uv.width, uv.y}, top);
    Add({low.x, high.y}, {uv.x, uv.y}, top);
    AddQuad(first, first + 1, first + 2, first + 3);
}

Vector2 Painter::UvAt(Vector2 point, const Rect& area, const Fill& fill) const {
    // Without a picture each vertex takes the same white spot, which leaves the vertex colour as
    // it is.
    if (!fill.picture) return m_whiteUv;
    return {fill.part.x + (point.x - area.x) / area.width * fill.part.width,
            fill.part.y + (1 - (point.y - area.y) / area.height) * fill.part.height};
}

void Painter::Box(const Rect& box, const Fill& fill) {
    if (box.width <= 0 || box.height <= 0) return;
    Mesh mesh(*this, fill.picture, fill.isSilhouette, 4, 6);
    const Shade shade(fill, box, around);
    const auto add = [&](Vector2 corner) { return mesh.Add(corner, UvAt(corner, box, fill), shade.At(corner)); };
    const uint32_t first = add(box.Low());
    add({box.High().x, box.y});
    add(box.High());
    add({box.x, box.High().y});
    mesh.AddQuad(first, first + 1, first + 2, first + 3);
}

// The edge fades out to both sides of the outline.
void Painter::Polygon(std::span<const Vector2> points, const Rect& area, const Fill& fill, float softness) {
    if (points.size() < 3 || m_scale <= 0) return;
    // Softness counts in pixels here: more than 2 needs rings, and anything less gets the ordinary
    // edge of one pixel.
    if (softness * m_scale > 2) {
        SoftPolygon(points, area, fill, softness);
        return;
    }
    // Half a pixel in the shape's units, 0.25 at a scale of 2. The strip from half inside to half
    // outside is thus one pixel wide.
    const float half = 0.5f / m_scale;
    Inset(points, half, m_inner);
    Inset(points, -half, m_outer);
    const size_t corners = points.size();
    // A fan of corners - 2 triangles fills the inside, and two triangles per edge make the strip.
    // A square takes 8 vertices and 6 + 24 indices.
    Mesh mesh(*this, fill.picture, fill.isSilhouette, 2 * corners, 3 * (corners - 2) + 6 * corners);
    const Shade shade(fill, area, around);
    uint32_t first = 0;
    for (size_t i = 0; i < corners; ++i) {
        const Vector2 uv = UvAt(points[i], area, fill);
        const uint32_t color = shade.At(points[i]);
        const uint32_t added = mesh.Add(m_inner[i], uv, color);
        if (i == 0) first = added;
        mesh.Add(m_outer[i], uv, kClear);
    }
    const auto count = static_cast<uint32_t>(corners);
    for (uint32_t i = 0; i < count; ++i) {
        const uint32_t next = (i + 1) % count;
        // Inner and outer points alternate, so corner i has its inner point at first + 2 * i and
        // its outer one right after. The fan needs two corners before it, hence from 2 on.
        if (i >= 2) mesh.AddTriangle(first, first + 2 * (i - 1), first + 2 * i);
        mesh.AddQuad(first + 2 * i, first + 2 * i + 1, first + 2 * next + 1, first + 2 * next);
    }
}

// Rings around its core, which fade like light does: slowly at both ends.
void Painter::SoftPolygon(std::span<const Vector2> points, const Rect& area, const Fill& fill, float softness) {
    const float half = softness / 2;
    // A small shape is all edge, and doesn't reach full strength.
    float depth = std::min(half, 0.49f * std::min(area.width, area.height));
    Erode(points, depth, m_inner);
    // Narrow or slanted shapes can vanish at that depth although their area is large enough. Each
    // try takes a tenth off, 10 to 9 to 8.1, and after 50 nothing is drawn.
    for (int tries = 0; m_inner.size() < 3; Erode(points, depth *= 0.9f, m_inner)) {
        if (++tries > 50) return;
    }
    SpreadRays(m_inner, m_rays);
    const auto rays = static_cast<uint32_t>(m_rays.size());
    // One ring for about 6 pixels of softness: 24 pixels make 4 rings.
    const auto rings = static_cast<uint32_t>(std::clamp(softness * m_scale / 6, 2.0f, 6.0f));
    Mesh mesh(*this, fill.picture, fill.isSilhouette, rays * (rings + 1), 3 * (rays - 2) + 6 * rays * rings);
    const Shade shade(fill, area, around);
    uint32_t end = 0;
    for (uint32_t ring = 0; ring <= rings; ++ring) {
        const float way = (half + depth) * static_cast<float>(ring) / static_cast<float>(rings);
        // With the full depth this falls from 1 at the core to 0.5 on the outline and 0 at the
        // last ring. With softness 8 and a depth of only 2 it begins at 6 / 8, so the core gets a
        // share of 0.84.
        const float left = std::max((half + depth - way) / softness, 0.0f);
        const float share = left * left * (3 - 2 * left);
        for (const auto& [origin, direction] : m_rays) {
            const Vector2 point = origin + direction * way;
            // The outer rings lie beyond the area. Colour and picture are taken from its nearest
            // point, so that the picture isn't read outside its part.
            const Vector2 shown{std::clamp(point.x, area.x, area.High().x), std::clamp(point.y, area.y, area.High().y)};
            end = mesh.Add(point, UvAt(shown, area, fill), shade.At(shown, share)) + 1;
        }
    }
    // The end is one past the last vertex added, so counting back over all rings finds the first.
    // The innermost ring is filled as a fan, and quads join each ring to the next.
    const uint32_t first = end - rays * (rings + 1);
    for (uint32_t i = 2; i < rays; ++i) mesh.AddTriangle(first, first + i - 1, first + i);
    for (uint32_t from = first; from < end - rays; from += rays) {
        for (uint32_t i = 0; i < rays; ++i) {
            const uint32_t next = (i + 1) % rays;
            mesh.AddQuad(from + i, from + rays + i, from + rays + next, from + next);
        }
    }
}

void Painter::Outline(std::span<const Vector2> points, float width, Color color) {
    if (points.size() < 3 || m_scale <= 0) return;
    const auto count = static_cast<uint32_t>(points.size());
    Mesh mesh(*this, kNoPicture, false, 4 * points.size(), 18 * points.size());
    const float half = 0.5f / m_scale;
    const uint32_t full = Pack(color);
    // Outwards in: nothing, full, full, nothing.
    const float rings[4] = {-half, half, std::max(width - half, half), width + half};
    uint32_t end = 0;
    for (int ring = 0; ring < 4; ++ring) {
        // The width goes inwards from the outline: 10 at a scale of 1 puts the rings at -0.5, 0.5,
        // 9.5 and 10.5. For very thin lines the two middle rings coincide.
        Inset(points, rings[ring], m_inner);
        for (const Vector2 point : m_inner) {
            end = mesh.Add(point, m_whiteUv, ring == 0 || ring == 3 ? kClear : full) + 1;
        }
    }
    for (uint32_t ring = 0; ring < 3; ++ring) {
        const uint32_t outer = end - (4 - ring) * count;
        for (uint32_t i = 0; i < count; ++i) {
            const uint32_t next = (i + 1) % count;
            mesh.AddQuad(outer + i, outer + next, outer + count + next, outer + count + i);
        }
    }
}

void Painter::Line(std::span<const Vector2> points, float width, Color color, std::optional<Color> endColor) {
    if (points.size() < 2 || m_scale <= 0) return;
    const size_t count = points.size();
    const size_t segments = count - 1;
    // Closed means that the first point is repeated exactly at the end. Both copies then take
    // their neighbours from across the seam and get the same side, so the ends meet.
    const bool isClosed = count > 2 && points.front() == points.back();
    // Four vertices across the line at each point, and three strips of two triangles for each
    // segment: soft edge, middle, soft edge.
    Mesh mesh(*this, kNoPicture, false, 4 * count, 18 * segments);
    const float half = width / 2;
    const float soft = 0.5f / m_scale;
    uint32_t end = 0;
    for (size_t i = 0; i < count; ++i) {
        const Vector2 before = i > 0 ? points[i - 1] : isClosed ? points[count - 2] : points[i];
        const Vector2 after = i + 1 < count ? points[i + 1] : isClosed ? points[1] : points[i];
        const Vector2 direction = Normalized(after - before);
        const Vector2 side{-direction.y, direction.x};
        const float way = static_cast<float>(i) / static_cast<float>(count - 1);
        const uint32_t full = Pack(endColor ? Lerp(color, *endColor, way) : color);
        // A width of 10 at a scale of 1 gives -5.5, -4.5, 4.5 and 5.5, of which the outer two are
        // clear.
        for (const float offset : {-half - soft, -half + soft, half - soft, half + soft}) {
            const bool isEdge = std::abs(offset) > half;
            end = mesh.Add(points[i] + side * offset, m_whiteUv, isEdge ? kClear : full) + 1;
        }
    }
    const auto first = end - static_cast<uint32_t>(4 * count);
    for (size_t i = 0; i < segments; ++i) {
        const uint32_t from = first + static_cast<uint32_t>(4 * i);
        const uint32_t to = from + 4;
        for (uint32_t k = 0; k < 3; ++k) mesh.AddQuad(from + k, to + k, to + k + 1, from + k + 1);
    }
}

void Painter::Text(const TextLayout& text, Vector2 corner, size_t end) {
    const auto& glyphs = text.Glyphs();
    const auto isShown = [&](const TextLayout::Glyph& glyph) { return glyph.position < end; };
    // Counted beforehand because the Mesh needs its exact size, and no Mesh is begun when nothing
    // is shown.
    const auto count = static_cast<size_t>(std::ranges::count_if(glyphs, isShown));
    if (count == 0) return;
    Mesh mesh(*this, kNoPicture, false, 4 * count, 6 * count);
    for (const TextLayout::Glyph& glyph : glyphs) {
        if (!isShown(glyph)) continue;
        const uint32_t top = Pack(glyph.top);
        const uint32_t bottom = glyph.bottom == glyph.top ? top : Pack(glyph.bottom);
        mesh.AddLetter(corner + glyph.box.Low(), corner + glyph.box.High(), glyph.uv, top, bottom);
    }
}

void Painter::Letter(const Rect& box, const Rect& uv, Color top, Color bottom) {
    // The temporary Mesh lives until the end of this statement, where its destructor hands over
    // the letter.
    Mesh(*this, kNoPicture, false, 4, 6).AddLetter(box.Low(), box.High(), uv, Pack(top), Pack(bottom));
}

} // namespace torvane
