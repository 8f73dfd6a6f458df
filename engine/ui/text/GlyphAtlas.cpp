/*
 * Packs the distance fields of letters into one byte texture and tells where each lies. Get looks
 * a letter up by face, index and fineness; on a miss it draws the field, asks Reserve for a place
 * and copies the pixels there. Places are given from left to right in rows and are not freed one
 * by one: when the height is used up, Grow raises it once, and after that Clear empties
 * everything. Writes are noted in m_changes, whose length is the revision that ChangesSince counts
 * from.
 */
#include "engine/ui/text/GlyphAtlas.h"

#include "engine/ui/text/FontFace.h"

#include <algorithm>

namespace torvane {

// It never moves: the memory for all of it is there, but only what is filled is ever touched.
GlyphAtlas::GlyphAtlas() {
    m_pixels.reserve(size_t{kWidth} * kMostHeight);
    Clear();
}

// m_changes and m_restarts are kept, so that revisions go on counting for whoever holds an old
// one. The white block must be reserved first: it has to lie at 0, 0, where WhiteUv looks for its
// middle.
void GlyphAtlas::Clear() {
    constexpr int kWhite = 8;
    m_glyphs.clear();
    m_pixels.clear();
    m_rowX = m_rowY = m_rowHeight = 0;
    int x = 0;
    int y = 0;
    Reserve(kWhite, kWhite, x, y);
    for (int row = 0; row < kWhite; ++row) std::fill_n(m_pixels.begin() + row * kWidth, kWhite, uint8_t{255});
    m_changes.push_back({0, m_rowHeight});
}

// All letters stay where they are.
void GlyphAtlas::Grow() {
    // Rows keep their pixels while the height goes from 1024 to 4096, so 0.5 becomes 0.125, which
    // is row 512 both times.
    const float scale = static_cast<float>(m_height) / kMostHeight;
    m_height = kMostHeight;
    for (auto& [key, glyph] : m_glyphs) {
        glyph.uv.y *= scale;
        glyph.uv.height *= scale;
    }
    m_changes.push_back({0, static_cast<int>(m_pixels.size() / kWidth)});
    ++m_restarts;
}

GlyphAtlas::Rows GlyphAtlas::ChangesSince(size_t revision) const {
    // If nothing has changed, first stays above end, which stands for no rows.
    Rows all{m_height, 0};
    for (size_t i = revision; i < m_changes.size(); ++i) {
        all = {std::min(all.first, m_changes[i].first), std::max(all.end, m_changes[i].end)};
    }
    // Some may be older than the last time that it began anew.
    all.end = std::min(all.end, static_cast<int>(m_pixels.size() / kWidth));
    return all;
}

bool GlyphAtlas::Reserve(int width, int height, int& x, int& y) {
    if (m_rowX + width > kWidth) {
        m_rowY += m_rowHeight;
        m_rowX = 0;
        m_rowHeight = 0;
    }
    // The row takes height + 1, so a sum equal to m_height would already be one row too many.
    if (m_rowY + height >= m_height) return false;
    x = m_rowX;
    y = m_rowY;
    // A pixel in between keeps neighbours out of each other's edges.
    m_rowX += width + 1;
    m_rowHeight = std::max(m_rowHeight, height + 1);
    m_pixels.resize(static_cast<size_t>(m_rowY + m_rowHeight) * kWidth);
    return true;
}

const GlyphAtlas::Glyph& GlyphAtlas::Get(const FontFace& face, uint32_t glyph, float size) {
    const Key key{&face, glyph, size >= kFineFrom};
    const auto found = m_glyphs.find(key);
    if (found != m_glyphs.end()) return found->second;

    const float em = key.isFine ? kFineGlyphSize : kGlyphSize;
    const DistanceField field(face.Outline(glyph, em), kSpread);
    // A blank is remembered with an empty box, so it is not drawn again and takes no room.
    if (field.width == 0) return m_glyphs[key];
    int x = 0;
    int y = 0;
    if (!Reserve(field.width, field.height, x, y)) {
        if (m_height < kMostHeight) {
            Grow();
        } else {
            Clear();
            ++m_restarts;
        }
        Reserve(field.width, field.height, x, y);
    }
    for (int row = 0; row < field.height; ++row) {
        std::copy_n(field.pixels.begin() + row * field.width, field.width, m_pixels.begin() + (y + row) * kWidth + x);
    }
    m_changes.push_back({y, y + field.height + 1});

    Glyph& entry = m_glyphs[key];
    // Taken only now, because Grow may just have changed the height.
    const Vector2 texture = Size();
    entry.box = {static_cast<float>(field.left) / em, static_cast<float>(field.top - field.height) / em,
                 static_cast<float>(field.width) / em, static_cast<float>(field.height) / em};
    entry.uv = {static_cast<float>(x) / texture.x, static_cast<float>(y) / texture.y,
                static_cast<float>(field.width) / texture.x, static_cast<float>(field.height) / texture.y};
    return entry;
}

} // namespace torvane
