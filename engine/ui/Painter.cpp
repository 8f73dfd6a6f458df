#include "engine/ui/Painter.h"

#include <cmath>

namespace torvane {
namespace {

// The outline moved to its inside by that much; points of a shape without dents that runs anticlockwise.
void Inset(std::span<const Vector2> points, float distance, std::vector<Vector2>& result) {
    result.clear();
    const size_t count = points.size();
    for (size_t i = 0; i < count; ++i) {
        const Vector2 before = Normalized(points[i] - points[(i + count - 1) % count]);
        const Vector2 after = Normalized(points[(i + 1) % count] - points[i]);
        const Vector2 inwardBefore{-before.y, before.x};
        const Vector2 inwardAfter{-after.y, after.x};
        const Vector2 middle = inwardBefore + inwardAfter;
        // Sharp corners would shoot far inwards.
        const float stretch = std::max(0.35f, Dot(middle, middle) / 2);
        result.push_back(points[i] + middle * (distance / stretch));
    }
}

Color GradientAt(float y, const Rect& area, const Painter::Fill& fill) {
    if (fill.top == fill.bottom || area.height <= 0) return fill.top;
    return Lerp(fill.bottom, fill.top, std::clamp((y - area.y) / area.height, 0.0f, 1.0f));
}

} // namespace

void Painter::SetPose(const Pose& pose) {
    const Vector3 x = pose.rotation * Vector3{pose.scale.x, 0, 0};
    const Vector3 y = pose.rotation * Vector3{0, pose.scale.y, 0};
    m_origin = {pose.position.x, pose.position.y};
    m_axisX = {x.x, x.y};
    m_axisY = {y.x, y.y};
    m_scale = std::sqrt(std::abs(Cross(m_axisX, m_axisY)));
}

// Goes on with the last command where it can, so that a whole screen of text and plain surfaces is one.
void Painter::Begin(const std::shared_ptr<const Picture>& picture) {
    if (!m_list.commands.empty()) {
        const DrawCommand& last = m_list.commands.back();
        if (last.picture == picture && last.mask == around.mask && last.clip == around.clip) return;
    }
    m_list.commands.push_back({picture, around.mask, around.clip, static_cast<uint32_t>(m_list.indices.size()), 0});
}

uint32_t Painter::Add(Vector2 pixel, Vector2 uv, Color color) {
    Vector2 maskUv;
    if (around.mask) {
        const Rect& area = around.maskArea;
        maskUv = {(pixel.x - area.x) / area.width, 1 - (pixel.y - area.y) / area.height};
    }
    color.a *= around.alpha;
    m_list.vertices.push_back({pixel, uv, maskUv, PackColor(color)});
    return static_cast<uint32_t>(m_list.vertices.size() - 1);
}

void Painter::AddTriangle(uint32_t a, uint32_t b, uint32_t c) {
    m_list.indices.insert(m_list.indices.end(), {a, b, c});
    m_list.commands.back().indexCount += 3;
}

void Painter::AddQuad(uint32_t a, uint32_t b, uint32_t c, uint32_t d) {
    AddTriangle(a, b, c);
    AddTriangle(a, c, d);
}

Vector2 Painter::UvAt(Vector2 point, const Rect& area, const Fill& fill) const {
    if (!fill.picture) return m_whiteUv;
    return {fill.part.x + (point.x - area.x) / area.width * fill.part.width,
            fill.part.y + (1 - (point.y - area.y) / area.height) * fill.part.height};
}

void Painter::Box(const Rect& box, const Fill& fill) {
    if (box.width <= 0 || box.height <= 0) return;
    Begin(fill.picture);
    const auto add = [&](Vector2 corner) {
        return Add(ToPixel(corner), UvAt(corner, box, fill), GradientAt(corner.y, box, fill));
    };
    const uint32_t first = add(box.Low());
    add({box.High().x, box.y});
    add(box.High());
    add({box.x, box.High().y});
    AddQuad(first, first + 1, first + 2, first + 3);
}

// The edge fades out over one pixel, half of it to each side.
void Painter::Polygon(std::span<const Vector2> points, const Rect& area, const Fill& fill) {
    if (points.size() < 3 || m_scale <= 0) return;
    Begin(fill.picture);
    const float half = 0.5f / m_scale;
    Inset(points, half, m_inner);
    Inset(points, -half, m_outer);
    const auto first = static_cast<uint32_t>(m_list.vertices.size());
    const auto count = static_cast<uint32_t>(points.size());
    for (size_t i = 0; i < points.size(); ++i) {
        const Vector2 uv = UvAt(points[i], area, fill);
        const Color shade = GradientAt(points[i].y, area, fill);
        Add(ToPixel(m_inner[i]), uv, shade);
        Add(ToPixel(m_outer[i]), uv, shade.WithAlpha(0));
    }
    for (uint32_t i = 0; i < count; ++i) {
        const uint32_t next = (i + 1) % count;
        if (i >= 2) AddTriangle(first, first + 2 * (i - 1), first + 2 * i);
        AddQuad(first + 2 * i, first + 2 * i + 1, first + 2 * next + 1, first + 2 * next);
    }
}

void Painter::Outline(std::span<const Vector2> points, float width, Color color) {
    if (points.size() < 3 || m_scale <= 0) return;
    Begin(nullptr);
    const float half = 0.5f / m_scale;
    const auto first = static_cast<uint32_t>(m_list.vertices.size());
    const auto count = static_cast<uint32_t>(points.size());
    // Outwards in: nothing, full, full, nothing.
    const float rings[4] = {-half, half, std::max(width - half, half), width + half};
    for (int ring = 0; ring < 4; ++ring) {
        Inset(points, rings[ring], m_inner);
        const Color shade = ring == 0 || ring == 3 ? color.WithAlpha(0) : color;
        for (const Vector2 point : m_inner) Add(ToPixel(point), m_whiteUv, shade);
    }
    for (uint32_t ring = 0; ring < 3; ++ring) {
        for (uint32_t i = 0; i < count; ++i) {
            const uint32_t next = (i + 1) % count;
            const uint32_t outer = first + ring * count;
            AddQuad(outer + i, outer + next, outer + count + next, outer + count + i);
        }
    }
}

void Painter::Line(std::span<const Vector2> points, float width, Color color, bool isClosed) {
    if (points.size() < 2 || m_scale <= 0) return;
    Begin(nullptr);
    const size_t count = points.size();
    const float half = width / 2;
    const float soft = 0.5f / m_scale;
    const auto first = static_cast<uint32_t>(m_list.vertices.size());
    for (size_t i = 0; i < count; ++i) {
        const Vector2 before = i > 0 ? points[i - 1] : isClosed ? points[count - 1] : points[i];
        const Vector2 after = i + 1 < count ? points[i + 1] : isClosed ? points[0] : points[i];
        const Vector2 direction = Normalized(after - before);
        const Vector2 side{-direction.y, direction.x};
        for (const float offset : {-half - soft, -half + soft, half - soft, half + soft}) {
            const bool isEdge = std::abs(offset) > half;
            Add(ToPixel(points[i] + side * offset), m_whiteUv, isEdge ? color.WithAlpha(0) : color);
        }
    }
    const size_t segments = isClosed ? count : count - 1;
    for (size_t i = 0; i < segments; ++i) {
        const uint32_t from = first + static_cast<uint32_t>(4 * i);
        const uint32_t to = first + static_cast<uint32_t>(4 * ((i + 1) % count));
        for (uint32_t k = 0; k < 3; ++k) AddQuad(from + k, to + k, to + k + 1, from + k + 1);
    }
}

void Painter::Triangles(std::span<const Vector2> points, std::span<const uint32_t> indices, const Fill& fill) {
    Begin(fill.picture);
    const auto first = static_cast<uint32_t>(m_list.vertices.size());
    Vector2 low = points.empty() ? Vector2{} : points[0];
    Vector2 high = low;
    for (const Vector2 point : points) {
        low = {std::min(low.x, point.x), std::min(low.y, point.y)};
        high = {std::max(high.x, point.x), std::max(high.y, point.y)};
    }
    const Rect area = Rect::FromCorners(low, high);
    for (const Vector2 point : points) Add(ToPixel(point), UvAt(point, area, fill), GradientAt(point.y, area, fill));
    for (size_t i = 0; i + 2 < indices.size(); i += 3) {
        AddTriangle(first + indices[i], first + indices[i + 1], first + indices[i + 2]);
    }
}

void Painter::Text(const TextLayout& text, Vector2 corner, size_t visibleCharacters) {
    if (text.Glyphs().empty()) return;
    Begin(nullptr);
    for (const TextLayout::Glyph& glyph : text.Glyphs()) {
        if (glyph.position >= visibleCharacters) continue;
        const Vector2 low = corner + glyph.box.Low();
        const Vector2 high = corner + glyph.box.High();
        const Rect& uv = glyph.uv;
        const uint32_t first = Add(ToPixel(low), {uv.x, uv.y + uv.height}, glyph.bottom);
        Add(ToPixel({high.x, low.y}), {uv.x + uv.width, uv.y + uv.height}, glyph.bottom);
        Add(ToPixel(high), {uv.x + uv.width, uv.y}, glyph.top);
        Add(ToPixel({low.x, high.y}), {uv.x, uv.y}, glyph.top);
        AddQuad(first, first + 1, first + 2, first + 3);
    }
}

} // namespace torvane
