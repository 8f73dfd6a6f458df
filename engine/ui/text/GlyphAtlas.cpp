#include "engine/ui/text/GlyphAtlas.h"

#include "engine/ui/text/FontFace.h"

#include <algorithm>
#include <utility>

namespace torvane {

GlyphAtlas::GlyphAtlas() { Clear(); }

void GlyphAtlas::Clear() {
    m_glyphs.clear();
    m_pixels.assign(static_cast<size_t>(m_size) * m_size, 0);
    for (int row = 0; row < 8; ++row) std::fill_n(m_pixels.begin() + row * m_size, 8, uint8_t{255});
    m_left = 0;
    m_rowX = 9;
    m_rowY = 0;
    m_rowHeight = 9;
    m_changes.push_back({0, m_size});
}

// All letters stay in their corner. The room beside them is filled first, then what is below.
void GlyphAtlas::Grow() {
    const int before = std::exchange(m_size, kMostSize);
    std::vector<uint8_t> pixels(static_cast<size_t>(m_size) * m_size);
    for (int row = 0; row < before; ++row) {
        std::copy_n(m_pixels.begin() + row * before, before, pixels.begin() + row * m_size);
    }
    m_pixels = std::move(pixels);
    m_left = m_rowX = before;
    m_rowY = m_rowHeight = 0;
    const float scale = static_cast<float>(before) / static_cast<float>(m_size);
    for (auto& [key, glyph] : m_glyphs) {
        glyph.uv = {glyph.uv.x * scale, glyph.uv.y * scale, glyph.uv.width * scale, glyph.uv.height * scale};
    }
    m_changes.push_back({0, m_size});
    ++m_restarts;
}

GlyphAtlas::Rows GlyphAtlas::ChangesSince(size_t revision) const {
    Rows all{m_size, 0};
    for (size_t i = revision; i < m_changes.size(); ++i) {
        all = {std::min(all.first, m_changes[i].first), std::max(all.end, m_changes[i].end)};
    }
    return all;
}

bool GlyphAtlas::Reserve(int width, int height, int& x, int& y) {
    if (m_rowX + width > m_size) {
        m_rowY += m_rowHeight;
        m_rowX = m_left;
        m_rowHeight = 0;
    }
    if (m_left > 0 && m_rowY + height > m_left) {
        m_rowY = std::exchange(m_left, 0);
        m_rowX = 0;
        m_rowHeight = 0;
    }
    if (m_rowY + height > m_size) return false;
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
        if (m_size < kMostSize) {
            Grow();
        } else {
            Clear();
            ++m_restarts;
        }
        Reserve(field.width, field.height, x, y);
    }
    for (int row = 0; row < field.height; ++row) {
        std::copy_n(field.pixels.begin() + row * field.width, field.width, m_pixels.begin() + (y + row) * m_size + x);
    }
    m_changes.push_back({y, y + field.height});

    Glyph& entry = m_glyphs[key];
    const auto texture = static_cast<float>(m_size);
    entry.box = {static_cast<float>(field.left) / em, static_cast<float>(field.top - field.height) / em,
                 static_cast<float>(field.width) / em, static_cast<float>(field.height) / em};
    entry.uv = {static_cast<float>(x) / texture, static_cast<float>(y) / texture,
                static_cast<float>(field.width) / texture, static_cast<float>(field.height) / texture};
    return entry;
}

} // namespace torvane
