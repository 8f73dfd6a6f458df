#include "engine/ui/text/GlyphAtlas.h"

#include "engine/ui/text/FontFace.h"

#include <algorithm>

namespace torvane {

GlyphAtlas::GlyphAtlas() { Clear(); }

void GlyphAtlas::Clear() {
    m_glyphs.clear();
    m_pixels.assign(static_cast<size_t>(kSize) * kSize, 0);
    for (int row = 0; row < 8; ++row) std::fill_n(m_pixels.begin() + row * kSize, 8, uint8_t{255});
    m_rowX = 9;
    m_rowY = 0;
    m_rowHeight = 9;
    m_changes.push_back({0, kSize});
}

GlyphAtlas::Rows GlyphAtlas::ChangesSince(size_t revision) const {
    Rows all{kSize, 0};
    for (size_t i = revision; i < m_changes.size(); ++i) {
        all = {std::min(all.first, m_changes[i].first), std::max(all.end, m_changes[i].end)};
    }
    return all;
}

bool GlyphAtlas::Reserve(int width, int height, int& x, int& y) {
    if (m_rowX + width > kSize) {
        m_rowY += m_rowHeight;
        m_rowX = 0;
        m_rowHeight = 0;
    }
    if (m_rowY + height > kSize) return false;
    x = m_rowX;
    y = m_rowY;
    // A pixel in between keeps neighbours out of each other's edges.
    m_rowX += width + 1;
    m_rowHeight = std::max(m_rowHeight, height + 1);
    return true;
}

const GlyphAtlas::Glyph& GlyphAtlas::Get(const FontFace& face, uint32_t glyph, float size) {
    const Key key{&face, glyph, size >= kFineFrom};
    const auto found = m_glyphs.find(key);
    if (found != m_glyphs.end()) return found->second;

    const float em = key.isFine ? kFineGlyphSize : kGlyphSize;
    const DistanceField field(face.Outline(glyph, em), kSpread);
    if (field.width == 0) return m_glyphs[key];
    int x = 0;
    int y = 0;
    if (!Reserve(field.width, field.height, x, y)) {
        Clear();
        ++m_restarts;
        Reserve(field.width, field.height, x, y);
    }
    for (int row = 0; row < field.height; ++row) {
        std::copy_n(field.pixels.begin() + row * field.width, field.width, m_pixels.begin() + (y + row) * kSize + x);
    }
    m_changes.push_back({y, y + field.height});

    Glyph& entry = m_glyphs[key];
    constexpr float kTexture = kSize;
    entry.box = {static_cast<float>(field.left) / em, static_cast<float>(field.top - field.height) / em,
                 static_cast<float>(field.width) / em, static_cast<float>(field.height) / em};
    entry.uv = {static_cast<float>(x) / kTexture, static_cast<float>(y) / kTexture,
                static_cast<float>(field.width) / kTexture, static_cast<float>(field.height) / kTexture};
    return entry;
}

} // namespace torvane
